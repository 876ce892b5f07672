/*
 * Links the columns of the people tables to the fields they fill, and picks the words a phrase
 * shows. Each Describe pairs a column's name with a member.
 */
#include "game/gym/persons/PersonTables.h"

#include "engine/records/RecordType.h"
#include "game/core/localization/Loc.h"

namespace Quillfen::Liftora {

// The strings have to match the data letter for letter, as "id" beside "Name" shows; a member can
// be renamed freely, a string only together with the tables.
void PersonName::Describe(RecordType& record) {
    record.Field("id", &PersonName::id);
    record.Field("Name", &PersonName::name);
    record.Field("Male", &PersonName::male);
    record.Field("Female", &PersonName::female);
}

void PersonPhrase::Describe(RecordType& record) {
    record.Field("locId", &PersonPhrase::locId);
    record.Field("phrase_text", &PersonPhrase::phraseText);
}

void Costume::Describe(RecordType& record) {
    record.Field("Any View Type", &Costume::anyViewType);
    record.Field("View Type", &Costume::viewType);
    record.Field("View Type Index", &Costume::viewTypeIndex);
    record.Field("Part Type", &Costume::partType);
    record.Field("Gender", &Costume::gender);
    record.Field("Any Race", &Costume::anyRace);
    record.Field("Race", &Costume::race);
    record.Field("Texture Id", &Costume::textureId);
    record.Field("Mesh Id", &Costume::meshId);
}

// A locId unknown to Loc falls back to the table's own text.
std::string PersonPhrase::Text() const { return Loc::Exists(locId) ? Loc::Get(locId) : phraseText; }

}
