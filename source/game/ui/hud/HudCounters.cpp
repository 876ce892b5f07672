/*
 * Feeds the player's numbers to the HUD from the wallet, the profile and the room capacity.
 * Signals bring the changes, and the currency counter and the bars move there with a tween that is
 * stopped before a new value is set, or the old one would go on writing over it. The bars share
 * Redraw and UpdateSlider, and their classes supply only the total and where it stands within a
 * level.
 */
#include "game/ui/hud/HudCounters.h"

#include "game/core/config/DataTables.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/gym/rooms/RoomCapacity.h"
#include "game/gym/rooms/RoomSignals.h"
#include "game/player/economy/IWallet.h"
#include "game/player/economy/WalletSignals.h"
#include "game/player/profile/ExpLevel.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/player/rewards/IRewarder.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/widgets/AnimatedCounter.h"

namespace Quillfen::Liftora {

// --------------------------------------------------------------------------------------------------------------- money

int StartLevelOf(CurrencyType currency) {
    return currency == CurrencyType::SkipIts ? DataTables::Instance().balanceData.startLevels.skipIts : 0;
}

void HudCurrencyCounter::OnWake() {
    counter_ = GetObject().GetBelow<Text>(Among::All);
    accountValueChanged->AddListener(this, &HudCurrencyCounter::OnAccountChanged);
}

void HudCurrencyCounter::OnStart() {
    // A change may have started a count before the first frame; that count is left to finish.
    if (counting_.HasEnded()) ShowValue(wallet->GetAmountOf(currency()));
}

bool HudCurrencyCounter::CanBeEnabled() {
    const Account* const account = wallet->GetAccount(currency());
    // Money already spent counts as discovery too: an amount of 0 with 50 spent keeps the counter
    // in view.
    return !showOnlyWhenDiscovered() || (account && (account->amount > 0 || account->spent > 0));
}

void HudCurrencyCounter::OnAccountChanged(const AccountChangedArgs& args) {
    if (args.type != currency()) return;
    if (!GetObject().IsActive()) TryShow(true);
    counting_.Stop();
    if (args.isInitialization || !game->HasStarted()) return ShowValue(args.value);

    // Only a real gain is worth watching; what is spent is gone at once.
    const float seconds = args.value - value_ < 4 ? 0.2f : 1.1f;
    // From 100 to 140, a share of 0.5 shows 120. The sum is done in double, because a float cannot
    // hold every whole number above 16777216.
    const auto step = [this, from = static_cast<double>(value_), to = args.value](float share) {
        ShowValue(static_cast<int>(std::lround(from + (to - from) * share)));
    };
    counting_ = Follow<float>(this, 0, 1, seconds, step).With(Ease::OutQuint);
}

void HudCurrencyCounter::ShowValue(int value) {
    value_ = value;
    counter_->text.Set(Words::Number(value));
}

void FitPointsHudCounter::OnWake() { fitPointsUpdated->AddListener(this, &FitPointsHudCounter::ShowValue); }

void FitPointsHudCounter::OnElementShown(bool shown) {
    if (shown) ShowValue(playerProfile->GetFitPointsCount());
}

void FitPointsHudCounter::ShowValue(int value) { GetObject().Get<AnimatedCounter>()->SetValue(value); }

// ---------------------------------------------------------------------------------------------------------------- bars

void HudSlider::Redraw() {
    const int total = Total();
    const std::optional<int> before = std::exchange(oldValue_, total);
    // An unchanged total with the bar still moving goes on from here: the fill is stopped and the
    // bar jumps to its end.
    if (before == total && !filling_.HasEnded()) return;
    filling_.Stop();
    if (before.value_or(0) <= 0 || before == total) return UpdateSlider(static_cast<float>(total));
    // Starts from what is shown, not from the last total. If a fill from 100 to 200 is cut off at
    // 150 by a new total of 260, the bar goes on from 150.
    filling_ = Follow<float>(this, shownValue_, static_cast<float>(total), 1, [this](float now) { UpdateSlider(now); });
}

void HudSlider::UpdateSlider(float value) {
    shownValue_ = value;
    const Progress progress = ProgressAt(static_cast<int>(value));
    level()->text.Set(Words::Number(progress.level));
    if (progress.isMaximum || progress.span <= 0) {
        representation()->text.Set(Words::Key("idMax"));
        return slider()->SetValue(1);
    }
    representation()->SetText(PrintHelper::OutOf(progress.earned, progress.span));
    // Texts use the whole part of the value, and the bar adds the fraction to move smoothly. At
    // 130.5, with 30 earned of a span of 100, it stands at 0.305. A span of 0 has already left
    // above, so nothing is divided by it.
    slider()->SetValue((value - std::floor(value) + static_cast<float>(progress.earned)) /
                       static_cast<float>(progress.span));
}

void ExperienceHudElement::OnWake() {
    levelLoaded->AddListener(this, [this](int) { Redraw(); });
    experienceChanged->AddListener(this, [this](int, int) { Redraw(); });
}

void ExperienceHudElement::OnElementShown(bool shown) {
    if (shown && playerProfile->Level() > 0) Redraw();
}

int ExperienceHudElement::Total() const { return playerProfile->Experience(); }

HudSlider::Progress ExperienceHudElement::ProgressAt(int total) const {
    const ExperienceLevels& levels = playerProfile->ExpLevels();
    // The level is capped one below MaxLevel: if that is 50, a table level of 50 shows as 49.
    const int reached = std::min(levels.GetLevelByTable(total), levels.MaxLevel() - 1);
    return {reached, total - levels.GetPrevExpThreshold(reached), levels.GetExpThreshold(reached),
            total >= levels.MaxExp()};
}

int StyleHudSlider::UnlockLvl() const { return DataTables::Instance().balanceData.startLevels.decor; }

void StyleHudSlider::OnWake() {
    gameStarted->AddOnce(this, [this](bool) {
        knownTotal_ = Total();
        Redraw();
    });
    styleUpdated->AddListener(this, &StyleHudSlider::OnStyleUpdated);
}

void StyleHudSlider::OnStyleUpdated() {
    if (!knownTotal_) return;
    // knownTotal_ moves on before the reward arrives, so no gain is paid out twice. From 50 to 58
    // gives a reward of 8, and a further step to 60 gives only 2. Redraw reads the present total,
    // so the first reward to arrive already moves the bar to 60.
    const int total = Total(), gain = total - std::exchange(*knownTotal_, total);
    if (gain < 0) Redraw();
    if (gain <= 0) return;
    const Shared<StyleReward> reward = MakeShared<StyleReward>(gain);
    // Listens before the reward is handed over, so that one given at once is not missed.
    reward->onRewardGiven.Add(this, &StyleHudSlider::Redraw);
    rewarder->GiveReward(reward);
}

int StyleHudSlider::Total() const { return roomCapacity->GetTotalStylePoints(RoomType::Club); }

HudSlider::Progress StyleHudSlider::ProgressAt(int total) const {
    return {RoomCapacity::GetStyleLevel(total), roomCapacity->GetNormalStylePoints(RoomType::Club, total),
            roomCapacity->GetNormalStylePointsMax(RoomType::Club, total),
            roomCapacity->IsMaxStyleLevel(RoomType::Club, total)};
}

}
