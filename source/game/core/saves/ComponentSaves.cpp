/*
 * Turns a save document into a list of components and back. Reading first lists them all with
 * their raw parts, then fills the models of the registered ones in two passes. Writing follows the
 * same list, so the document's order is kept.
 */
#include "game/core/saves/ComponentSaves.h"

#include "game/core/saves/SaveInjector.h"

#include <algorithm>

namespace Quillfen::Liftora {

namespace {
// Searches the whole tree, since an "$id" may stand at any depth.
bool DefinesIds(const Json& value) {
    const auto definesId = [](const Json::Pair& member) { return member.first == "$id" || DefinesIds(member.second); };
    return std::ranges::any_of(value.Elements(), DefinesIds) || std::ranges::any_of(value.Members(), definesId);
}
}

const ComponentSave* ComponentSaves::Find(std::string_view name) const {
    const auto found = std::ranges::find(all, name, &ComponentSave::name);
    return found == all.end() ? nullptr : &*found;
}

void ComponentSaves::AsJson::Read(const Json& from, ComponentSaves& into, Reading& reading) {
    into.all.clear();
    for (const auto& [name, written] : from.Members())
        into.all.push_back({name, SaveInjector::FindModel(name), nullptr, UnreadPart(written, reading)});

    // A document may list its components in any order, so those that others can refer to are read first.
    for (const bool onlyWithIds : {true, false})
        for (ComponentSave& save : into.all) {
            const Json& written = save.unread.Part();
            // Without a type the raw part stays as it is. A model that is already there comes from
            // the first pass, and must not be read twice.
            if (!save.type || save.model || (onlyWithIds && !DefinesIds(written))) continue;
            const Reading::Step inside(reading, {save.name});
            if (!written.IsMap()) Unexpected(written, "a map");
            save.model = save.type->share();
            reading.Read(written, save.model.get(), *save.type->value);
        }
}

Json ComponentSaves::AsJson::Write(const ComponentSaves& saves, Writing& writing) {
    Json document = Json::Map();
    // Each component is written from its model if it has one, otherwise from its raw part.
    for (const ComponentSave& save : saves.all)
        document.Members().emplace_back(save.name, save.model ? writing.Write(save.model.get(), *save.type->value)
                                                              : save.unread.Write(writing));
    return document;
}

}
