/*  Stands in for the window of a feature that is not built yet: it says "coming soon", under whatever kind it is
    given.  */
#pragma once

#include "game/ui/windows/Window.h"

namespace Quillfen::Liftora {

class UnbuiltWindow : public Window {
public:
    WindowType standsFor;

    WindowType GetWindowType() const override { return standsFor; }
    bool IsUniqueWindow() const override { return true; }
    void ShowWithOptions(const AnyOptions&) override { Show(true); }
};

}
