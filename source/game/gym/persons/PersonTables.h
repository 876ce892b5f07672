/*  Tables of names, clothes and words for people.  */
#pragma once

#include "game/gym/persons/body/PersonAppearance.h"

#include <string>

namespace Quillfen::Liftora {

struct PersonName {
    int id = 0;
    std::string name;
    bool male = false, female = false; /* some names suit both */
    static void Describe(RecordType& record);
};

/*  Something that a guest says.  */
struct PersonPhrase {
    std::string locId;
    std::string phraseText; /* in English, for who reads the table */
    static void Describe(RecordType& record);

    std::string Text() const;
};

/*  One body part's clothes (or head), and whom they suit.  */
struct Costume {
    bool anyViewType = false;
    PersonAppearance::ViewType viewType{};
    int viewTypeIndex = 0;
    PersonAppearance::BodyPart::PartType partType{};
    PersonAppearance::Gender gender{};
    bool anyRace = false;
    PersonAppearance::Race race{};
    int textureId = 0, meshId = 0;
    static void Describe(RecordType& record);
};

}
