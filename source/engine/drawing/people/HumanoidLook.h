/*  How somebody looks: the few numbers from which a body is built.  */
#pragma once

#include <compare>
#include <cstdint>

namespace engine {

class RecordType;

struct HumanoidLook {
    enum class Gender : uint8_t { Male, Female };
    enum class Race : uint8_t { White, Black };
    enum class Mood : uint8_t { Good, Neutral, Sad };
    enum class BodyType : uint8_t { Fat, Normal, Strong };

    Gender gender = Gender::Female;
    Race race = Race::White;
    Mood mood = Mood::Good;
    BodyType bodyType = BodyType::Normal;
    /*  Places in the lists of costumes; heads are counted for each gender.  */
    uint8_t head = 0;
    uint8_t torso = 0;
    uint8_t legs = 0;

    static void Describe(RecordType& record);
    auto operator<=>(const HumanoidLook&) const = default;
};

}
