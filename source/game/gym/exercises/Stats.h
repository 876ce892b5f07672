/*  What an exercise trains: an amount for each of four parts of a body.  */
#pragma once

#include "game/Common.h"

#include <array>
#include <cstddef>

namespace Quillfen::Liftora {

enum class ExerciseType { Cardio, Torso, Arms, Legs, Unknown };

class Stats {
public:
    struct StatValue {
        ExerciseType type;
        int value;
        bool operator==(const StatValue&) const = default;
    };

    Stats() = default;
    Stats(int cardio, int torso, int arms, int legs)
        : values_{cardio, torso, arms, legs} {}

    /*  Nothing for Unknown.  */
    int Get(ExerciseType type) const { return Has(type) ? values_[static_cast<size_t>(type)] : 0; }
    void Set(ExerciseType type, int value) {
        if (Has(type)) values_[static_cast<size_t>(type)] = value;
    }
    /*  The grade that the player sees, from 0 to 4.  */
    static int NormalizedValue(int value);

    /*  The first that is trained at all; Unknown when none is.  */
    ExerciseType Type() const;
    int MainValue() const { return Get(Type()); }
    int MainNormalizedValue() const { return NormalizedValue(MainValue()); }
    StatValue GetMaxStat() const; /* Nothing shipped uses it yet. */
    /*  The largest first.  */
    std::array<StatValue, 4> GetSorted() const;

    Stats operator+(const Stats& other) const;
    bool operator==(const Stats&) const = default;

private:
    static bool Has(ExerciseType type) { return type >= ExerciseType::Cardio && type < ExerciseType::Unknown; }
    std::array<int, 4> values_{};
};

}
