/*
 * Derives the level from the value and the limits, which must be in ascending order for the binary
 * search. AddValue and SetValue recalculate it at once, so the bounds and the progress, which
 * start from the stored level, fit the value.
 */
#include "game/core/util/LeveledValue.h"

#include <algorithm>
#include <limits>

namespace Quillfen::Liftora {

namespace {
constexpr int endless = std::numeric_limits<int>::max();
}

LeveledValue::LeveledValue(int value, std::vector<int> limits)
    : limits_(std::move(limits))
    , value_(value)
    , level_(CalculateLevel(value)) {}

int LeveledValue::CalculateLevel(int value) const {
    // A value equal to a limit is already in the next level: with 10 and 20, 9 gives 1 and 10
    // gives 2.
    return 1 + static_cast<int>(std::upper_bound(limits_.begin(), limits_.end(), value) - limits_.begin());
}

LeveledValue::Bounds LeveledValue::CurrentBounds() const {
    const auto next = static_cast<size_t>(level_ - 1);
    return {next == 0 ? 0 : limits_[next - 1], next == limits_.size() ? endless : limits_[next]};
}

float LeveledValue::ProgressToNextLevel() const {
    return static_cast<float>(CurrentLevelValue()) / static_cast<float>(NeedForNextLevel());
}

void LeveledValue::AddValue(int delta, bool sendLevelUpEvent) {
    if (!levelUpConfirmed) return;
    // Added in 64 bits, as an int could overflow before the clamp.
    value_ = static_cast<int>(std::clamp<int64_t>(int64_t{value_} + delta, 0, endless));
    const int before = std::exchange(level_, CalculateLevel(value_));
    valueChanged(value_);
    if (level_ == before) return;
    if (sendLevelUpEvent) levelUp(level_);
    if (manualLevelUpConfirm) levelUpConfirmed = false;
    // With the limits 10 and 20, a rise from 8 by 7 reaches 15 and is stripped to 10.
    if (delta < 0)
        value_ = CurrentBounds().max;
    else if (stripOnLevelUp)
        value_ = CurrentBounds().min;
}

void LeveledValue::SetValue(int value, bool sendLevelUpEvent) {
    value_ = value;
    const int before = std::exchange(level_, CalculateLevel(value));
    if (sendLevelUpEvent && level_ != before) levelUp(level_);
}

}
