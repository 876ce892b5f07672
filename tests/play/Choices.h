/*  What a good player sends a guest to.  */
#pragma once

#include "game/gym/exercises/ExerciseEquipSelector.h"
#include "play/Guests.h"

#include <limits>

namespace Quillfen::Liftora {

struct Training {
    Handle<Equipment> piece; /* none if no free machine would do */
    int tier = 0;
};

/*  The exercise that fulfils one of his wishes in the least time. For a part of the body, a strong machine does at once
    what takes many turns on a weak one.  */
inline Training BestTraining(Playthrough& play, const PersonVisitor& guest) {
    constexpr double secondsOfTaps = 5;
    const int highestTier = ExerciseEquipSelector::MaxExerciseTierFor(play.Level());
    const std::vector<VisitorQuestObjectiveData> wishes = guest.OpenObjectives();
    Training best;
    double least = std::numeric_limits<double>::max();
    for (const auto& [id, piece] : play.Gym().Get<IEquipmentManager>().Equipments()) {
        if (!piece->IsUsable() || !guest.CanUseEquipment(*piece)) continue;
        for (const Handle<const Exercise>& exercise : piece->GetEstateType().exercises) {
            if (!exercise || exercise->tier > highestTier || !guest.CanUseEquipment(*piece, exercise->tier)) continue;
            for (const VisitorQuestObjectiveData& wish : wishes) {
                const int points = exercise->stats.Get(wish.exerciseType);
                const bool isWanted = wish.exercise ? wish.exercise.Get() == exercise.Get() : points > 0;
                if (!isWanted || piece->UpgradeLevel() < wish.equipmentUpgradeLevel) continue;
                const int left = wish.iterationsGoal - wish.iterationsDone;
                const int turns = wish.exercise ? 1 : (left + points - 1) / points;
                const double seconds = turns * (exercise->duration.Seconds() + secondsOfTaps);
                if (seconds < least) {
                    least = seconds;
                    best = {piece.get(), exercise->tier};
                }
            }
        }
    }
    return best;
}

}
