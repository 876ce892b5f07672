/*  Slides one widget out of sight by its own size, switches it off there, and brings it back.
    Nothing shipped uses it yet.  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class UIAnimator : public Component {
public:
    enum class UIAnimationType {
        HideAutoDetect, /* to the edge of the screen at which it stands */
        HideLeft,
        HideRight,
        HideTop,
        HideBottom,
        HideAlpha, /* it stays where it is */
    };
    enum class State { Visible, Showing, Hidden, Hiding };

    Setting<UIAnimationType> type{this, "type"};
    Setting<float> hideTime{this, "hideTime", 0.5f};
    Setting<float> showTime{this, "showTime", 0.5f};
    Setting<bool> activateParent{this, "activateParent"};

    void Show(bool show);

private:
    void OnStart() override { Prepare(); }
    void Prepare();
    UIAnimationType DetectType() const;
    Vector3 WayOut() const;
    void SlideIn();
    void OnSlidIn();
    void SlideOut();
    void SetShown(bool shown);
    void SetInteractable(bool interactable);

    std::optional<Vector3> initPos_; /* where it is shown */
    State state_ = State::Visible;
};

}
