/*  Kinds of windows as data names them, by their class with or without what stands before its last dot:

        Setting<WindowType> windowType{this, "windowType"};             // "windowType": "Settings"

    Only kinds that have a window are known. Another name in a file is an error of that file; an empty one is no
    kind.  */
#pragma once

#include "engine/records/Convert.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

/*  One without a kind for a name that is not known.  */
WindowType WindowTypeNamed(std::string_view name);

}

template <> struct engine::Converter<Quillfen::Liftora::WindowType> {
    static void Read(const Json& from, Quillfen::Liftora::WindowType& into, Reading& reading);
    static Json Write(const Quillfen::Liftora::WindowType& value, Writing&) { return value.Name(); }
};
