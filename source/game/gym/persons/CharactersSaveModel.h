/*  Everybody in the gym, as the save has them.  */
#pragma once

#include "engine/records/Unread.h"
#include "game/gym/persons/PersonData.h"

namespace Quillfen::Liftora {

/*  One entry of the list. Somebody whom this build cannot read or run is kept as he was
    written, and his id stays his.  */
struct SavedPerson {
    Shared<PersonData> data; /* none: he is set aside */
    UnreadPart asWritten = {};

    int Id() const;

    struct AsJson {
        static void Read(const Json& from, SavedPerson& into, Reading& reading);
        static Json Write(const SavedPerson& value, Writing& writing);
    };
};

struct CharactersSaveModel {
    static constexpr std::string_view SaveComponent = "Characters";

    std::vector<SavedPerson> personsData; /* in the order in which they came */
    int sportsmenStorageLevel = 0;
    static void Describe(RecordType& record);
};

}
