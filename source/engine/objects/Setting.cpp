/*
 * Finds an object's setting by name and copies settings between two objects by walking their
 * members.
 */
#include "engine/objects/Setting.h"

namespace engine {

SettingMember* FindSetting(const Object& object, std::string_view name) {
    SettingMember* found = nullptr;
    object.EachMember<SettingMember>([&](SettingMember& setting) {
        if (!found && setting.Name() == name) found = &setting;
    });
    return found;
}

void CopySettings(const Object& from, const Object& to, const Copies& copies) {
    const Member* original = from.FirstMember();
    // Pairs members purely by position, so both objects must have the same members in the same
    // order.
    for (Member* copy = to.FirstMember(); copy && original; copy = copy->Next(), original = original->Next())
        if (copy->GetKind() == SettingMember::kind)
            static_cast<SettingMember*>(copy)->CopyFrom(*static_cast<const SettingMember*>(original), copies);
}

}
