/*
 * Runs a training program against the clock. Start fixes the end time, and the start is derived
 * from it, so moving the end shifts the whole schedule. Update has to be called repeatedly: it
 * compares the clock with that schedule, marks exercises as complete and raises partSwitched or,
 * once, complete.
 */
#include "game/features/career/TrainingSequence.h"

#include "game/gym/equipment/EstateType.h"

namespace Quillfen::Liftora {

GymExerciseTrainingSlot::GymExerciseTrainingSlot(const Exercise& of, const ICareerEquipConfigGetter& records)
    : exercise(&of) {
    std::optional<CareerEquipConfig> record = records.GetEquipConfigFor(of);
    // A record without effects is refused as well, because Effects() reads the first one
    // unchecked.
    if (!record || record->effects.IsEmpty())
        throw std::invalid_argument(Format("No record for Exercise {0} found in CareerConfig", of.locNameId));
    config = std::move(*record);
}

const GymExerciseTrainingSlot* TrainingSequence::GetSlotAt(size_t place) const {
    return place < slots_.size() && slots_[place] ? &*slots_[place] : nullptr;
}

std::vector<const GymExerciseTrainingSlot*> TrainingSequence::NonEmptySlots() const {
    std::vector<const GymExerciseTrainingSlot*> filled;
    for (const auto& slot : slots_)
        if (slot) filled.push_back(&*slot);
    return filled;
}

int TrainingSequence::EnergyCost() const {
    int cost = 0;
    for (const auto* slot : NonEmptySlots()) cost += slot->config.energyCost;
    return cost;
}

TimeSpan TrainingSequence::Duration() const {
    float minutes = 0;
    for (const auto& slot : slots_) minutes += slot ? slot->config.durationMin : 0;
    return TimeSpan::FromMinutes(minutes);
}

ExerciseEffects TrainingSequence::Effects() const {
    ExerciseEffects effects;
    for (const auto* slot : NonEmptySlots()) {
        const auto [type, points] = *slot->config.effects.begin();
        effects.GetOrAdd(type) += points;
    }
    return effects;
}

int TrainingSequence::CountOccupied(const EstateType& kind) const {
    return static_cast<int>(
        std::ranges::count_if(slots_, [&](const auto& slot) { return slot && slot->exercise->equipment == &kind; }));
}

void TrainingSequence::Start(DateTime startTime) {
    // MoveOnTo reads the slots unchecked, so the gaps must be gone before the first Update. The
    // duration stays the same, as empty places add nothing to it.
    std::erase_if(slots_, [](const auto& slot) { return !slot; });
    endTime_ = startTime + Duration();
}

void TrainingSequence::Update() {
    if (isCompleted_) return;
    const DateTime now = dateTime_->UtcNow();
    // A program without duration is over at once. That also keeps PlaceAt from dividing by zero
    // and from looking for a last place among none.
    if (now > endTime_ || Duration() <= TimeSpan::zero) {
        isCompleted_ = true;
        // One past the last place marks all exercises as complete and leaves CurrentSlot() null.
        MoveOnTo(slots_.size());
        complete();
    } else if (const size_t place = PlaceAt(now); !current_ || place > *current_) {
        MoveOnTo(place);
        partSwitched();
    }
}

/*  A clock that has been set back finds the first.  */
size_t TrainingSequence::PlaceAt(DateTime time) const {
    // The parts are equal whatever the single durations are: 12 minutes into a program of 30 with
    // three exercises, the share is 0.4, and 0.4 * 3 = 1.2 gives place 1. At the very end the
    // share is 1, so the result is capped at the last place.
    const double share = std::max((time - StartTime()).Seconds() / Duration().Seconds(), 0.0);
    return std::min(static_cast<size_t>(share * static_cast<double>(slots_.size())), slots_.size() - 1);
}

void TrainingSequence::MoveOnTo(size_t place) {
    for (size_t before = 0; before < place; ++before) slots_[before]->complete = true;
    current_ = place;
}

void TrainingSequence::SpeedUp() {
    if (isCompleted_ || slots_.empty()) return;
    // Later updates find no place beyond this one, so complete is the next event to be raised.
    MoveOnTo(slots_.size() - 1);
    endTime_ = dateTime_->UtcNow() + TimeSpan::FromSeconds(2);
}

}
