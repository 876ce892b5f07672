/*  Stands in for the window of a feature that is not built yet: it says "coming soon", under whatever kind it is
    given.  */
#pragma once

#include "game/ui/windows/Window.h"

namespace Quillfen::Liftora {

class UnbuiltWindow : public Window {
public:
    /*  Whether that kind of template window has a class of its own.  */
    static bool IsBuilt(WindowType kind) {
        const auto isOfKind = [kind](const ClassType* type) {
            return static_cast<const Window*>(type->Sample())->GetWindowType() == kind;
        };
        return std::ranges::any_of(Classes::Deriving<Window>(), isOfKind);
    }

    WindowType standsFor;

    WindowType GetWindowType() const override { return standsFor; }
    bool IsUniqueWindow() const override { return true; }
    void ShowWithOptions(const AnyOptions&) override { Show(true); }
};

}
