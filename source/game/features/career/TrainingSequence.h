/*  A training program: up to four exercises that share its time equally. Which of them is current follows from the
    clock alone; the talent follows the program, not the program the talent.  */
#pragma once

#include "engine/objects/Event.h"
#include "game/core/state/IDateTime.h"
#include "game/features/career/CareerConfig.h"

namespace Quillfen::Liftora {

/*  Points for each stat, in the order in which the stats first appear.  */
using ExerciseEffects = Map<ExerciseType, int>;

struct GymExerciseTrainingSlot {
    /*  Throws for an exercise whose kind of machine has no record.  */
    GymExerciseTrainingSlot(const Exercise& of, const ICareerEquipConfigGetter& records);

    Handle<const Exercise> exercise;
    CareerEquipConfig config; /* only its first effect counts */
    bool complete = false;
};

class TrainingSequence : public Object {
public:
    static constexpr size_t places = 4;

    explicit TrainingSequence(IDateTime& dateTime)
        : dateTime_(&dateTime) {}

    Event<> complete, partSwitched;

    // These put the program together, before it runs.
    void FillSlot(std::optional<GymExerciseTrainingSlot> slot, size_t place) { slots_.at(place) = std::move(slot); }
    void CleanSlotAt(size_t place) { FillSlot(std::nullopt, place); }

    /*  Null for an empty place, and beyond the last.  */
    const GymExerciseTrainingSlot* GetSlotAt(size_t place) const;
    std::vector<const GymExerciseTrainingSlot*> NonEmptySlots() const;
    bool IsEmpty() const { return NonEmptySlots().empty(); }
    int EnergyCost() const;
    TimeSpan Duration() const;
    ExerciseEffects Effects() const;
    /*  How many of its exercises need that kind of machine.  */
    int CountOccupied(const EstateType& kind) const;

    // These work while the program runs. Its start closes the gaps between its exercises.
    void Start(DateTime startTime);
    void Update();
    /*  It ends in two seconds, as if it had begun that much earlier.  */
    void SpeedUp();

    DateTime StartTime() const { return endTime_ - Duration(); }
    DateTime EndTime() const { return endTime_; }
    TimeSpan TimeLeft() const { return endTime_ - dateTime_->UtcNow(); }
    bool IsCompleted() const { return isCompleted_; }
    /*  Null before the first update and after the last.  */
    const GymExerciseTrainingSlot* CurrentSlot() const { return current_ ? GetSlotAt(*current_) : nullptr; }

private:
    size_t PlaceAt(DateTime time) const;
    void MoveOnTo(size_t place);

    Handle<IDateTime> dateTime_;
    std::vector<std::optional<GymExerciseTrainingSlot>> slots_{places};
    std::optional<size_t> current_;
    DateTime endTime_;
    bool isCompleted_ = false;
};

}
