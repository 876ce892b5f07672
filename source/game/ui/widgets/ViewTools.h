/*  Small behaviours that templates put on parts of a window, and mostly drive by bindings.  */
#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Operation.h"
#include "game/ui/widgets/BoundSetting.h"

namespace Quillfen::Liftora {

/*  Lets the scroll area on its object run slowly to its end, after a pause: for the credits.  */
class AutoScroller : public Component {
public:
    /*  One that has run to its end does not start again until it has been switched off.  */
    void SetScroll(bool scroll);

private:
    void OnUpdate() override;

    BoundSetting<bool> scroll_{this, "Scroll", &AutoScroller::SetScroll};
    std::optional<float> waitedSeconds_; /* none while it is off */
    bool hasArrived_ = false;
};

/*  Holds the scroll area on its object at its beginning, while its rows are being put in.  */
class ScrollListLocker : public Component {
public:
    Setting<float> delay{this, "delay", 0.6f};
    Setting<bool> isHorizontal{this, "isHorizontal"};

    bool IsLocked() const { return isLocked_; }
    /*  Locks at once, and lets go after the delay.  */
    void SetLocked(bool locked);

private:
    void OnUpdate() override;

    BoundSetting<bool> locked_{this, "Locked", &ScrollListLocker::SetLocked};
    Tween unlocking_;
    bool isLocked_ = false;
};

/*  An endless pulse. Nothing shipped uses it yet.  */
class Bump : public Component {
public:
    Setting<float> scaleValue{this, "scaleValue", 1.1f};
    Setting<float> scaleTime{this, "scaleTime", 0.7f};
    Setting<bool> manualSwitch{this, "manualSwitch"}; /* it does not begin by itself when its object is shown */

    void SetPulsing(bool pulsing);

private:
    void OnEnabled() override;
    void OnDisabled() override { SetPulsing(false); }

    BoundSetting<bool> enabled_{this, "Enabled", &Bump::SetPulsing};
    Tween pulse_;
};

/*  Grows from nothing when it starts, and may go on pulsing. Nothing shipped uses it yet.  */
class BumpOnStart : public Component {
public:
    Setting<Vector2> randomDelay{this, "randomDelay", Vector2(0)}; /* least and most seconds */
    Setting<float> time{this, "time", 0.3f};
    Setting<bool> continueScaling{this, "continueScaling"};
    Setting<float> scaleValue{this, "scaleValue", 1.1f};
    Setting<float> scaleTime{this, "scaleTime", 0.7f};

private:
    void OnStart() override;
};

/*  Jolts its object whenever it is switched on. Nothing shipped uses it yet.  */
class PunchOnEnable : public Component {
public:
    Setting<float> size{this, "size", 0.2f};
    Setting<float> duration{this, "duration", 0.3f};

private:
    void OnEnabled() override;
};

/*  Fades its object out and in. Nothing shipped uses it yet.  */
class CanvasGroupHider : public Component {
public:
    Setting<float> duration{this, "duration", 0.2f};
    Setting<bool> inverted{this, "inverted"};     /* true shows it, false hides it */
    Setting<bool> deactivate{this, "deactivate"}; /* it is switched off while it is hidden */

    bool IsHidden() const { return isHidden_.value_or(!inverted()); }
    void SetHidden(bool value);

private:
    BoundSetting<bool> hidden_{this, "IsHidden", &CanvasGroupHider::SetHidden};
    std::optional<bool> isHidden_;
};

/*  Keeps its object where a binding says. Nothing shipped uses it yet.  */
class PositionFollower : public Component {
public:
    void SetPosition(const Vector3& position) { GetTransform().SetPosition(position); }

private:
    BoundSetting<Vector3> position_{this, "Position", &PositionFollower::SetPosition};
};

/*  Keeps one of its objects active. Nothing shipped uses it yet.  */
class TabSwitcher : public Component {
public:
    Setting<std::vector<Handle<SceneObject>>> objects{this, "objects"};
    Setting<bool> invert{this, "invert"}; /* they count from the last */

    void Show(int index);

private:
    Operation show_{this, "Show", &TabSwitcher::Show};
};

}
