#include "game/player/rewards/RewardGoal.h"

#include "engine/interface/Fades.h"
#include "engine/interface/Rectangle.h"
#include "engine/time/Clock.h"
#include "engine/time/Waits.h"
#include "game/core/audio/Sound.h"

namespace Quillfen::Liftora {

bool RewardGoal::CanAccept(const Reward& reward) const {
    const auto* const money = dynamic_cast<const CurrencyReward*>(&reward);
    return reward.Type() == type() && (!money || std::ranges::count(currencyTypes(), money->currency.type) > 0);
}

void RewardGoal::OnAnimationStart() {
    Rectangle& rectangle = *GetObject().GetRectangle();
    rectangle.LayOutNow();
    goalPosition_ = Vector2(rectangle.ToScreen(rectangle.Bounds().Middle(), nullptr));
}

void RewardGoal::Punch() {
    if (Tweens::Moves(&GetObject())) return;
    PunchScale(GetObject(), Vector3(scale() - 1), time(), 1);
    if (!sound().empty()) Sound::Play(sound());
}

void HiddenRewardGoal::OnAnimationStart() {
    constexpr double longestStay = 3;
    const double now = Clock::Current().GameTime();
    if (parentObject()->IsActive()) {
        hideTime_ = std::min(now + longestStay, hideTime_ + minimumShowTime());
        return;
    }
    hideTime_ = now + minimumShowTime();
    parentObject()->SetActive(true);
    RewardGoal::OnAnimationStart();
    if (Acts()) StartRoutine(ShowForAWhile());
}

void HiddenRewardGoal::Punch() {
    RewardGoal::Punch();
    hideTime_ = std::max(hideTime_, Clock::Current().GameTime() + showTimeAfterPunchSeconds());
}

Routine HiddenRewardGoal::ShowForAWhile() {
    const Handle<SceneObject> panel = parentObject();
    const Vector3 shown = panel->transform.LocalPosition(), hidden = shown - Vector3(leftOffset(), 0, 0);
    const auto isWanted = [this] { return Clock::Current().GameTime() <= hideTime_; };
    panel->transform.SetLocalPosition(hidden);
    while (isWanted()) { // again, if a flight has begun while it slid out
        MoveLocalTo(*panel, shown, showTime());
        FadeIn(*panel, showTime());
        while (isWanted()) co_await NextFrame();
        FadeTo(*panel, 0, showTime());
        for (const Tween slide = MoveLocalTo(*panel, hidden, showTime()); slide.IsRunning();) co_await NextFrame();
    }
    panel->transform.SetLocalPosition(shown);
    panel->SetActive(false);
}

}
