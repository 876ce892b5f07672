/*  What the widgets share that a player can use. Whoever knows of fingers tells a control what they do; that counts only
    while it can be used. A press by code always does.

        button.press.Add(this, &ShopWindow::OnBuy);
        button.Press();  */
#pragma once

#include "engine/interface/binding/NamedEvent.h"
#include "engine/interface/widgets/Widget.h"
#include "engine/motion/Tween.h"

namespace engine {

class Control : public Widget {
public:
    NamedEvent<> press{this, "press"};
    NamedEvent<> down{this, "down"};
    NamedEvent<> up{this, "up"}; /* after every "down" */
    NamedEvent<> hold{this, "hold"};

    void Press();

    // The finger. It goes up also when it leaves the control; a tap comes after that.
    void FingerDown();
    void FingerUp();
    void Tap();
    bool IsHeld() const { return isHeld_; }

    /*  By the player: it is enabled, and no group around it refuses touches.  */
    virtual bool CanBeUsed() const;
    bool CatchesTouch() const override { return true; }

protected:
    /*  What a press does by itself, before listeners hear of it.  */
    virtual void OnPress() {}
    void OnDisabled() override { FingerUp(); }

private:
    static constexpr float holdTime = 0.5f;
    Tween holding_;
    bool isHeld_ = false;
};

}
