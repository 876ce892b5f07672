/*
 * Keeps one table from the class of a saved record to the function that builds its person. AddKind
 * fills the table and InstantiateFromData reads it, so a kind must be added before the first
 * record of it is loaded.
 */
#include "game/gym/persons/PersonFactory.h"

#include "engine/records/SavedTypes.h"
#include "game/gym/persons/Person.h"

namespace Quillfen::Liftora {

Map<std::type_index, PersonFactory::Kind>& PersonFactory::Kinds() {
    // Created on the first call, so kinds can be added whatever the order in which other files
    // initialize their statics.
    static Map<std::type_index, Kind> kinds;
    return kinds;
}

void PersonFactory::AddKind(std::type_index record, Kind kind) { Kinds().Set(record, kind); }

Owned<Person> PersonFactory::InstantiateFromData(const Shared<PersonData>& personData) {
    if (!personData) return nullptr;
    // The lookup needs the class of the record itself: typeid on the shared pointer would name the
    // pointer's class and match no kind.
    const PersonData& record = *personData;
    if (const Kind* const kind = Kinds().Find(typeid(record))) return kind->instantiate(personData);

    std::string names;
    for (const auto& [type, kind] : Kinds()) names.append(names.empty() ? "" : ", ").append(kind.name);
    const auto* const saved = SavedTypes::Of(typeid(record));
    throw PersonInstantiateException(Format(
        "Failed to instantiate Person for a person data of type '{0}'. There's no Person class who accepted this "
        "data type. All available Person classes: {1}.",
        saved ? saved->name : typeid(record).name(), names));
}

}
