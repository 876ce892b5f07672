/*  What a list makes its cells from: one template for all entries, or one for each class of entries. Files write a
    name, an object with "use", or a map from the short names of classes to either.  */
#pragma once

#include "engine/objects/Setting.h"

namespace engine {

struct CellTemplates {
    Handle<SceneObject> forAll;
    Map<std::string, Handle<SceneObject>> byClass;

    /*  None for an entry of a class that has no template.  */
    SceneObject* For(std::string_view dottedName) const {
        if (forAll) return forAll.Get();
        const auto* const found = byClass.Find(std::string(ShortName(dottedName)));
        return found ? found->Get() : nullptr;
    }
};

template <> struct Converter<CellTemplates> {
    static void Read(const Json& from, CellTemplates& into, Reading& reading) {
        into = {};
        if (from.IsMap() && !from.Has("use"))
            reading.Read(from, into.byClass);
        else
            reading.Read(from, into.forAll);
    }
    static Json Write(const CellTemplates&, Writing&) { return nullptr; }
};

}
