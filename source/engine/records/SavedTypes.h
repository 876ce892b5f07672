/*  The names under which classes stand in documents as "$type": one closed table for the whole program, filled at the
    start. A name that is not in it creates nothing.

        SavedTypes::Add<TimeTrigger>("Quillfen.Liftora.Common.Triggers.TimeTrigger");
        SavedTypes::Add<Coins>("Quillfen.Liftora.Currencies.Coins", "Liftora.Currencies");
        SavedTypes::AddLegacy("TimeTrigger, ", "Quillfen.Liftora.Common.Triggers.TimeTrigger, Liftora");  */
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
    /*  A name that older builds wrote for what is called `current` now. It is read and never written.  */
    static void AddLegacy(std::string_view legacy, std::string_view current);
    /*  Returns the present form of a "$type" text, for converters that read it themselves.  */
    static std::string CurrentName(std::string_view written);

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
};

}
