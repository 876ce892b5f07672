/*
 * Grades, picks and ranks the four amounts of an exercise, where an index into them doubles as the
 * number in ExerciseType.
 */
#include "game/gym/exercises/Stats.h"

#include <utility>

namespace Quillfen::Liftora {

int Stats::NormalizedValue(int value) {
    if (value == 0) return 0;
    int grade = 1;
    // Each bound that the value reaches adds one: 30 reaches 11 and 25 and gets 3, while 1 to 10
    // get 1.
    for (const int bound : {11, 25, 41}) grade += value >= bound ? 1 : 0;
    return grade;
}

ExerciseType Stats::Type() const {
    for (size_t at = 0; at < values_.size(); ++at)
        if (values_[at] != 0) return static_cast<ExerciseType>(at);
    return ExerciseType::Unknown;
}

// Among equal amounts the earliest part wins, and all zeros give Cardio, not Unknown.
Stats::StatValue Stats::GetMaxStat() const {
    StatValue most{ExerciseType::Cardio, values_[0]};
    for (size_t at = 1; at < values_.size(); ++at)
        if (values_[at] > most.value) most = {static_cast<ExerciseType>(at), values_[at]};
    return most;
}

// Amounts of 5, 5, 0, 0 come out with Torso before Cardio.
std::array<Stats::StatValue, 4> Stats::GetSorted() const {
    std::array<StatValue, 4> sorted;
    for (size_t at = 0; at < sorted.size(); ++at) sorted[at] = {static_cast<ExerciseType>(at), values_[at]};
    // Not a sort of the library: these swaps decide in which order equal ones stand, and the player is used to it.
    for (size_t here = 0; here < sorted.size(); ++here)
        for (size_t other = 0; other < sorted.size(); ++other)
            if (sorted[other].value < sorted[here].value) std::swap(sorted[here], sorted[other]);
    return sorted;
}

Stats Stats::operator+(const Stats& other) const {
    Stats sum = *this;
    for (size_t at = 0; at < values_.size(); ++at) sum.values_[at] += other.values_[at];
    return sum;
}

}
