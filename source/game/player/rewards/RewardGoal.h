/*  Where flying rewards land: a part of the HUD that bounces as each icon arrives. A hidden goal takes the
    rewards whose own goal is not on the screen or lies under a window; it slides in for them, and out
    again a little after the last.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/time/Routine.h"
#include "game/player/rewards/Reward.h"

namespace Quillfen::Liftora {

class RewardGoal : public Component {
public:
    Setting<RewardType> type{this, "type"};
    Setting<std::vector<CurrencyType>> currencyTypes{this, "currencyTypes"}; /* those that it takes, of money */
    Setting<float> scale{this, "scale", 1.25f};                              /* at the height of its bounce */
    Setting<float> time{this, "time", 0.25f};
    Setting<std::string> sound{this, "sound"};

    virtual bool IsHidden() const { return false; }
    bool CanAccept(const Reward& reward) const;
    /*  A flight begins. It ends at the goal's position, which is in pixels.  */
    virtual void OnAnimationStart();
    const Vector2& GoalPosition() const { return goalPosition_; }
    virtual void Punch();

private:
    Vector2 goalPosition_{0};
};

class HiddenRewardGoal : public RewardGoal {
public:
    Setting<Handle<SceneObject>> parentObject{this, "parentObject"}; /* what slides; inactive at first */
    Setting<float> showTime{this, "showTime", 0.1f};
    Setting<float> leftOffset{this, "leftOffset", 150};
    Setting<float> showTimeAfterPunchSeconds{this, "showTimeAfterPunchSeconds", 0.7f};
    Setting<float> minimumShowTime{this, "minimumShowTime", 2};

    bool IsHidden() const override { return true; }
    void OnAnimationStart() override;
    void Punch() override;

private:
    Routine ShowForAWhile();

    double hideTime_ = 0; /* game time */
};

}
