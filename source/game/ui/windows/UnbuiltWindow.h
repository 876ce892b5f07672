/*  Stands in for the window of a feature that is not built yet: it says "coming soon", under whatever kind it is
    given.  */
#pragma once

#include "game/ui/views/UIBaseView.h"

namespace Quillfen::Liftora {

class UnbuiltWindow : public UIBaseView {
public:
    WindowType standsFor;

    WindowType GetWindowType() const override { return standsFor; }
};

}
