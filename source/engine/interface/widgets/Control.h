/*  What the widgets share that a player can use. What fingers do to a control counts only while it can be used; a press
    by code always does.

        button.press.Add(this, &ShopWindow::OnBuy);
        button.Press();  */
#pragma once

#include "engine/interface/binding/NamedEvent.h"
#include "engine/interface/widgets/Widget.h"
#include "engine/motion/Tween.h"
#include "engine/pointer/PointerHandlers.h"

namespace engine {

class Control : public Widget, public IPointerDown, public IPointerUp, public IPointerExit, public IPointerClick {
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
    /*  How far it is pressed down: 0 to 1, a little beyond when it springs back.  */
    float Depth() const { return depth_; }
    /*  The mouse rests on it.  */
    bool IsPointedAt() const { return isPointedAt_; }
    void SetPointedAt(bool isPointedAt);

    /*  Whether the player can use it: it is enabled, and no group around it refuses touches.  */
    virtual bool CanBeUsed() const;
    bool CatchesTouch() const override { return true; }

protected:
    /*  What a press does by itself, before listeners hear of it.  */
    virtual void OnPress() {}
    /*  A finger has tapped it while it cannot be used.  */
    virtual void OnRefusedTap() {}
    void OnDisabled() override;
    /*  Springs up as if it had been pressed.  */
    void Recoil();
    /*  The point of its own rectangle under a pixel.  */
    Vector2 PointUnder(const Vector2& pixel) const;

private:
    void OnPointerDown(PointerData&) override { FingerDown(); }
    void OnPointerUp(PointerData&) override { FingerUp(); }
    void OnPointerExit(PointerData&) override { FingerUp(); }
    void OnPointerClick(PointerData&) override { Tap(); }

    void Sink(float depth, std::string_view motion);

    static constexpr float holdTime = 0.5f;
    Tween holding_, sinking_;
    float depth_ = 0;
    bool isHeld_ = false;
    bool isPointedAt_ = false;
};

}
