#include "engine/records/SavedTypes.h"

#include "engine/values/Format.h"
#include "engine/values/Texts.h"

#include <stdexcept>
#include <typeindex>
#include <unordered_map>

namespace engine {

namespace {
struct SavedTypeTable {
    std::unordered_map<std::string, const ObjectType*> legacy, current;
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
    const auto known = TheSavedTypes().current.emplace(written, &type);
    if (*known.first->second->kind != *type.kind) throw std::logic_error("two classes are saved as " + written);
    TheSavedTypes().classes.try_emplace(*type.kind, SavedType{written, &type});
}

void SavedTypes::AddLegacy(const ObjectType& type, std::string_view name, std::string_view module) {
    const std::string written = Written(name, module);
    if (!TheSavedTypes().legacy.emplace(written, &type).second)
        throw std::logic_error("two legacy types are " + written);
}

const ObjectType* SavedTypes::Find(std::string_view written) {
    const size_t comma = written.find(',');
    if (comma == std::string_view::npos) return nullptr;
    const std::string name = Written(Trimmed(written.substr(0, comma)), Trimmed(written.substr(comma + 1)));
    for (const auto* const names : {&TheSavedTypes().legacy, &TheSavedTypes().current})
        if (const auto found = names->find(name); found != names->end()) return found->second;
    return nullptr;
}

const SavedTypes::SavedType* SavedTypes::Of(const std::type_info& kind) {
    const auto found = TheSavedTypes().classes.find(kind);
    return found == TheSavedTypes().classes.end() ? nullptr : &found->second;
}

}
