#include "engine/objects/Setting.h"

namespace engine {

namespace {
ObjectFinder* currentFinder = nullptr;
}

ObjectFinder::ObjectFinder(Find find)
    : find_(std::move(find))
    , outer_(std::exchange(currentFinder, this)) {}
ObjectFinder::~ObjectFinder() { currentFinder = outer_; }

SceneObject* ObjectFinder::Object(const Json& from) {
    if (from.IsNull()) return nullptr;
    if (!from.Text().starts_with('@'))
        throw JsonError("an object is written as \"@\" and its path, not " + from.Write());
    SceneObject* const found = currentFinder ? currentFinder->find_(std::string_view(from.Text()).substr(1)) : nullptr;
    if (!found) throw JsonError("no object \"" + from.Text().substr(1) + "\"");
    return found;
}

SettingMember* FindSetting(const Object& object, std::string_view name) {
    SettingMember* found = nullptr;
    object.EachMember<SettingMember>([&](SettingMember& setting) {
        if (!found && setting.Name() == name) found = &setting;
    });
    return found;
}

void CopySettings(const Object& from, const Object& to, const Copies& copies) {
    std::vector<const SettingMember*> settings;
    from.EachMember<SettingMember>([&](const SettingMember& setting) { settings.push_back(&setting); });
    size_t at = 0;
    to.EachMember<SettingMember>([&](SettingMember& setting) { setting.CopyFrom(*settings[at++], copies); });
}

}
