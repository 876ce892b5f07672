/*
 * Shows the wheel in the gym: the model with its lamps, the icon overhead, the click that opens
 * the window, and the sign. Signals, advertisement callbacks and a check on each update all lead
 * to UpdateOverheadUI, which decides whether a spin can be had and sets icon and lamps by it. The
 * opener draws new prizes before it asks for the window, and a click on the sign is handed to the
 * opener.
 */
#include "game/features/wheeloffortune/WheelOfFortuneView3d.h"

#include "engine/drawing/ModelInstance.h"
#include "engine/objects/World.h"
#include "engine/time/Clock.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/features/wheeloffortune/LogicWheelOfFortune.h"
#include "game/features/wheeloffortune/WOFWindow.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/services/ads/Advertisements.h"

namespace Quillfen::Liftora {

void WheelOfFortuneView3d::OnStart() {
    model_ = GetObject().Get<ModelInstance>();
    model_->moment.motion = "spin";
    ShowLamps();
    // Outside the main mode there is no icon and no listener, and UpdateOverheadUI would return at
    // once.
    if (!game->IsInMainMode()) return;

    icon_.Instantiate(iconHolder(), this, /*isPersistent=*/true);
    const Vector3 place = GetObject().Child("OverheadPos")->transform.Position();
    icon_.icon->SetWorldPositionProvider(Make<FixedWorldPositionProvider>(place));
    gameStarted->AddListener(this, &WheelOfFortuneView3d::OnGameStarted);
}

void WheelOfFortuneView3d::OnGameStarted(bool) {
    // Takes any arguments, so one handler fits signals and callbacks of different signatures.
    const auto update = [this](auto&&...) { UpdateOverheadUI(); };
    prizeReceived->AddListener(this, update);
    changeFreeSpin->AddListener(this, update);
    levelUp->AddListener(this, update);
    ads_ = Advertisements::Instance();
    // The signals above work without advertisements, so a missing service only leaves out these
    // four subscriptions.
    if (ads_) {
        ads_->onRewardedVideoWatched.Add(this, update);
        ads_->onRewardedVideoAvailable.Add(this, update);
        ads_->updateAdverticementEnabled_Callback.Add(this, update);
        ads_->SubscribeToRewardedAdCooldownEnd(LogicWheelOfFortune::Placement(),
                                               {this, [this] { UpdateOverheadUI(); }});
    }
    UpdateOverheadUI();
}

void WheelOfFortuneView3d::UpdateOverheadUI() {
    if (!icon_) return;
    // The free timer is asked directly: one that has run out becomes a free spin only in
    // UpdateTimers, which this view does not call. Until then CanSpin may not know of it.
    const bool isFree = wheelOfFortune->IsFreeTimerFinished();
    endedWaits_ = EndedWaits();
    spinAvailable_ = wheelOfFortune->IsAvailable() && (isFree || wheelOfFortune->CanSpinByVideo());
    // The icon is in its ad state only if the next spin would need a video: neither free nor
    // already paid for.
    icon_->SetAdState(!isFree && !wheelOfFortune->CanSpin());
    icon_.SetActive(spinAvailable_);
    ShowLamps();
}

void WheelOfFortuneView3d::OnUpdate() {
    // Waits can end without a signal, so they are compared with those of the last refresh, and the
    // icon is touched only when one has changed.
    if (icon_ && game->HasStarted() && EndedWaits() != endedWaits_) UpdateOverheadUI();
    if (!spinAvailable_) return;
    float& phase = model_->moment.phase;
    // Keeps the phase below 1: 0.98 plus a step of 0.05 gives 0.03, so the turn goes on without a
    // jump.
    phase = std::fmod(phase + Clock::Current().FrameTime() / turnTime(), 1.0f);
    ShowLamps();
}

WheelOfFortuneView3d::Waits WheelOfFortuneView3d::EndedWaits() const {
    return {wheelOfFortune->IsFreeTimerFinished(), wheelOfFortune->IsTimerFinished(),
            ads_ && ads_->AdData() && !ads_->CheckIsRewardedAdVideosOnGlobalCooldown()};
}

TimerFloat WheelOfFortuneView3d::FreeTimer() const { return wheelOfFortune->FreeTimer().value_or(TimerFloat()); }

void WheelOfFortuneView3d::ShowLamps() {
    // The two sets take turns. With 8 blinks per turn, phase 0.3 gives 2.4, cut to 2, and the even
    // lamps are lit; from 0.375 it is 3 and the odd ones take over. Without a spin both are dark.
    const bool isEven = static_cast<int>(model_->moment.phase * blinksPerTurn()) % 2 == 0;
    model_->Hide("even_lamps", !spinAvailable_ || !isEven);
    model_->Hide("odd_lamps", !spinAvailable_ || isEven);
}

// ---------------------------------------------------------------------------------------------------------- the opener

void WheelOfFortuneOpener::PrepareClickHandler() {
    FeatureOpener::PrepareClickHandler();
    // The icon may be absent, as it is outside the main mode; otherwise a click on it counts as
    // one on the wheel.
    if (RewardedOverheadIcon* const icon = GetObject().Get<WheelOfFortuneView3d>()->OverheadIcon())
        icon->SetOnClick(this, [this] { TryClick(); });
}

// The checks run from the broadest down: another tutorial swallows the click, and a locked wheel
// only tells the level that it needs.
void WheelOfFortuneOpener::OnClick() {
    if (logicTutorial->IsOtherTutorialRunning<IWheelOfFortuneTutorial>()) return;
    if (!wheelOfFortune->IsAvailable()) {
        const std::string text = Loc::Get("WOFWilUnlockAtMsg") + Format(" {0}", LogicWheelOfFortune::LevelOfUnlock());
        return windowWithOptionsRequest->Dispatch(WindowTypes::WheelOfFortuneLocked(),
                                                  std::make_shared<FeatureLockedWindowOptions>(text));
    }
    if (World::FindFirst<WOFWindowViewModel>()) return; // its disc must go on showing the prizes that are drawn from
    // Must come before the window is asked for, since the window draws prizes itself only when the
    // list is empty and would otherwise show the old ones.
    wheelOfFortune->RandomizeItems();
    windowRequest->Dispatch(WindowTypes::WheelOfFortuneWindowType());
}

// ------------------------------------------------------------------------------------------------------------ the sign

bool WheelOfFortuneZone::IsReady() const { return !logic->IsFreeTimerFinished() && logic->CanSpinByVideo(); }
// True for a spin by video as well as a free one; IsReady leaves the free one out.
bool WheelOfFortuneZone::IsFreeSpinReady() const { return logic->IsFreeTimerFinished() || logic->CanSpinByVideo(); }
float WheelOfFortuneZone::TimeProcess() const { return logic->FreeTimer() ? logic->FreeTimer()->Ratio() : 0; }

std::string WheelOfFortuneZone::TimeText() const {
    return logic->FreeTimer() ? PrintHelper::GetTimeString(logic->FreeTimer()->SecondsToFinish()) : "";
}

CanUseFeatureResult WheelOfFortuneZoneInfoProvider::FeatureAvailable() const {
    using enum CanUseFeatureResult::ResultType;
    return {wheelOfFortune->IsAvailable() ? CanUse : DependencyLocked};
}

void WheelOfFortuneZoneInfoProvider::Refresh() {
    // The face gets a bare pointer to the logic, so the logic must outlive it.
    if (FeatureAvailable().CanUse())
        ShowFace<WheelOfFortuneZone>().logic = &*wheelOfFortune;
    else
        ShowFace<LockedZone>();
}

void WheelOfFortuneZoneInfoProvider::OnSignClicked() {
    // Goes through the opener so that its checks hold here too; without an opener in the world the
    // click does nothing.
    if (const auto opener = World::FindFirst<WheelOfFortuneOpener>()) opener->TryClick();
}

}
