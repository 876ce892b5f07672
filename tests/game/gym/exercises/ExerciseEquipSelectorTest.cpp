/*
 * Draws exercises and equipment at several levels and checks that they fit the level, vary and
 * honour what is asked for. Availability is updated for a level before drawing at it.
 */
#include "game/gym/exercises/ExerciseEquipSelector.h"

#include "game/gym/equipment/EstateType.h"
#include "play/Playthrough.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

TEST(ExerciseEquipSelectorTest, DrawsKeepToTheLevelAndDoNotRepeat) {
    Playthrough play;
    play.Enter();
    const struct {
        int level;
        // The second tier opens at level 8 and the third at 11. The sets must match exactly, so
        // 200 draws have to bring up each open tier and no other.
        std::set<int> tiers;
    } cases[] = {{2, {1}}, {7, {1}}, {8, {1, 2}}, {10, {1, 2}}, {11, {1, 2, 3}}, {60, {1, 2, 3}}};
    ExerciseEquipSelector selector;
    for (const auto& each : cases) {
        selector.UpdateAvailability(each.level);
        std::set<int> tiers;
        std::vector<int> kinds;
        for (size_t draw = 0; draw < 200; ++draw) {
            const Exercise& exercise = *selector.GetRandomExercise(each.level);
            ASSERT_LE(exercise.equipment->levelRequirement, each.level);
            tiers.insert(exercise.tier);
            kinds.push_back(exercise.equipment->id);
            // A kind may return only after two others; the first two draws have too little behind
            // them to compare.
            if (draw >= 2) ASSERT_THAT(kinds[draw], Not(AnyOf(kinds[draw - 1], kinds[draw - 2])));
        }
        EXPECT_EQ(tiers, each.tiers) << each.level;
    }

    // The id is captured by value because the predicate outlives this call.
    const auto only = [](int id) { return [id](const EstateType& kind) { return kind.id == id; }; };
    const auto drawn = selector.GetRandomEquipmentWithRequirements(60, only(9), only(5), 3);
    ASSERT_EQ(drawn.size(), 3u);
    EXPECT_EQ(drawn[0]->id, 9) << "what is required comes first";
    EXPECT_EQ(drawn[1]->id, 5);
    EXPECT_THAT(play.errors, IsEmpty());
}

}

}
