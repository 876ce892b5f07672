/*
 * Sends a walker over a small navigation mesh and checks how each walk ends. StartNavigation
 * answers at once whether the walk has begun, and the end comes later through onNavigationComplete
 * while frames pass. The cases share the ground and the door, and each has a walker of its own.
 */
#include "game/gym/navigation/NavigationController.h"

#include "engine/Play.h"
#include "engine/navigation/NavLink.h"
#include "engine/navigation/NavMeshSources.h"

namespace Quillfen::Liftora {
namespace {

using NavigationControllerTest = PlayTest;

TEST_F(NavigationControllerTest, AWalkReportsItsEndOnce) {
    // A room with a long wall in it; behind a door a second one, and a third that cannot be reached.
    AddGround({0, 0, 0}, {10, 10});
    // Positions are centres, so the wall reaches from z = -3 to the edge at z = 5. The way from
    // (-1, 0, 4) to (1, 0, 4) leads round its open end.
    AddObstacle({0, 0, 1}, {0.4f, 8});
    AddGround({0, 0, -8}, {4, 4});
    // The link bridges the gap between the grounds, from z = -4.6 to -4.6 - 1.8 = -6.4. The ground
    // at x = 8 has no link.
    AddNavMeshSource<NavLink, NavLinkEnd>({0, 0, -4.6f}, &NavLink::link, {{0, 0, -1.8f}});
    AddGround({8, 0, 0}, {4, 4});

    const struct {
        const char* what;
        Vector3 goal;
        LinkTraverseMode links;
        NavigationResult result;
    } cases[] = {
        {"round the wall, away from the goal at first", {1, 0, 4}, LinkTraverseMode::None, NavigationResult::Complete},
        {"through the door", {0, 0, -8}, LinkTraverseMode::Manual, NavigationResult::Complete},
        {"held at the door", {0, 0, -8}, LinkTraverseMode::None, NavigationResult::Stuck},
        {"no way there", {8, 0, 0}, LinkTraverseMode::Manual, NavigationResult::Failed},
    };
    for (const auto& [what, goal, links, result] : cases) {
        SceneObject& walker = World::Create("Walker");
        walker.transform.SetPosition({-1, 0, 4});
        walker.Add<NavAgent>();
        NavigationController& controller = walker.Add<NavigationController>();
        std::vector<NavigationResult> ends;
        controller.onNavigationComplete.Add(&walker, [&](NavigationResult end) { ends.push_back(end); });

        // Complete here means that the walk was accepted, even for a goal that cannot be reached.
        EXPECT_EQ(controller.StartNavigation(goal, 4, links, 0, 0), NavigationResult::Complete);
        // The frames go on after the shorter walks have ended, so a second report would show up in
        // the list.
        Frames(420);
        EXPECT_THAT(ends, ElementsAre(result)) << what;
        EXPECT_EQ(glm::distance(walker.transform.Position(), goal) < 0.2f, result == NavigationResult::Complete)
            << what;
        walker.Destroy();
    }
}

}
}
