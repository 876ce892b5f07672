/*  A second scheme of "$type" names, for modules that bring a family of saved classes: "BaseName.TypeName", without a
    module part. The game's own saves use SavedTypes, which also names every class that no family has.

        ModularSaveDataResolver<StorageItem> items("StorageItem");
        items.Register<Trophy>("Trophy");
        binder.Register(items);
        binder.BindToName(objectType<Trophy>)        // "StorageItem.Trophy"  */
#pragma once

#include "engine/records/Pointers.h"
#include "engine/values/Collections.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

/*  The names of one family. A type or name that is missing, or registered twice, throws.  */
class SaveDataTypesResolver {
public:
    explicit SaveDataTypesResolver(std::string baseName)
        : baseName_(std::move(baseName)) {}

    const std::string& BaseName() const { return baseName_; }
    const ObjectType& GetTypeOf(std::string_view typeName) const;
    const std::string& GetNameOf(const ObjectType& type) const;
    std::vector<const ObjectType*> AllSupportedTypes() const;

protected:
    void Register(std::string name, const ObjectType& type);

private:
    const std::string* FindName(const ObjectType& type) const;

    std::string baseName_;
    Map<std::string, const ObjectType*> types_;
};

/*  The names of one family of saved types. Nothing shipped uses it yet.  */
template <class Base> class ModularSaveDataResolver : public SaveDataTypesResolver {
public:
    using SaveDataTypesResolver::SaveDataTypesResolver;
    template <std::derived_from<Base> T> void Register(std::string name) {
        SaveDataTypesResolver::Register(std::move(name), objectType<T>);
    }
};

class ModularSerializationBinder {
public:
    /*  Throws if the base name or one of the types belongs to a family already.  */
    void Register(const SaveDataTypesResolver& resolver);
    /*  Both throw for what they do not know. BindToType takes the names of families only.  */
    std::string BindToName(const ObjectType& type) const;         /* Nothing shipped uses it yet. */
    const ObjectType& BindToType(std::string_view written) const; /* Nothing shipped uses it yet. */

private:
    const SaveDataTypesResolver* FindFamily(const ObjectType& type) const;

    std::vector<SaveDataTypesResolver> families_;
};

}
