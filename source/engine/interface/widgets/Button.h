/*  Something to press.  */
#pragma once

#include "engine/interface/widgets/Control.h"

namespace engine {

class Button : public Control {
public:
    WidgetSetting<bool> button{this, "button", &Button::LookChanged, true}; /* false while it cannot be pressed */

    bool CanBeUsed() const override { return button() && Control::CanBeUsed(); }
};

}
