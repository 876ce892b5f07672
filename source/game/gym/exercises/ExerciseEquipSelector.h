/*  Draws what quests ask for: kinds of machines, their exercises and tiers, and parts of the body. It draws among what
    the player's level offers, and a single draw never repeats one of the last two.  */
#pragma once

#include "game/gym/exercises/Exercise.h"
#include "game/gym/exercises/IExerciseAvailability.h"

#include <functional>
#include <vector>

namespace Quillfen::Liftora {

class ExerciseEquipSelector : public Object, public IExerciseAvailability {
public:
    using Kind = Handle<const EstateType>;
    using RelevancyFunc = std::function<bool(const EstateType&)>;
    static constexpr int MinLevelForTier2Exercises = 8, MinLevelForTier3Exercises = 11;

    static int MaxExerciseTierFor(int level);
    /*  Call it whenever the player's level changes.  */
    void UpdateAvailability(int level) override;

    /*  None if the tables have no machine at all.  */
    Kind GetRandomEquipment(int level);
    /*  Different kinds that pass the test; where there are too few, single draws fill up.  */
    std::vector<Kind> GetRandomEquipment(int level, bool simpleOnly, const RelevancyFunc& relevancyFunc, int count);
    /*  The required kinds first, then as above.  */
    std::vector<Kind> GetRandomEquipmentWithRequirements(int level, const RelevancyFunc& requiredFunc,
                                                         const RelevancyFunc& relevancyFunc, int count);

    /*  The exercise is of the first tier if it must be simple.  */
    Handle<const Exercise> GetRandomExercise(int level, const Kind& estateType, bool needSimple);
    /*  Draws the tier from the list, after taking out of it one entry of each tier that the level does not offer.  */
    Handle<const Exercise> GetRandomExerciseWithRequirements(int level, const Kind& estateType,
                                                             std::vector<int>& tierRequirements);
    /*  Draws among all kinds of machines; none if there is no machine at all.  */
    Handle<const Exercise> GetRandomExercise(int level);
    ExerciseType GetRandomExerciseType(int level);

private:
    /*  Draws places in a list, avoiding the last two.  */
    class FreshDraw {
    public:
        size_t Next(size_t count);

    private:
        int last_ = -1, beforeLast_ = -1;
    };

    void UpdateAvailableEquipment(int level);
    void UpdateAvailableExercises(int level);
    std::vector<Kind> RelevantKinds(const RelevancyFunc& isRelevant, int level);
    /*  Takes all candidates, which are too few, and goes on with single draws.  */
    void FillUp(std::vector<Kind>& drawn, const std::vector<Kind>& candidates, int level, int count);

    std::vector<Kind> equipmentAvailable_;
    std::vector<ExerciseType> availableExerciseTypes_;
    FreshDraw kindDraw_, typeDraw_;
};

}
