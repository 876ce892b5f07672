/*
 * Translates between types and names of the form "BaseName.TypeName". A resolver holds the names
 * of one family, and the binder searches its families in order of registration. The binder keeps
 * copies, so a resolver has to be filled before it is registered: types added to it later do not
 * reach the binder. Types are told apart by the address of their ObjectType.
 */
#include "game/core/saves/format/ModularSerializationBinder.h"

#include "engine/records/SavedTypes.h"

namespace Quillfen::Liftora {

// Type and name must both be new, which keeps the table usable in both directions. Both checks
// come before the change, so a throw leaves the table as it was.
void SaveDataTypesResolver::Register(std::string name, const ObjectType& type) {
    if (const std::string* const known = FindName(type))
        throw std::invalid_argument(
            Format("Type '{0}' already registered by name '{1}'.", DottedName(*type.kind), *known));
    if (const auto* const known = types_.Find(name))
        throw std::invalid_argument(
            Format("Name '{0}' already registered with type '{1}'.", name, DottedName(*(*known)->kind)));
    // Only the address is kept, so the ObjectType has to outlive the resolver and its copies.
    types_.Set(std::move(name), &type);
}

const ObjectType& SaveDataTypesResolver::GetTypeOf(std::string_view typeName) const {
    const auto* const type = types_.Find(std::string(typeName));
    if (!type) throw JsonError(Format("{0} has no type \"{1}\"", baseName_, typeName));
    return **type;
}

const std::string& SaveDataTypesResolver::GetNameOf(const ObjectType& type) const {
    const std::string* const name = FindName(type);
    if (!name) throw JsonError(Format("{0} has no name for {1}", baseName_, DottedName(*type.kind)));
    return *name;
}

std::vector<const ObjectType*> SaveDataTypesResolver::AllSupportedTypes() const {
    std::vector<const ObjectType*> all;
    for (const auto& [name, type] : types_) all.push_back(type);
    return all;
}

// The map is keyed by name, so finding a name by type walks through all entries. The pointer leads
// into the map and not to a copy.
const std::string* SaveDataTypesResolver::FindName(const ObjectType& wanted) const {
    for (const auto& [name, type] : types_)
        if (type == &wanted) return &name;
    return nullptr;
}

void ModularSerializationBinder::Register(const SaveDataTypesResolver& resolver) {
    const auto hasFamily = [this](const ObjectType* type) { return FindFamily(*type) != nullptr; };
    if (std::ranges::count(families_, resolver.BaseName(), &SaveDataTypesResolver::BaseName) > 0 ||
        std::ranges::any_of(resolver.AllSupportedTypes(), hasFamily))
        throw std::invalid_argument(Format("{0}, or one of its types, is registered already", resolver.BaseName()));
    // This copies the base part alone, which loses nothing because ModularSaveDataResolver adds no
    // fields.
    families_.push_back(resolver);
}

std::string ModularSerializationBinder::BindToName(const ObjectType& type) const {
    // Families come first: a type that is also in SavedTypes gets its family name.
    if (const SaveDataTypesResolver* const family = FindFamily(type))
        return Format("{0}.{1}", family->BaseName(), family->GetNameOf(type));
    const SavedTypes::SavedType* const saved = SavedTypes::Of(*type.kind);
    if (!saved) throw JsonError(DottedName(*type.kind) + " has no name in the table of saved types");
    return saved->name;
}

const ObjectType& ModularSerializationBinder::BindToType(std::string_view written) const {
    if (written.find(',') != std::string_view::npos)
        throw JsonError("Assembly names in types are not supported by this deserializer. Please, use new Modular Save "
                        "Data Factories to serialize/deserialize types or write a converter to convert old 'Type, "
                        "Assembly' to new 'BaseName.TypeName' format.");
    const size_t dot = written.find('.');
    const auto family = std::ranges::find(families_, written.substr(0, dot), &SaveDataTypesResolver::BaseName);
    // Without a dot, the substr above takes the whole text, and a bare base name would match a
    // family. That is why the dot is tested as well.
    if (dot == std::string_view::npos || family == families_.end())
        throw JsonError(Format("\"{0}\" is of no family of saved types", written));
    const std::string_view rest = written.substr(dot + 1);
    // The type name ends at a second dot: "StorageItem.Trophy.Old" is looked up as "Trophy".
    return family->GetTypeOf(rest.substr(0, rest.find('.')));
}

const SaveDataTypesResolver* ModularSerializationBinder::FindFamily(const ObjectType& type) const {
    for (const SaveDataTypesResolver& family : families_)
        if (std::ranges::count(family.AllSupportedTypes(), &type) > 0) return &family;
    return nullptr;
}

}
