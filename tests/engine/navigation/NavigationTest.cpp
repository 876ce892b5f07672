#include "engine/navigation/Navigation.h"

#include "engine/Play.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavLink.h"
#include "engine/navigation/NavMeshSources.h"

namespace engine {
namespace {

class NavigationTest : public PlayTest {
protected:
    static NavLink& AddLink(const Vector3& at, const Vector3& way, bool waits) {
        return AddNavMeshSource<NavLink, NavLinkEnd>(at, &NavLink::link, {way, waits});
    }
    static NavAgent& AddAgent(const Vector3& at, int priority = 50) {
        return AddNavMeshSource<NavAgent, int>(at, &NavAgent::priority, priority);
    }
    static Vector3 PlaceOf(const NavAgent& agent) { return agent.GetTransform().Position(); }
    static bool HasArrived(const NavAgent& agent) {
        return agent.HasPath() && glm::distance(PlaceOf(agent), agent.Destination()) <= agent.stoppingDistance();
    }
    /*  Frames until the test holds; none when it does not within a minute.  */
    template <class Test> std::optional<int> FramesUntil(Test test) {
        for (int frame = 0; frame < 3600; ++frame) {
            if (test()) return frame;
            Frames(1);
        }
        return std::nullopt;
    }
};

TEST_F(NavigationTest, TwentyGoThroughOneDoorWhileTheWayChanges) {
    const auto walk = [this] {
        std::vector<NavAgent*> people;
        std::vector<Vector3> places;
        for (int row = 0; row < 4; ++row)
            for (int column = -2; column <= 2; ++column) {
                const Vector3 place(1.5f * static_cast<float>(column), 0, 1.2f * static_cast<float>(row) - 7);
                people.push_back(&AddAgent(place));
                EXPECT_TRUE(people.back()->SetDestination({place.x, 0, -place.z}));
            }
        Obstacle& obstacle = AddObstacle({0, 0, 2}, {3, 1});
        obstacle.SetEnabled(false);
        const auto frames = FramesUntil([&, frame = 0]() mutable {
            time->SetStep(++frame % 3 ? 1.0 / 60 : 1.0 / 24);
            obstacle.SetEnabled(frame > 300);
            const bool mayStandInIt = frame > 300 && frame < 360;
            for (const NavAgent* agent : people) {
                places.push_back(PlaceOf(*agent));
                const auto ground = Navigation::Current().GetMesh().Nearest(places.back(), 1);
                EXPECT_TRUE(ground && (ground->distance < 0.001f || mayStandInIt)) << "frame " << frame;
            }
            return std::ranges::all_of(people, [](const NavAgent* agent) { return HasArrived(*agent); });
        });
        EXPECT_LT(frames.value_or(3600), 1500);
        for (NavAgent* agent : people) agent->GetObject().Destroy();
        obstacle.GetObject().Destroy();
        Frames(10);
        return places;
    };
    AddGround({0, 0, -4}, {10, 7});
    AddGround({0, 0, 0}, {1.2f, 1.2f}); // the door
    AddGround({0, 0, 4}, {10, 7});
    const std::vector<Vector3> first = walk(), second = walk();
    EXPECT_EQ(first, second);
}

TEST_F(NavigationTest, TellsWhatBecomesOfAWay) {
    AddGround({0, 0, 0}, {8, 4});
    AddGround({10, 0, 0}, {4, 4}); // nothing leads there
    NavAgent& agent = AddAgent({-3, 0, 0});
    agent.heightOffset.Set(0.5f);
    const struct {
        const char* what;
        Vector3 goal;
        bool isAccepted;
        PathStatus status;
        Vector3 end;
    } cases[] = {
        {"to a point", {2, 0, 1}, true, PathStatus::Complete, {2, 0, 1}},
        {"beside the ground: to the nearest point", {2, 0, 3}, true, PathStatus::Complete, {2, 0, 1.8f}},
        {"nowhere", {2, 0, 30}, false, PathStatus::Complete, {2, 0, 1.8f}},
        {"to another ground: as near as one gets", {10, 0, 0}, true, PathStatus::Partial, {3.8f, 0, 0}},
    };
    for (const auto& [what, goal, isAccepted, status, end] : cases) {
        SCOPED_TRACE(what);
        EXPECT_EQ(agent.SetDestination(goal), isAccepted);
        EXPECT_EQ(agent.IsPathPending(), isAccepted);
        Frames(600);
        EXPECT_EQ(agent.GetPathStatus(), status);
        EXPECT_EQ(agent.HasPath(), status == PathStatus::Complete); // kept until somebody drops it
        EXPECT_LT(glm::distance(PlaceOf(agent), end + Vector3(0, 0.5f, 0)), 0.12f);
        EXPECT_EQ(agent.Velocity(), Vector3(0));
    }
    EXPECT_TRUE(agent.JumpTo({9, 0, 1}));
    EXPECT_EQ(PlaceOf(agent), Vector3(9, 0.5f, 1));
    EXPECT_FALSE(agent.JumpTo({0, 0, 9}));
    agent.GetTransform().SetPosition({0, 0, 9});
    EXPECT_FALSE(agent.SetDestination({9, 0, 1}));
    EXPECT_FALSE(agent.IsOnMesh());
    EXPECT_FALSE(AddAgent({50, 0, 0}).IsOnMesh());
}

TEST_F(NavigationTest, KeepsToTheAreasOfItsMask) {
    AddGround({-2, 0, 0}, {4, 8}, 0);
    AddGround({2, 0, 0}, {4, 8}, 31);
    NavMesh& mesh = Navigation::Current().GetMesh();
    const auto near = mesh.Nearest({1, 0, 0}, 2, 1u << 0);
    ASSERT_TRUE(near);
    EXPECT_NEAR(near->distance, 1, 0.01f);
    EXPECT_FALSE(mesh.Nearest({1, 0, 0}, 0.5f, 1u << 0));
    EXPECT_EQ(mesh.Nearest({1, 0, 0}, 0.5f, 1u << 31)->distance, 0);

    NavAgent& agent = AddAgent({-3, 0, 0});
    agent.areas.Set(1u << 0);
    agent.SetDestination({1.5f, 0, 0});
    Frames(300);
    EXPECT_NEAR(PlaceOf(agent).x, 0, 0.12f);
}

TEST_F(NavigationTest, WhatIsMovedOnNewGroundStandsInTheWayAtOnce) {
    AddGround({0, 0, 0}, {8, 8});
    AddObstacle({0, 0, 0}, {2, 2}).GetTransform().SetPosition({2, 0, 0});
    NavMesh& mesh = Navigation::Current().GetMesh();
    EXPECT_GT(mesh.Nearest({2, 0, 0}, 2)->distance, 1);
    EXPECT_EQ(mesh.Nearest({-0.5f, 0, 0}, 2)->distance, 0);
}

TEST_F(NavigationTest, FindsAPlaceThatIsClearOfEdges) {
    AddGround({0, 0, 0}, {8, 8});
    AddObstacle({-1, 0, 0}, {2, 8});
    AddObstacle({2, 0, 0}, {2, 8}); // between them, the mesh is 0.6 wide
    AddAgent({3.5f, 0, 0});
    Frames(10);
    NavMesh& mesh = Navigation::Current().GetMesh();
    const struct {
        const char* what;
        float x, clearance, found;
    } cases[] = {
        {"far from all", -3, 0.4f, -3},
        {"near an edge", -2.3f, 0.4f, -2.6f},
        {"in an obstacle", -1.9f, 0.4f, -2.6f},
        {"where it is narrow", 0.3f, 1, 0.5f},
        {"no clearance is asked for", -1.9f, 0, -2.2f},
    };
    for (const auto& [what, x, clearance, found] : cases) {
        SCOPED_TRACE(what);
        const auto place = mesh.NearestWithClearance({x, 0, 0}, 2, clearance);
        ASSERT_TRUE(place);
        EXPECT_NEAR(place->at.x, found, 0.02f);
        EXPECT_NEAR(place->at.z, 0, 0.02f);
    }
    EXPECT_EQ(mesh.Clearance({-1, 0, 0}, 1), 0);
    EXPECT_NEAR(mesh.Clearance({-2.5f, 0, 0}, 1), 0.3f, 0.02f);
}

TEST_F(NavigationTest, LinksAreCrossedOrHeldUntilCodeSaysDone) {
    AddGround({0, 0, -3}, {6, 4});
    AddGround({0, 0, 3}, {6, 4});
    NavLink& door = AddLink({0, 0, -1.3f}, {0, 0, 2.6f}, false);
    NavAgent& agent = AddAgent({1, 0, -4});
    const Vector3 inside(1, 0, 4), outside(1, 0, -4);
    const auto arrives = [&agent] { return HasArrived(agent); };
    const auto waits = [&agent] { return agent.IsAtLink(); };

    agent.SetDestination(inside);
    EXPECT_TRUE(FramesUntil(arrives)) << "by itself";

    agent.crossesLinks.Set(false);
    agent.SetDestination(outside);
    ASSERT_TRUE(FramesUntil(waits));
    Frames(60);
    EXPECT_GT(PlaceOf(agent).z, 1);
    EXPECT_NEAR(agent.LinkEnd().z, -1.3f, 0.1f);
    agent.movesObject.Set(false);
    while (PlaceOf(agent) != agent.LinkEnd()) {
        agent.GetTransform().SetPosition(MoveTowards(PlaceOf(agent), agent.LinkEnd(), 0.02f));
        Frames(1);
        ASSERT_TRUE(agent.IsAtLink());
    }
    EXPECT_LT(agent.Velocity().z, -0.1f);
    agent.FinishLink();
    agent.movesObject.Set(true);
    EXPECT_TRUE(FramesUntil(arrives)) << "carried over by code";

    agent.crossesLinks.Set(true);
    door.GetObject().Destroy();
    AddLink({0, 0, -1.3f}, {0, 0, 2.6f}, true);
    Frames(10);
    agent.SetDestination(inside);
    ASSERT_TRUE(FramesUntil(waits));
    agent.DropPath();
    EXPECT_FALSE(agent.IsAtLink());
    agent.SetDestination(inside);
    ASSERT_TRUE(FramesUntil(waits));
    agent.TraverseLink();
    EXPECT_TRUE(FramesUntil(arrives)) << "let on";
}

TEST_F(NavigationTest, PeopleMakeWayForEachOther) {
    AddGround({0, 0, 0}, {14, 2});
    const struct {
        const char* what;
        int priority, other;
        bool otherWalks;
        bool stepsAside, otherStepsAside;
    } cases[] = {
        {"both a little", 50, 50, true, true, true},
        {"the lower number goes on straight", 10, 50, true, false, true},
        {"round one who stands", 50, 50, false, true, false},
        {"one who stands steps aside for a lower number", 10, 50, false, false, true},
    };
    for (const auto& [what, priority, otherPriority, otherWalks, stepsAside, otherStepsAside] : cases) {
        SCOPED_TRACE(what);
        NavAgent& agent = AddAgent({-5, 0, 0}, priority);
        NavAgent& other = AddAgent({otherWalks ? 5 : 0, 0, 0}, otherPriority);
        agent.SetDestination({5, 0, 0});
        if (otherWalks) other.SetDestination({-5, 0, 0});
        float most = 0, otherMost = 0, nearest = 9;
        EXPECT_LT(FramesUntil([&] {
                      most = std::max(most, std::abs(PlaceOf(agent).z));
                      otherMost = std::max(otherMost, std::abs(PlaceOf(other).z));
                      nearest = std::min(nearest, glm::distance(PlaceOf(agent), PlaceOf(other)));
                      return HasArrived(agent) && (!otherWalks || HasArrived(other));
                  }).value_or(3600),
                  540);
        EXPECT_GT(nearest, 0.45f);
        EXPECT_EQ(most > 0.1f, stepsAside);
        EXPECT_EQ(otherMost > 0.1f, otherStepsAside);
        agent.GetObject().Destroy();
        other.GetObject().Destroy();
    }
}

/*  Who is stuck is made thinner by those who send him.  */
TEST_F(NavigationTest, InANarrowPassageTheThinnerGetsPast) {
    AddGround({0, 0, 0}, {10, 0.9f});
    NavAgent &left = AddAgent({-4, 0, 0}), &right = AddAgent({4, 0, 0});
    left.SetDestination({4, 0, 0});
    right.SetDestination({-4, 0, 0});
    Frames(180);
    EXPECT_LT(PlaceOf(left).x, PlaceOf(right).x);
    left.radius.Set(0.0625f);
    right.radius.Set(0.0625f);
    EXPECT_TRUE(FramesUntil([&] { return HasArrived(left) && HasArrived(right); }));
}

TEST_F(NavigationTest, NobodyWhoStandsClosesAPassageForLong) {
    constexpr int alone = 300; // frames
    AddGround({0, 0, 0}, {10, 0.9f});
    for (const float besideTheMiddle : {0.0f, 0.1f, 0.25f}) {
        NavAgent &agent = AddAgent({-4, 0, 0}, 50), &other = AddAgent({0, 0, besideTheMiddle}, 35);
        agent.SetDestination({3, 0, 0});
        EXPECT_LT(FramesUntil([&] { return HasArrived(agent); }).value_or(3600), alone + 90) << besideTheMiddle;
        agent.GetObject().Destroy();
        other.GetObject().Destroy();
    }
}

TEST_F(NavigationTest, GoesRoundThoseWhoStandWhereItIsNarrow) {
    const struct {
        const char* what;
        float block, aisle; /* how deep the piece in the middle is, and how wide it is before and behind it */
        bool goesBehind;
    } cases[] = {
        {"the other way is hardly longer", 1.6f, 0.7f, true},
        {"the other way is much longer", 4, 0.7f, false},
        {"there is room for two", 1.6f, 1.6f, false},
    };
    for (const auto& [what, block, aisle, goesBehind] : cases) {
        SCOPED_TRACE(what);
        Ground& ground = AddGround({0, 0, 0}, {8, block + 2 * aisle});
        Obstacle& piece = AddObstacle({0, 0, 0}, {2, block});
        const float front = -(block + aisle) / 2;
        NavAgent &walking = AddAgent({-3, 0, front}), &standing = AddAgent({0, 0, front});
        Frames(1);
        walking.SetDestination({3, 0, front});
        float farthest = front;
        EXPECT_TRUE(FramesUntil([&] {
            farthest = std::max(farthest, PlaceOf(walking).z);
            return HasArrived(walking);
        }));
        EXPECT_EQ(farthest > 0, goesBehind);
        for (Component* each : std::initializer_list<Component*>{&ground, &piece, &walking, &standing})
            each->GetObject().Destroy();
        Frames(10);
    }
}

TEST_F(NavigationTest, NobodyTremblesAtHisGoal) {
    AddGround({0, 0, 0}, {10, 0.9f});
    NavAgent &impatient = AddAgent({-2, 0, 0}), &atGoal = AddAgent({-1, 0, 0}, 35);
    impatient.SetDestination({4, 0, 0});
    atGoal.SetDestination({0, 0, 0});
    int turns = 0;
    Vector3 before = PlaceOf(atGoal), way(0);
    for (int frame = 0; frame < 300; ++frame) {
        Frames(1);
        const Vector3 step = PlaceOf(atGoal) - std::exchange(before, PlaceOf(atGoal));
        if (glm::length(step) < 0.001f) continue;
        turns += glm::dot(step, std::exchange(way, step)) < 0;
    }
    EXPECT_LE(turns, 2);
}

/*  He went to and fro before it for ever.  */
TEST_F(NavigationTest, GoesRoundASharpCornerWhereTwoTilesMeet) {
    AddGround({0, 0, 0}, {7, 7});
    AddObstacle({1.25f, 0, -1.1f}, {1.5f, 1.9f});
    AddObstacle({-1.5f, 0, -1.15f}, {1.9f, 2});
    NavAgent& agent = AddAgent({3.13f, 0, -0.05f});
    agent.speed.Set(1);
    agent.SetDestination({-3.13f, 0, 0.05f});
    EXPECT_TRUE(FramesUntil([&] { return HasArrived(agent); }));
}

/*  Others step round the place where somebody comes down, while his object still glides there.  */
TEST_F(NavigationTest, WhoseObjectIsMovedByOthersKeepsHisPlace) {
    AddGround({0, 0, 0}, {8, 8});
    NavAgent &gliding = AddAgent({0, 0, 0}), &passing = AddAgent({-2, 0, 0});
    gliding.movesObject.Set(false);
    gliding.GetTransform().SetPosition({0, 0, 3});
    passing.SetDestination({2, 0, 0});
    float nearest = 9;
    EXPECT_TRUE(FramesUntil([&] {
        nearest = std::min(nearest, glm::length(PlaceOf(passing)));
        return HasArrived(passing);
    }));
    EXPECT_GT(nearest, 0.4f);
    EXPECT_EQ(PlaceOf(gliding), Vector3(0, 0, 3));
}

TEST_F(NavigationTest, WhoComesDownOnAnotherIsPushedAsideWithoutAJump) {
    AddGround({0, 0, 0}, {6, 6});
    const NavAgent &one = AddAgent({0, 0, 0}), &other = AddAgent({0.05f, 0, 0});
    for (int frame = 0; frame < 60; ++frame) {
        const Vector3 before = PlaceOf(one);
        Frames(1);
        EXPECT_LT(glm::distance(PlaceOf(one), before), 0.04f) << "frame " << frame;
    }
    EXPECT_GT(glm::distance(PlaceOf(one), PlaceOf(other)), 0.45f);
}

TEST_F(NavigationTest, WhoStandsMakesRoomForTheArmsOfOthersWithoutTrembling) {
    AddGround({0, 0, 0}, {6, 6});
    AddGround({20, 0, 0}, {1.6f, 0.9f}); // too narrow for three
    std::vector<NavAgent*> people;
    for (const float x : {0.0f, 0.5f, 1.0f, 19.7f, 20.0f, 20.3f}) people.push_back(&AddAgent({x, 0, 0}));
    Frames(600);
    for (size_t one = 0; one < 3; ++one)
        for (size_t other = 0; other < one; ++other)
            EXPECT_GT(glm::distance(PlaceOf(*people[one]), PlaceOf(*people[other])), 0.75f);
    std::vector<Vector3> places;
    for (const NavAgent* agent : people) places.push_back(PlaceOf(*agent));
    for (int frame = 0; frame < 60; ++frame) {
        Frames(1);
        for (size_t at = 0; at < people.size(); ++at)
            EXPECT_LT(glm::distance(PlaceOf(*people[at]), places[at]), 0.002f) << at;
    }
}

TEST_F(NavigationTest, GroundGrowsAndObstaclesComeAndGoWhileSomebodyWalks) {
    AddGround({0, 0, 0}, {8, 4});
    Obstacle& wall = AddObstacle({0, 0, 0}, {0.5f, 4});
    NavAgent& agent = AddAgent({-3, 0, 0});
    agent.SetDestination({5, 0, 0});
    Frames(30);
    EXPECT_EQ(agent.GetPathStatus(), PathStatus::Partial);
    wall.SetEnabled(false);
    AddGround({5, 0, 0}, {2, 4});
    Frames(5);
    agent.SetDestination({5, 0, 0});
    Frames(30);
    EXPECT_EQ(agent.GetPathStatus(), PathStatus::Complete);
    EXPECT_GT(agent.Velocity().x, 1.3f);

    wall.GetTransform().SetPosition({2, 0, 1});
    wall.SetEnabled(true);
    float mostAside = 0;
    EXPECT_TRUE(FramesUntil([&] {
        mostAside = std::max(mostAside, std::abs(PlaceOf(agent).z));
        return HasArrived(agent);
    }));
    EXPECT_GT(mostAside, 1);
}

TEST_F(NavigationTest, SqueezesThroughPassableObstaclesOnlyWhereThereIsNoOtherWay) {
    // Two rooms with a wall between them, and a row of pieces across the first. Behind it the ground ends.
    AddGround({0, 0, 0}, {12, 4});
    AddGround({20, 0, 0}, {12, 4});
    std::vector<Obstacle*> row;
    for (int piece = 0; piece < 4; ++piece)
        row.push_back(&AddObstacle({0, 0, static_cast<float>(piece) - 1.5f}, {1.8f, 0.8f}));
    const auto isInPiece = [&](const Vector3& at) {
        return std::abs(at.x) < 0.9f && std::ranges::any_of(
                                            row,
                                            [&](const Obstacle* piece) {
                                                return piece->IsEnabled() &&
                                                       std::abs(at.z - piece->GetTransform().Position().z) < 0.4f;
                                            });
    };
    const struct {
        const char* what;
        Vector3 from, goal;
        bool arePassable, hasDoor, squeezes, arrives;
    } cases[] = {
        {"between two pieces", {-4, 0, 0.4f}, {4, 0, 0.4f}, true, false, true, true},
        {"round the row", {-4, 0, -1.5f}, {4, 0, -1.5f}, true, true, true, true},
        {"through nothing that stands fast", {-4, 0, 0}, {4, 0, 0}, false, false, true, false},
        {"nor through a wall", {-4, 0, 0}, {20, 0, 0}, true, true, true, false},
        {"not for a stroll", {-4, 0, 0}, {4, 0, 0}, true, false, false, false},
        {"from among the pieces", {0, 0, 0.1f}, {4, 0, 0}, true, false, true, true},
    };
    for (const auto& [what, from, goal, arePassable, hasDoor, squeezes, arrives] : cases) {
        SCOPED_TRACE(what);
        for (Obstacle* piece : row) {
            piece->SetEnabled(false);
            piece->isPassable.Set(arePassable);
            piece->SetEnabled(piece != row.back() || !hasDoor);
        }
        Frames(10);
        NavAgent& agent = AddAgent(from);
        agent.squeezes.Set(squeezes);
        EXPECT_TRUE(agent.SetDestination(goal));
        Frames(1);
        int framesInPiece = 0;
        for (int frame = 0; frame < 900 && (agent.HasPath() || agent.IsPathPending()) && !HasArrived(agent); ++frame) {
            const Vector3 before = PlaceOf(agent);
            Frames(1);
            EXPECT_LT(glm::distance(PlaceOf(agent), before), 0.05f) << "frame " << frame;
            framesInPiece += isInPiece(PlaceOf(agent));
        }
        EXPECT_EQ(glm::distance(PlaceOf(agent), goal) < 0.15f, arrives);
        EXPECT_EQ(agent.GetPathStatus() == PathStatus::Complete, arrives);
        EXPECT_LT(framesInPiece, 20);
        agent.GetObject().Destroy();
    }
}

TEST_F(NavigationTest, WhoSqueezesThroughPiecesCanBeSentToAPlaceAmongThem) {
    AddGround({0, 0, 0}, {14, 4});
    for (int number = 0; number < 4; ++number) {
        Obstacle& piece = AddObstacle({0, 0, static_cast<float>(number) - 1.5f}, {8, 0.8f});
        piece.SetEnabled(false); // its shape is read when it is enabled
        piece.isPassable.Set(true);
        piece.SetEnabled(true);
    }
    Frames(10);
    NavAgent& agent = AddAgent({-5, 0, 0});
    agent.SetDestination({5, 0, 0});
    EXPECT_TRUE(FramesUntil([&] { return PlaceOf(agent).x > 1; }));
    agent.SetDestination({0, 0, 0});
    EXPECT_TRUE(FramesUntil([&] { return !agent.HasPath() && !agent.IsPathPending(); }));
    EXPECT_LT(glm::distance(PlaceOf(agent), Vector3(0)), 0.15f);
}

TEST_F(NavigationTest, PeopleWhoMeetBetweenPiecesGetPastEachOther) {
    AddGround({0, 0, 0}, {14, 4});
    std::vector<Obstacle*> row;
    for (int number = 0; number < 4; ++number)
        row.push_back(&AddObstacle({0, 0, static_cast<float>(number) - 1.5f}, {1.8f, 0.8f}));
    const struct {
        const char* what;
        float length, from; /* metres; how far from the middle they set out */
        int fromEachEnd;
    } cases[] = {
        {"a few at a short gap", 1.8f, 3, 4},
        {"two in a long one", 8, 5, 1},
        {"both are shut in", 8, 3, 1},
    };
    for (const auto& [what, length, from, fromEachEnd] : cases) {
        SCOPED_TRACE(what);
        for (Obstacle* const piece : row) {
            piece->SetEnabled(false); // its shape is read when it is enabled
            piece->obstacle.Set({Vector2(length, 0.8f)});
            piece->isPassable.Set(true);
            piece->SetEnabled(true);
        }
        Frames(10);
        std::vector<NavAgent*> people;
        for (int number = 0; number < 2 * fromEachEnd; ++number) {
            const float side = number % 2 ? 1.0f : -1.0f, place = from + 0.6f * static_cast<float>(number / 2);
            people.push_back(&AddAgent({side * place, 0, 0.1f * side}));
            people.back()->radius.Set(NavTile::agentRadius);
            people.back()->SetDestination({-side * place, 0, 0.1f * side});
        }
        float nearest = 9;
        EXPECT_LT(FramesUntil([&] {
                      for (const NavAgent* const one : people)
                          for (const NavAgent* const other : people)
                              if (one != other)
                                  nearest = std::min(nearest, glm::distance(PlaceOf(*one), PlaceOf(*other)));
                      return std::ranges::all_of(people, HasArrived, [](NavAgent* one) -> NavAgent& { return *one; });
                  }).value_or(3600),
                  1200);
        EXPECT_GT(nearest, 0.25f);
        for (NavAgent* const agent : people) agent->GetObject().Destroy();
    }
}

TEST_F(NavigationTest, WhoStandsBetweenPiecesLeansAside) {
    AddGround({0, 0, 0}, {14, 2});
    for (const float side : {-0.5f, 0.5f}) {
        Obstacle& piece = AddObstacle({0, 0, side}, {10, 0.8f});
        piece.SetEnabled(false); // its shape is read when it is enabled
        piece.isPassable.Set(true);
        piece.SetEnabled(true);
    }
    Frames(10);
    NavAgent &passing = AddAgent({-3, 0, 0}), &standing = AddAgent({0, 0, 0});
    for (NavAgent* const agent : {&passing, &standing}) agent->radius.Set(NavTile::agentRadius);
    passing.SetDestination({3, 0, 0});
    float nearest = 9;
    const auto frames = FramesUntil([&] {
        nearest = std::min(nearest, glm::distance(PlaceOf(passing), PlaceOf(standing)));
        return glm::distance(PlaceOf(passing), {3, 0, 0}) < 0.1f;
    });
    EXPECT_LT(frames.value_or(3600), 450) << "he has halted";
    EXPECT_GT(nearest, 0.3f);
    EXPECT_LE(glm::length(PlaceOf(standing)), NavTile::agentRadius + 0.01f);
}

TEST_F(NavigationTest, WhoeverMovesTheObjectMovesTheAgent) {
    AddGround({0, 0, 0}, {10, 10});
    NavAgent& agent = AddAgent({-4, 0, 0});
    agent.SetDestination({4, 0, 0});
    Frames(60);
    EXPECT_NEAR(agent.GetTransform().Yaw(), 90, 0.1f);
    agent.turnsObject.Set(false);
    agent.GetTransform().SetPosition({0, 0, -4});
    Frames(60);
    EXPECT_NEAR(agent.GetTransform().Yaw(), 90, 0.1f);
    EXPECT_GT(PlaceOf(agent).z, -3.5f);
    EXPECT_TRUE(agent.HasPath());

    agent.SetEnabled(false);
    const Vector3 place = PlaceOf(agent);
    Frames(10);
    EXPECT_EQ(PlaceOf(agent), place);
    EXPECT_FALSE(agent.SetDestination({0, 0, 0}));
    time->SetStep(0); // a frame without time is one too
    agent.SetEnabled(true);
    EXPECT_TRUE(agent.SetDestination({0, 0, 0}));
    Frames(2);
    EXPECT_TRUE(agent.HasPath());
    EXPECT_EQ(PlaceOf(agent), place);
}

}
}
