/*
 * Registers a template source that prunes a template tree by a list of names. The walk goes from
 * the top down, and at each object it either empties the whole object or drops single components
 * and goes on to the children.
 */
#include "game/ui/windows/UnbuiltParts.h"

#include "engine/files/Resources.h"
#include "engine/templates/TemplateLoader.h"

namespace Quillfen::Liftora {

namespace {
// Being listed is not enough: once Classes::Find knows the full name, the part stays even though
// its short name is still in the list.
bool IsUnbuiltAmong(const Json& names, const Json& component) {
    const std::string& name = component["is"].Text();
    const auto isNamed = [&](const Json& each) { return each.Text() == ShortName(name); };
    return !Classes::Find(name) && std::ranges::any_of(names.Elements(), isNamed);
}

void LeaveOutUnbuilt(TemplateTree& object, const Json& unbuilt) {
    if (Json* const components = object.members.Find("components")) {
        Json::Items& all = components->Elements();
        if (std::ranges::any_of(all, [&](const Json& each) { return IsUnbuiltAmong(unbuilt["objects"], each); })) {
            // The object itself stays, because references count the children.
            object.members = Json::Map({{"active", false}});
            // The reference to the components pointed into the members just replaced, so nothing
            // may touch it between here and the return.
            object.children.clear();
            return;
        }
        // Here only the component goes; the object keeps its other components and its children,
        // which are searched next.
        std::erase_if(all, [&](const Json& each) { return IsUnbuiltAmong(unbuilt["components"], each); });
    }
    for (TemplateTree& child : object.children) LeaveOutUnbuilt(child, unbuilt);
}
}

void AddBuiltPartsSource(TemplateLoader& templates) {
    templates.AddSource("BuiltParts", [](TemplateTree& object) {
        // Without the list the template passes through unchanged.
        if (const Shared<Json> unbuilt = Resources::Load<Json>("interface/unbuilt")) LeaveOutUnbuilt(object, *unbuilt);
    });
}

}
