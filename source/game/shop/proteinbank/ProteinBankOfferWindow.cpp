/*
 * Shows the bank on its page and passes the player's clicks to the offer. ShowBank copies the
 * offer's state into the bound properties, at the start, about twice a second and at the moment of
 * breaking. Its order matters: the slider uses the reward's icon, and the last chance uses what
 * CheckClaimButton has found. The page learns of a claim from the offer's state, not from its own
 * click, and then plays BreakPiggy once. A purchase also hands it the payout, whose starting point
 * is set when the piggy bursts.
 */
#include "game/shop/proteinbank/ProteinBankOfferWindow.h"

#include "engine/objects/World.h"
#include "engine/time/Clock.h"
#include "engine/time/Waits.h"
#include "game/core/audio/Sound.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/player/economy/view/AmountFormatters.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/iap/IapSignals.h"
#include "game/shop/iap/InAppItem.h"
#include "game/shop/iap/PurchasePayout.h"
#include "game/shop/proteinbank/ProteinBankHud.h"
#include "game/shop/proteinbank/ProteinBankOffer.h"
#include "game/ui/views/ScreenBox.h"

namespace Quillfen::Liftora {

void SliderMilestone::Describe(RecordType& record) {
    record.Field("Share", &SliderMilestone::share);
    record.Field("MilestoneText", &SliderMilestone::milestoneText);
    record.Field("AmountNeeded", &SliderMilestone::amountNeeded);
    record.Field("Icon", &SliderMilestone::icon);
    record.Field("IsReached", &SliderMilestone::isReached);
}

std::string ProteinBankOfferWindowViewModel::ViewId() const { return std::string(ProteinBankOffer::ViewId); }
TimeSpan ProteinBankOfferWindowViewModel::TimeLeft() const { return offer->TimeLeft(); }

// The page that opens is a copy of this object placed under the parent; this one serves as the
// pattern.
SceneObject& ProteinBankOfferWindowViewModel::OpenWindow(SceneObject& parent) const {
    return World::Copy(GetObject(), &parent);
}

/*  It is a page in the window of offers.  */
void ProteinBankOfferWindowViewModel::CloseWindow() { GetObject().Parent()->GetAbove<Window>()->Hide(); }

void ProteinBankOfferWindowViewModel::OnWake() {
    inAppTransactionSuccessful->AddListener(this, &ProteinBankOfferWindowViewModel::OnInAppTransactionSuccessful);
}

void ProteinBankOfferWindowViewModel::OnStart() {
    // This may start a new offer, so the state is read after it. A bank that is already finished
    // when the page opens is shown as broken, without the shaking.
    offer->OnPageShown();
    isBreaking_ = offer->State() == ProteinBankOfferState::Finished;
    showCurrentReward_.Set(!isBreaking_);
    ShowBank();
}

/*  Guests go on exercising behind the window, and videos come and go.  */
void ProteinBankOfferWindowViewModel::OnUpdate() {
    // The exchange is reached only in the finished state. The first such frame finds false and
    // gives true; later frames find true, so the routine starts once.
    const bool breaksNow = offer->State() == ProteinBankOfferState::Finished && !std::exchange(isBreaking_, true);
    if (breaksNow) StartRoutine(BreakPiggy());
    // Breaking does not wait for the next check, as the claim buttons have to go at once.
    if (breaksNow || Clock::Current().GameTime() >= nextCheck_) ShowBank();
}

void ProteinBankOfferWindowViewModel::ShowBank() {
    constexpr double checkSeconds = 0.5;
    nextCheck_ = Clock::Current().GameTime() + checkSeconds;
    const ProteinBankOfferTemplate& running = offer->Template();
    if (!running.IsValid()) return; // a new level has just taken the bank away

    // Chosen while there is none yet, so later refreshes keep the same icon.
    if (actionIcon_().empty()) actionIcon_.Set(GetActionIconFor(actionIcons(), running.actionIconId));
    description_.Set(Loc::Get(running.descriptionTextId));
    const Currency reward = offer->GetCurrentMilestoneReward();
    rewardAmount_.Set(reward.amount);
    rewardIcon_.Set(reward.GetIcon());
    rewardIconInsidePiggy_.Set(rewardInPiggyIcons()[static_cast<int>(running.basicOfferRewardType)]);
    isLocked_.Set(offer->CurrentCurrencyAmount() < running.rewardMilestones[0]);
    ConfigureSlider();
    CheckClaimButton();
    isLastChance_.Set(offer->State() == ProteinBankOfferState::LastChance && canClaim_());
}

void ProteinBankOfferWindowViewModel::ConfigureSlider() {
    const ProteinBankOfferTemplate& running = offer->Template();
    // Held as a float so that the divisions below keep their fraction: 50 of 200 points is 0.25,
    // where whole numbers would give 0. A valid template makes it greater than 0.
    const float full = offer->GetSliderMaxValue();
    // Points past the last milestone are cut off: 350 with a last milestone of 300 show as 300,
    // and the bar stands at 1.
    points_.Set(std::min(offer->CurrentCurrencyAmount(), offer->GetSliderMaxValue()));
    nextMilestone_.Set(offer->GetNextMilestone());
    progress_.Set(points_() / full);

    std::vector<SliderMilestone> marks;
    for (size_t index = 0; index < running.rewardMilestones.size(); ++index) {
        const int needed = running.rewardMilestones[index];
        const int multiplier = running.completeMilestonesRewardMultipliers[index];
        // A milestone of 100 in a bar of 400 sits at 0.25. A multiplier of 1 gets no text, since
        // it changes nothing.
        marks.push_back({needed / full, multiplier == 1 ? "" : AmountFormatters::Times(multiplier), needed,
                         rewardIcon_(), points_() >= needed});
    }
    milestones_.Set(std::move(marks));
}

void ProteinBankOfferWindowViewModel::CheckClaimButton() {
    const bool isByVideo = offer->Template().claimButtonCondition == ClaimButtonConditions::Ad;
    const bool lacksVideo = offer->IsWaitingForVideo();
    enableClaimAdButton_.Set(isByVideo && !isBreaking_);
    enableClaimInAppButton_.Set(!isByVideo && !isBreaking_);
    // Set before the two icons, which read it. Without a video the claim is barred even at a
    // reached milestone, and the text below says why.
    canClaim_.Set(offer->IsMilestoneReachedAndNotCollected() && !lacksVideo);
    skipItsIconActive_.Set(canClaim_() && playerProfile->HaveSkipIts());
    videoAdIconActive_.Set(canClaim_() && !skipItsIconActive_());
    claimText_.Set(isByVideo ? Loc::Get(lacksVideo ? "idNoAds" : "idCollect") : PriceText());
}

// If the store does not sell the product, the page stays up with an error text in place of the
// price.
std::string ProteinBankOfferWindowViewModel::PriceText() const {
    if (const InAppItem* const item = offer->GetInAppItem()) return item->LocalizedPriceString();
    Debug::LogError("ProteinBankOfferInAppItem is null! Possible reason: inapp item is not in the shop!");
    return "Error";
}

void ProteinBankOfferWindowViewModel::OnClaimButtonClick() {
    if (offer->Template().claimButtonCondition == ClaimButtonConditions::Ad)
        offer->ClaimByVideo(ScreenBoxOf(*piggyImage()).Middle());
    else
        offer->ClaimByPurchase();
}

/*  The conditions shrink away as they have grown.  */
void ProteinBankOfferWindowViewModel::OnInfoButtonClick() {
    constexpr float slidingSeconds = 0.3f;
    // The first click opens the panel and the next one shrinks it. Clicks during the shrinking do
    // nothing, and the flag falls only at its end, so the panel stays visible until then and the
    // close button stays off.
    if (!showConditions_()) return showConditions_.Set(true);
    if (Tweens::Moves(&*conditionsPanel())) return;
    ScaleTo(*conditionsPanel(), 0, slidingSeconds).With(Ease::InOutQuad).Then(this, [this] {
        showConditions_.Set(false);
    });
}

void ProteinBankOfferWindowViewModel::OnInAppTransactionSuccessful(const Handle<InAppItem>& item) {
    // Once the piggy is breaking, a payout is no longer taken, as BreakPiggy may already have
    // passed the point where it is used.
    if (!isBreaking_ && item->Type() == ShopItemType::ProteinBankOffer) payout_ = item->CurrentPayout();
}

Routine ProteinBankOfferWindowViewModel::BreakPiggy() {
    // Shaking and waiting last equally long, so the sound and the change of picture come as the
    // shaking ends.
    ShakePosition(*piggyImage(), {shakeStrength(), shakeStrength(), 0}, brokenPiggySoundDelay());
    co_await GameSeconds(brokenPiggySoundDelay());
    Sound::BreakPiggy();
    showCurrentReward_.Set(false);
    // There is no payout after a claim by video; that one was given its starting point at the
    // click.
    if (payout_) payout_->startsFrom = ScreenBoxOf(*piggyImage()).Middle();
    payout_ = nullptr;
}

void ProteinBankOfferWindowView::OnDestroyed() {
    // Sent on destruction, so the closing is reported whether the player closed the page or it
    // went with its parent.
    if (windowClosed) windowClosed->Dispatch(GetWindowType());
}

}
