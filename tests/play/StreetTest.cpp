/*
 * Watches the street's cars over 16 short steps and checks at each that they move forward and keep
 * their distance.
 */
#include "engine/objects/World.h"
#include "game/gym/world/animation/WaypointsWalker.h"
#include "play/Playthrough.h"

namespace Quillfen::Liftora {
namespace {

TEST(StreetTest, CarsDriveNoseFirstAndNeverMeet) {
    Playthrough play;
    play.Enter();
    std::vector<std::pair<const Transform*, Vector3>> cars;
    for (const WaypointsWalker* car : World::FindAll<WaypointsWalker>())
        cars.emplace_back(&car->GetTransform(), car->GetTransform().Position());
    ASSERT_GT(cars.size(), 1u);
    for (int step = 0; step < 16; ++step) { // the nearest ones take the crossing's corners
        play.Wait(0.5);
        for (auto& [car, before] : cars) {
            const Vector3 way = car->Position() - before;
            before = car->Position();
            // The way covered along the nose, the local -Z. A car that stands, reverses or slides
            // sideways gets too little, and fails.
            EXPECT_GT(glm::dot(way, car->GetTurn() * Vector3(0, 0, -1)), 0.3f);
            for (const auto& [other, place] : cars)
                if (other != car) EXPECT_GT(glm::distance(car->Position(), other->Position()), 2);
        }
    }
    play.Picture("traffic");
}

}
}
