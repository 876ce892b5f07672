/*
 * Shows one running wait with its bar and buttons, and carries out the skip when a button is
 * pressed. SetData stores the wait and starts the countdown of TimerIcon, which calls
 * PerformUpdate in each frame while time is left, so bar and buttons are worked out afresh from
 * the wait. A press runs Skip, which waits for the wait's own TrySkipAsync. Running out of time
 * and a finished or failed skip both end in onOver_, unless the icon has been given another wait
 * meanwhile.
 */
#include "game/player/skip/SkipIcon.h"

#include "engine/interface/widgets/Gauge.h"
#include "engine/interface/widgets/Text.h"
#include "engine/values/Rounding.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/player/economy/IWallet.h"
#include "game/player/economy/WalletSignals.h"
#include "game/player/skip/SkipEvents.h"

namespace Quillfen::Liftora {

namespace {
/*  A wait's own rules without their videos, so that the player pays the price that the button shows.  */
class BucksOnlySkipSettings : public ISkipSettings {
public:
    explicit BucksOnlySkipSettings(SharedSkipSettings own)
        : own_(std::move(own)) {
        forBucksOnly = true;
    }
    float FreeSkipThreshold() const override { return own_->FreeSkipThreshold(); }
    float SkipRatio() const override { return own_->SkipRatio(); }
    std::optional<ItemPrice> CalculateCostForTime(float time) const override {
        return own_->CalculateCostForTime(time);
    }

private:
    // Shared, so the wait's own rules stay alive for as long as a running skip holds this wrapper.
    SharedSkipSettings own_;
};

bool OffersBucksBesideVideo(const ISkippable& wait) {
    const std::string tag = wait.SkipContextTag();
    return DataTables::Instance().balanceData.skipForBucksAndAdSettings.useShowBoth &&
           (tag == "Exercise" || tag == "Assembly" || tag == "Repair");
}

// Gives the filled part of the bar, from 0 to 1: with 15 of 60 seconds left it is 1 - 15 / 60 =
// 0.75. An endless wait shows a full bar. A total of zero or less gives 0 before it could be
// divided by, and so does more time left than the total.
float ProgressOf(const ITimedProcess& process) {
    constexpr float endless = std::numeric_limits<float>::max();
    const float total = process.TotalTime(), left = process.TimeLeft();
    if (total == endless || left == endless) return 1;
    return total <= 0 || left > total ? 0 : 1 - left / total;
}
}

void SkipIcon::OnWake() {
    Part("SkipBtn").Get<Button>()->press.Add(this, [this] { Skip(/*forBucksOnly=*/false).Detach(); });
    Part("SkipBtnIfKeepBothBucks").Get<Button>()->press.Add(this, [this] { Skip(/*forBucksOnly=*/true).Detach(); });
}

void SkipIcon::SetData(ISkippable& skippable, Delegate<void()> onOver,
                       std::function<bool()> onEnableButtonCheckCallback) {
    if (skippable_ && IsEnabled()) guard_.ButtonsChanged(); // it was showing another one
    // Counted even when the same wait is given again, since Skip could not tell that from the
    // pointer alone.
    ++showings_;
    skippable_ = &skippable;
    onOver_ = std::move(onOver);
    onEnableButtonCheckCallback_ = std::move(onEnableButtonCheckCallback);
    // This comes last: it updates at once, which already reads skippable_ for the buttons and, if
    // no time is left, calls onOver_ from within SetData.
    TimerIcon::SetData(skippable, {this, &SkipIcon::OnTimeout});
}

// TimerIcon has cleaned itself up before this runs, so onOver_ may give the icon its next wait.
// The guard is told first, and Skip ignores presses while it rests.
void SkipIcon::OnTimeout() {
    guard_.ButtonsChanged();
    if (onOver_) onOver_();
}

void SkipIcon::PerformUpdate(const ITimedProcess& process) {
    Part("Duration").Get<Gauge>()->SetValue(ProgressOf(process));
    ShowButtons();
}

void SkipIcon::ShowButtons() const {
    const bool isSkipping = skip_ && !skip_->IsDone();
    // A running skip counts as disabled, which hides both buttons and keeps a second skip from
    // being started.
    const SkipMode mode = isSkipping ? SkipMode::Disabled : skippable_->GetSkipMode();
    const bool showsBoth = mode == SkipMode::Advertisement && OffersBucksBesideVideo(*skippable_);
    Part("SkipBtn").SetActive(mode != SkipMode::Disabled);
    Part("SkipBtnIfKeepBothBucks").SetActive(showsBoth);
    if (mode == SkipMode::Disabled) return;

    // No price becomes an empty one, whose amount is 0, so the button then reads as free in the
    // mode CostOrFree.
    const int cost = skippable_->SkipCost().value_or(ItemPrice()).AmountOf(CurrencyType::RavUrora);
    const bool isPaid = mode == SkipMode::CostOrFree && cost > 0;
    std::string caption = Loc::Get(isPaid || mode == SkipMode::Advertisement ? "idSkip" : "idFree");
    // A ratio below 1 means that a video shortens the wait by only a part, so 0.5 adds " 50%" to
    // the caption.
    if (const float ratio = skippable_->SkipSettings()->SkipRatio(); ratio < 1)
        caption += Format(" {0}%", Truncate(ratio * 100));
    const bool isFree = !isPaid && mode != SkipMode::Advertisement;
    // Just one of the two captions has text; ShowText hides the label that gets an empty one.
    ShowText("SkipTxt", isFree ? "" : caption);
    ShowText("FreeTxt", isFree ? caption : "");
    ShowText("SkipCostTxt", isPaid ? PrintHelper::FormatCurrencyAmount(cost) : "");
    Part("RavUroraIcon").SetActive(isPaid);
    Part("AdvertisementOrSkipItIcon").SetActive(mode == SkipMode::Advertisement);
    Part("SkipBtn").Get<Button>()->button.Set(!onEnableButtonCheckCallback_ || onEnableButtonCheckCallback_());
    if (showsBoth) ShowText("SkipCostTxtBucks", PrintHelper::FormatCurrencyAmount(cost));
}

Task<> SkipIcon::Skip(bool forBucksOnly) {
    // A copy, because skippable_ may point to another wait by the time the skip returns.
    const Handle wait = skippable_;
    if (!wait || !IsEnabled() || guard_.IsResting() || (skip_ && !skip_->IsDone())) co_return;
    const SharedSkipSettings settings =
        forBucksOnly ? std::make_shared<BucksOnlySkipSettings>(wait->SkipSettings()) : nullptr;
    const unsigned showing = showings_;
    // The task is kept in skip_ so that ShowButtons and the check above can see that it is still
    // running.
    const SkipResult result = co_await skip_.emplace(wait->TrySkipAsync(settings));
    // During a video the panel may have gone on to another wait.
    if (result == SkipResult::TimeReduced || skippable_ != wait) co_return;
    // A failure also goes on to onOver_ below, even if the same wait has been shown again
    // meanwhile. A success stops here in that case, so that the new showing is not closed.
    if (result == SkipResult::Failed)
        SkipFailedEvent::Send();
    else if (showings_ != showing)
        co_return; // what it belongs to waits on, as a tree does for its next fruit
    if (onOver_) onOver_();
}

void SkipItsCounter::OnWake() {
    accountValueChanged->AddListener(this, [this](const AccountChangedArgs&) { Refresh(); });
}

// Shows the ticket or the video, never both: one ticket is enough for the ticket's face, none
// brings the video's.
void SkipItsCounter::Refresh() {
    const int tickets = wallet->GetAmountOf(CurrencyType::SkipIts);
    amount()->GetOrAdd<Text>().SetText(std::to_string(tickets));
    skipIts()->SetActive(tickets > 0);
    adVideo()->SetActive(tickets <= 0);
}

}
