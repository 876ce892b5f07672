/*  Which form of a window this player gets while several are tried out.  */
#pragma once

#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

class WindowType;

class IAbTester {
public:
    virtual ~IAbTester() = default;

    virtual bool IsWindowTesting(WindowType id) const = 0;
    /*  Returns the form's name in small letters. Asking for a window that is not tried out is an error in the log, and
        gives "default".  */
    virtual std::string GetWindowKey(WindowType id) const = 0;
};

}
