/*
 * Keeps the program's table of "$type" names and translates between these texts and types in both
 * directions. Add and AddLegacy fill it; Find brings a text into its current form through
 * CurrentName before looking it up, and Of goes from a class to the name to write.
 */
#include "engine/records/SavedTypes.h"

#include "engine/values/Format.h"
#include "engine/values/Texts.h"

#include <stdexcept>
#include <typeindex>
#include <unordered_map>

namespace engine {

namespace {
struct SavedTypeTable {
    std::unordered_map<std::string, const ObjectType*> current;
    std::unordered_map<std::string, std::string> legacy;
    std::unordered_map<std::type_index, SavedTypes::SavedType> classes;
};
SavedTypeTable& TheSavedTypes() {
    static SavedTypeTable table;
    return table;
}

std::string Written(std::string_view name, std::string_view module) { return Format("{0}, {1}", name, module); }
}

void SavedTypes::Add(const ObjectType& type, std::string_view name, std::string_view module) {
    const std::string written = Written(name, module);
    // An existing entry stays, so adding the same class again under this name is harmless, while
    // another class throws.
    const auto known = TheSavedTypes().current.emplace(written, &type);
    if (*known.first->second->kind != *type.kind) throw std::logic_error("two classes are saved as " + written);
    // The first name added for a class is the one Of returns; later ones can still be read.
    TheSavedTypes().classes.try_emplace(*type.kind, SavedType{written, &type});
}

// The legacy name must be spelled "name, module" with one space after the comma, as CurrentName
// looks it up in that form.
void SavedTypes::AddLegacy(std::string_view legacy, std::string_view current) {
    const auto known = TheSavedTypes().legacy.emplace(legacy, current);
    if (known.first->second != current) throw std::logic_error(Format("two legacy types are {0}", legacy));
}

// Spacing around the first comma is evened out: "A ,B" becomes "A, B". A text without a comma
// comes back unchanged, and a legacy name is replaced only once.
std::string SavedTypes::CurrentName(std::string_view written) {
    const size_t comma = written.find(',');
    if (comma == std::string_view::npos) return std::string(written);
    const std::string name = Written(Trimmed(written.substr(0, comma)), Trimmed(written.substr(comma + 1)));
    const auto legacy = TheSavedTypes().legacy.find(name);
    return legacy == TheSavedTypes().legacy.end() ? name : legacy->second;
}

const ObjectType* SavedTypes::Find(std::string_view written) {
    const auto found = TheSavedTypes().current.find(CurrentName(written));
    return found == TheSavedTypes().current.end() ? nullptr : found->second;
}

const SavedTypes::SavedType* SavedTypes::Of(const std::type_info& kind) {
    const auto found = TheSavedTypes().classes.find(kind);
    return found == TheSavedTypes().classes.end() ? nullptr : &found->second;
}

}
