/*  How somebody looks. Drawn when the person is made, and saved with it.  */
#pragma once

#include "game/Common.h"

#include <vector>

namespace Quillfen::Liftora {

struct PersonAppearance {
    enum class Gender { Male, Female };
    enum class Race { White, Black };
    enum class VisibleMood { Good, Neutral, Sad };
    enum class BodyType { Fat, Normal, Strong };
    /*  The family of costumes.  */
    enum class ViewType { Gym, Premium, Street, SportClub, Trainer, TrainerClient };
    struct BodyPart {
        enum class PartType { Head, Torso, Legs };
        int meshIdx = 0;    /* of a head */
        int clothesIdx = 0; /* of the others */
        static void Describe(RecordType& record);
        bool operator==(const BodyPart&) const = default;
    };

    std::vector<BodyPart> bodyParts; /* by their type; none in an empty record */
    Gender gender = Gender::Female;
    Race race = Race::White;
    VisibleMood visibleMood = VisibleMood::Good;
    BodyType bodyType = BodyType::Fat;
    ViewType viewType = ViewType::Gym;
    static void Describe(RecordType& record);
    bool operator==(const PersonAppearance&) const = default;
};

}
