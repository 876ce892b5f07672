/*  Something to press. What the finger does counts only while the button can be used; a press by code always does.

        button.press.Add(this, &ShopWindow::OnBuy);
        button.Press();  */
#pragma once

#include "engine/interface/widgets/Control.h"
#include "engine/motion/Tween.h"

namespace engine {

class Button : public Control {
public:
    WidgetSetting<bool> button{this, "button", &Button::LookChanged, true}; /* false while it cannot be pressed */
    NamedEvent<> press{this, "press"};
    NamedEvent<> down{this, "down"};
    NamedEvent<> up{this, "up"}; /* after every "down" */
    NamedEvent<> hold{this, "hold"};

    void Press() { press(); }

    // The finger. It goes up also when it leaves the button; a tap comes after that.
    void FingerDown();
    void FingerUp();
    void Tap();
    bool IsHeld() const { return isHeld_; }

    bool CanBeUsed() const override { return button() && Control::CanBeUsed(); }

protected:
    void OnDisabled() override { FingerUp(); }

private:
    static constexpr float holdTime = 0.5f;
    Tween holding_;
    bool isHeld_ = false;
};

}
