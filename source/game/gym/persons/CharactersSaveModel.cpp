/*
 * Reads and writes the people of the save so that one unreadable entry neither stops the loading
 * nor gets lost at the next save.
 */
#include "game/gym/persons/CharactersSaveModel.h"

#include "engine/Log.h"
#include "engine/records/RecordType.h"
#include "game/core/framework/Constants.h"

namespace Quillfen::Liftora {

int SavedPerson::Id() const {
    return data ? data->id : static_cast<int>(asWritten.Part()["id"].Whole(Constants::InvalidId));
}

void SavedPerson::AsJson::Read(const Json& from, SavedPerson& into, Reading& reading) {
    // Taken before the attempt, so the raw entry is there if reading throws. Data is then cleared,
    // which sends Id and Write to the raw entry.
    into.asWritten = UnreadPart(from, reading);
    try {
        reading.Read(from, into.data);
    } catch (const JsonError& error) {
        into.data = nullptr;
        Log::Info("[Persons] Somebody in the save cannot be read and is kept as he is: {0}", error.what());
    }
}

Json SavedPerson::AsJson::Write(const SavedPerson& value, Writing& writing) {
    return value.data ? writing.Write(value.data) : value.asWritten.Write(writing);
}

void CharactersSaveModel::Describe(RecordType& record) {
    record.Field("personsData", &CharactersSaveModel::personsData);
    record.Field("sportsmenStorageLevel", &CharactersSaveModel::sportsmenStorageLevel);
}

}
