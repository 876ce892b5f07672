/*  The names under which classes stand in documents as "$type": one closed table for the whole program, filled at the
    start. A name that is not in it creates nothing.

        SavedTypes::Add<TimeTrigger>("Quillfen.Liftora.Common.Triggers.TimeTrigger");
        SavedTypes::Add<Coins>("Quillfen.Liftora.Currencies.Coins", "Liftora.Currencies");
        SavedTypes::AddLegacy<TimeTrigger>("TimeTrigger", "");          // older saves: read, never written  */
#pragma once

#include "engine/records/Pointers.h"

#include <string>
#include <string_view>

namespace engine {

class SavedTypes {
public:
    template <class T> static void Add(std::string_view name, std::string_view module = "Liftora") {
        Add(objectType<T>, name, module);
    }
    template <class T> static void AddLegacy(std::string_view name, std::string_view module) {
        AddLegacy(objectType<T>, name, module);
    }

    /*  Finds a type by its "$type" text, "name, module". Null if it is neither a current nor a legacy name.  */
    static const ObjectType* Find(std::string_view written);
    struct SavedType {
        std::string name; /* as it is written */
        const ObjectType* type;
    };
    /*  Returns null for a class that was never added.  */
    static const SavedType* Of(const std::type_info& kind);

private:
    static void Add(const ObjectType& type, std::string_view name, std::string_view module);
    static void AddLegacy(const ObjectType& type, std::string_view name, std::string_view module);
};

}
