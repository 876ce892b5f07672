/*
 * Runs the window of the lucky wheel: the disc that turns, the view model behind the buttons and
 * texts, and the taps on the background. A spin goes from the view model to the disc, which draws
 * a place, turns to it and dispatches WheelOfFortuneSpinFinished; the view model hears that, pays
 * the prize and shows the win. New prizes reach the disc only after the win has been dismissed,
 * and that also makes the wheel ready again. Timers and properties are refreshed on every late
 * update.
 */
#include "game/features/wheeloffortune/WOFWindow.h"

#include "engine/time/Clock.h"
#include "engine/time/Waits.h"
#include "game/core/audio/Sound.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/util/RandomChoice.h"
#include "game/features/wheeloffortune/LogicWheelOfFortune.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IVisualRewarder.h"

namespace Quillfen::Liftora {

// ------------------------------------------------------------------------------------------------------------ the disc

void SpinWheel::Spin() { StartRoutine(TurnTo(wheelOfFortune->Spin())); }

// The target is an absolute angle, not a distance from the start. With twelve places, five full
// turns and item 3 it is -1800 - 90 = -1890 degrees, which leaves the disc at -90.
Routine SpinWheel::TurnTo(int itemNumber) {
    const float start = angle_ = GetTransform().LocalAngles().z;
    const float target = -360.0f * fullTurns() - AnglePerItem() * itemNumber;
    const Ease curve = RandomElement(animationCurves()).ease;
    for (float elapsed = 0; elapsed < spinTime(); elapsed += Clock::Current().FrameTime()) {
        SetAngle(std::lerp(start, target, Eased(curve, elapsed / spinTime())));
        co_await NextFrame();
    }
    // The loop ends before the curve is evaluated at its end, so the exact angle is set here. With
    // a spin time of zero this is the whole turn.
    SetAngle(target);
    spinFinished->Dispatch(itemNumber);
}

void SpinWheel::SetAngle(float degrees) {
    // Sectors change half-way between two prizes. At 30 degrees each, going from -14 to -16
    // changes the rounded sector from 0 to -1 and ticks once; a frame that crosses several sectors
    // still ticks once.
    const auto sectorAt = [this](float angle) { return std::lround(angle / AnglePerItem()); };
    if (sectorAt(degrees) != sectorAt(angle_)) {
        flick_ = flickAngle();
        Sound::Play("wheelTick");
    }
    angle_ = degrees;
    GetTransform().SetLocalAngles({0, 0, degrees});
}

void SpinWheel::OnUpdate() {
    // The fall is clamped to exactly zero and the pointer is set in that same frame, so a pointer
    // at rest needs no more work.
    if (flick_ == 0) return;
    flick_ = std::max(0.0f, flick_ - flickSpeed() * Clock::Current().FrameTime());
    pointer()->transform.SetLocalAngles({0, 0, flick_});
}

// ------------------------------------------------------------------------------------------------------ the view model

void WOFItemViewModel::Describe(RecordType& record) {
    record.Field("Sprite", &WOFItemViewModel::sprite);
    record.Field("count", &WOFItemViewModel::count);
}

void WOFWindowViewModel::OnWake() {
    spinFinished->AddListener(this, &WOFWindowViewModel::OnSpinFinished);
    if (logic->Items().empty()) logic->RandomizeItems(); // a lesson has opened the window
    logic->UpdateTimers();
    SetUpPrizes();
}

void WOFWindowViewModel::OnLateUpdate() {
    logic->UpdateTimers();
    RefreshView();
}

void WOFWindowViewModel::SetUpPrizes() {
    std::vector<WOFItemViewModel> prizes;
    // The reward is dereferenced unchecked, so every item must carry one, even an item that only
    // fills a gap.
    for (const WheelItem& item : logic->Items())
        prizes.push_back({visualRewarder->PrepareVisualOptionsFor(*item.reward).icon, item.reward->Amount()});
    items.Set(std::move(prizes));
    readyForSpin_ = true;
    RefreshView();
}

void WOFWindowViewModel::RefreshView() {
    const bool canSpin = logic->CanSpin();
    // Has to be set before the mode, because ChooseMode reads hasAds_.
    hasAds_.Set(logic->IsRewardedVideoAvailable());
    mode.Set(ChooseMode());
    spinAvailable_.Set(readyForSpin_ && canSpin);
    // Spins are counted since the last video, and the nth video of a period earns n: after the
    // third video and one spin, 3 - 1 = 2 are left. A waiting free spin shows 0 here.
    spinsLeft_.Set(canSpin && !logic->HasFreeSpins() ? logic->ViewsMade() - logic->SpinsMade() : 0);
    txtTimerActive_.Set(!canSpin);
    txtNoAdsOn_.Set(!canSpin && !logic->Timer() && !hasAds_());
    if (const std::optional<TimerFloat>& wait = logic->FreeTimer())
        txtTimer_.Set(Loc::Get("wheelSpnsRst") + " " + PrintHelper::GetTimeString(wait->SecondsToFinish()));
}

// The order matters: a free spin goes first, then a spin already paid for, a rest or a lack of
// videos all give Timer. Only what remains offers a video, or a skip to a player who has one.
WOFWindowViewModel::Mode WOFWindowViewModel::ChooseMode() const {
    if (logic->HasFreeSpins()) return Mode::ReadyToFreeSpin;
    if (logic->CanSpin() || !logic->IsTimerFinished() || !hasAds_()) return Mode::Timer;
    return playerProfile->HaveSkipIts() ? Mode::SkipIt : Mode::WatchAd;
}

void WOFWindowViewModel::WatchAd() {
    if (!logic->CanSpin()) logic->ShowRewardedVideo(); // else it is the second half of a double tap on the ticket
}

void WOFWindowViewModel::Spin() {
    // The exchange comes second, so a refused spin leaves the wheel ready. After an accepted one a
    // second tap finds false, until SetUpPrizes sets it again.
    if (!logic->CanSpin() || !std::exchange(readyForSpin_, false)) return;
    isPerformingFreeSpin_ = logic->HasFreeSpins();
    isSpinning.Set(true);
    wheel()->Spin();
}

/*  The disc keeps its old prizes for now, so that the player sees under the pointer what he has won.  */
void WOFWindowViewModel::OnSpinFinished(int idx) {
    // Must come before the new draw of items, since idx is a place in the list that the spin was
    // drawn from.
    logic->GiveRewardForSpin(idx, /*incrementSpins=*/!isPerformingFreeSpin_);
    logic->RandomizeItems();
    isSpinning.Set(false);
    // Nothing was drawn, so there is no win to show, and the wheel is made ready at once.
    if (idx < 0) return SetUpPrizes();
    // Reads the window's own list, which still holds the old prizes; the logic already has the new
    // ones.
    prizeModel.Set(items[idx]);
    showPrizeAnimation.Set(true);
    GetObject().Get<UIBaseView>()->NoteChange(); // an impatient hand takes no win away unseen
    Sound::Play("prize");
}

void WOFWindowViewModel::OnPrizeReceived() {
    // Without this a call during a turn would make the wheel ready again and let a second spin
    // start.
    if (!showPrizeAnimation()) return;
    SetUpPrizes();
    showPrizeAnimation.Set(false);
}

void WOFWindow::OnBackgroundClick() {
    if (viewModel->showPrizeAnimation())
        viewModel->OnPrizeReceived();
    else if (viewModel->CanClose())
        Window::OnBackgroundClick();
}

}
