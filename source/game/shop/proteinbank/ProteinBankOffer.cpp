/*
 * Runs the offer from the player's side: it counts actions, watches the deadline, and pays out or
 * ends the offer. Points are added while the offer is InProgress; each gain is saved and then
 * announced to the HUD and analytics. When time is up the state becomes LastChance, where a
 * reached reward can still be claimed but nothing more is earned. A claimed video, or leaving the
 * page in that state, leads to OnCompleteOffer, which sets the cooldown and takes the offer off
 * the screen. State and points live in LogicProteinBankOffer, which the commands change too.
 */
#include "game/shop/proteinbank/ProteinBankOffer.h"

#include "game/core/config/DataTables.h"
#include "game/core/state/Game.h"
#include "game/core/state/IDateTime.h"
#include "game/core/util/ClampedSum.h"
#include "game/gym/persons/IPersonInfo.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/player/rewards/IRewarder.h"
#include "game/services/ads/LogicAdvertisements.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/iap/IapSignals.h"
#include "game/shop/offers/OfferSignals.h"
#include "game/shop/proteinbank/ProteinBankOfferInAppItem.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

namespace {
const PlacementConfig& ClaimPlacement() {
    return DataTables::Instance().rewardedAdsConfig.placementSettings.interactableOfferClaim;
}
}

void ProteinBankOffer::OnGameStarted(const GameStartedData&) {
    if (!game->IsInMainMode()) return; // the list of offers outlives the gym, and must not get a friend's bank
    levelUp->AddListener(this, [this](int) { tryGetNewOffer->Dispatch(); });
    windowClosed->AddListener(this, &ProteinBankOffer::OnWindowClosed);
    // A failed purchase lifts the block that ClaimByPurchase set, so a new level or closing the
    // window can end the offer again.
    inAppTransactionFailed->AddListener(this, [this](const Handle<InAppItem>& item) {
        if (item.Get() == GetInAppItem()) isPurchaseRunning_ = false;
    });
    coroutiner->PerformOnUpdate({this, &ProteinBankOffer::CheckDeadline});
    // Comes last, so that the listeners above are in place before the first sequence runs.
    initializeProteinBankOffer->Dispatch();
}

// ------------------------------------------------------------------------------------------------------- how it stands

bool ProteinBankOffer::IsOnShow() const {
    using enum ProteinBankOfferState;
    return (State() == New || State() == InProgress || State() == LastChance) &&
           DataTables::Instance().proteinBankOfferConfig.offerIsEnabled &&
           playerProfile->Level() >= Template().unlockLevel;
}

// Never negative, and zero in every state but New and InProgress. Zero alone therefore does not
// tell an offer that has run out from one that is not running.
TimeSpan ProteinBankOffer::TimeLeft() const {
    const bool isRunning = State() == ProteinBankOfferState::New || State() == ProteinBankOfferState::InProgress;
    return isRunning ? std::max(logic->data.saveData.offerEndTime - dateTime->UtcNow(), TimeSpan()) : TimeSpan();
}

void ProteinBankOffer::CheckDeadline() {
    // An end that was never set would look like one long past, and would send a new offer straight
    // to LastChance before ConfigureVariables has set its time.
    const bool hasDeadline = logic->data.saveData.offerEndTime != DateTime();
    if (hasDeadline && IsOnShow() && State() != ProteinBankOfferState::LastChance && TimeLeft() == TimeSpan())
        logic->SetState(ProteinBankOfferState::LastChance);
}

int ProteinBankOffer::GetNextMilestone() const {
    // Finds the first milestone above the points, which needs them in ascending order. With 10, 50
    // and 100, having exactly 50 gives 100; from 100 on, the slider's maximum is returned.
    const auto next = std::ranges::upper_bound(Template().rewardMilestones, CurrentCurrencyAmount());
    return next == Template().rewardMilestones.end() ? GetSliderMaxValue() : *next;
}

Currency ProteinBankOffer::GetCurrentMilestoneReward() const {
    return Template().RewardAt(Template().MilestoneIndexAt(CurrentCurrencyAmount()));
}

bool ProteinBankOffer::IsMilestoneReachedAndNotCollected() const {
    // Validity is tested before the first milestone is read. Finished is excluded because the
    // points remain after the reward has been dealt with.
    return State() != ProteinBankOfferState::Finished && Template().IsValid() &&
           CurrentCurrencyAmount() >= Template().rewardMilestones[0];
}

// ------------------------------------------------------------------------------------------------------------ counting

void ProteinBankOffer::OnRewardedVideoWatched() { GiveReward(InteractableOfferActionType::RewardedVideo); }

void ProteinBankOffer::OnExerciseFinished(const IPersonInfo& person) {
    // The signal alone is not enough: the person must really be in the completed state.
    if (person.State() == PersonState::ExerciseComplete) GiveReward(InteractableOfferActionType::FinishedExercise);
}

void ProteinBankOffer::OnUserSpentSomething(std::string_view currency, int amount) {
    if (currency == NameOf(CurrencyType::RavUrora) && amount > 0)
        GiveReward(InteractableOfferActionType::RavUrora, amount);
}

void ProteinBankOffer::GiveReward(InteractableOfferActionType action, int amount) {
    // An offer not yet seen, or in its last chance, gains nothing, and neither does anything done
    // outside the main mode.
    if (State() != ProteinBankOfferState::InProgress || !game->IsInMainMode()) return;
    if (!Template().Counts(action) || !Template().IsValid()) return;
    int& points = logic->data.saveData.currentCurrencyAmount;
    // Spending counts by its size, so spending 30 adds 30. An amount of 0 stands for an action
    // without a size, which adds the template's value instead.
    points = ClampedSum(points, amount != 0 ? amount : Template().offerActionValue);
    logic->Save();
    onEventProgress->Dispatch(Template().offerActionValue, GetNextMilestone());
    // Sent after the points have changed, so the badge appears with the very action that reaches
    // the first milestone.
    rewardIsReadyForCollection->Dispatch(IsMilestoneReachedAndNotCollected());
    TrySendMilestoneReachedToAnalytics();
}

/*  If one action passes several milestones, only the highest is reported.  */
void ProteinBankOffer::TrySendMilestoneReachedToAnalytics() {
    const size_t index = Template().MilestoneIndexAt(CurrentCurrencyAmount());
    const int milestone = Template().rewardMilestones[index];
    std::vector<int>& reported = logic->data.saveData.reachedMilestones;
    // The index may name a milestone that is still ahead, so the points are compared again. The
    // list keeps later gains from reporting the same milestone twice.
    if (CurrentCurrencyAmount() < milestone || std::ranges::count(reported, milestone) > 0) return;
    reported.push_back(milestone);
    // Analytics counts from 1: going from 5 to 60 points with milestones 10, 50 and 100 reports
    // number 2.
    onEventMilestoneReached->Dispatch(static_cast<int>(index) + 1);
}

// ------------------------------------------------------------------------------------------------------------ claiming

void ProteinBankOffer::OnPageShown() {
    // Remembered for OnWindowClosed, because the same window also shows other offers and closing
    // it must not end one the player did not look at.
    wasPageShown_ = true;
    // Checked before the state is read, so an offer whose time ran out unseen goes to LastChance
    // and is not started now.
    CheckDeadline();
    if (State() != ProteinBankOfferState::New) return;
    logic->PlayerSeenOffer();
    disableWarningBadge->Dispatch();
}

void ProteinBankOffer::OnWindowClosed(WindowType type) {
    if (type != WindowTypes::SpecialOffersWt()) return;
    if (GUIRoot::Instance()->GetCurrentType() != WindowTypes::NoWindow()) return; // another window has pushed it aside
    // The exchange stands first so that the mark is cleared in any state. When another window
    // covers this one, the return above leaves the mark set for the real closing.
    if (!std::exchange(wasPageShown_, false) || State() != ProteinBankOfferState::LastChance) return;
    // Leaving the page in LastChance gives the offer up, unless a payment is under way or the
    // reward waits for a video that cannot be shown yet.
    if (game->HasStarted() && !isPurchaseRunning_ && !IsWaitingForVideo()) OnCompleteOffer("Skipped");
}

bool ProteinBankOffer::IsWaitingForVideo() const {
    return Template().claimButtonCondition == ClaimButtonConditions::Ad && IsMilestoneReachedAndNotCollected() &&
           !IsClaimVideoAvailable();
}

bool ProteinBankOffer::IsClaimVideoAvailable() const {
    return logicAdvertisements->IsRewardedVideoAvailable(ClaimPlacement().placementStr, /*noLimits=*/false);
}

void ProteinBankOffer::ClaimByVideo(const Vector2& from) {
    if (!IsMilestoneReachedAndNotCollected() || !IsClaimVideoAvailable()) return;
    // The video ends much later, so the callback holds a handle, which is empty if the offer has
    // gone, and its own copy of the position.
    const auto onEnd = [self = Handle(this), from](bool isWatched) {
        if (isWatched && self) self->PayForVideo(from);
    };
    logicAdvertisements->ShowRewardedVideo(onEnd, ClaimPlacement().placementStr);
}

void ProteinBankOffer::PayForVideo(const Vector2& from) {
    // Asked again after the video, since the offer may have been finished while it played.
    if (!IsMilestoneReachedAndNotCollected()) return;
    const SpendingInfo source{"piggy_bank", logic->TemplateId()};
    rewarder->GiveReward({MakeShared<CurrencyReward>(GetCurrentMilestoneReward(), source),
                          OptionalPosition::AtPosition({from, 0}), OptionalPosition::Empty()});
    OnCompleteOffer("Finished");
}

// Null if the shop has no product with the template's id. ConfigureVariables disables an offer
// claimed by purchase in that case.
InAppItem* ProteinBankOffer::GetInAppItem() const {
    for (ProteinBankOfferInAppItem* const item : shoppingProvider->InAppShop().GetItems<ProteinBankOfferInAppItem>())
        if (item->InAppId() == Template().inAppId) return item;
    return nullptr;
}

void ProteinBankOffer::ClaimByPurchase() {
    InAppItem* const item = GetInAppItem();
    if (!item || !IsMilestoneReachedAndNotCollected()) return;
    // Set before the dispatch, so that a failure reported at once can clear it. Meanwhile neither
    // a new level nor closing the window ends the offer.
    isPurchaseRunning_ = true;
    tryToBuyInAppItemSilently->Dispatch(item);
}

std::map<std::string, Currency> ProteinBankOffer::Products() const {
    std::map<std::string, Currency> products;
    const auto add = [&](const ProteinBankOfferTemplate& each) {
        // Each product is listed with the reward of its last milestone. emplace keeps the first
        // entry, so templates that share a product id do not overwrite each other.
        if (!each.inAppId.empty() && each.IsValid())
            products.emplace(each.inAppId, each.RewardAt(each.rewardMilestones.size() - 1));
    };
    for (const auto& [id, each] : DataTables::Instance().proteinBankOfferConfig.templates) add(each);
    // The running template comes after the config, so it fills in a product that the config no
    // longer has but does not replace one that it has.
    add(Template());
    return products;
}

void ProteinBankOffer::OnCompleteOffer(std::string_view result) {
    // Makes a second call harmless: no second event is sent and the cooldown is left alone.
    if (State() == ProteinBankOfferState::Finished) return;
    isPurchaseRunning_ = false;
    logic->SetState(ProteinBankOfferState::Finished);
    const TimeSpan rest = Template().repeatInterval;
    // An existing cooldown is kept. Otherwise an interval of 3 days ends 3 days from now, and no
    // interval stores DateTime(), which the commands read as never again.
    if (!logic->Cooldowns().Has(logic->TemplateId()))
        logic->Cooldowns().Set(logic->TemplateId(), rest == TimeSpan() ? DateTime() : dateTime->UtcNow() + rest);
    forceDisableOffer->Dispatch();
    onEventFinished->Dispatch(std::string(NameOf(Template().claimButtonCondition)), std::string(result));
    removeShufflable->Dispatch(std::string(ViewId));
}

/*  Its button and its page come back with the next start, which also delivers the purchase again.  */
void ProteinBankOffer::UndoCompletion() {
    // The cooldown must go as well, since OnCompleteOffer does not replace an existing one and the
    // next completion could not set its own.
    logic->SetState(ProteinBankOfferState::InProgress);
    logic->Cooldowns().Remove(logic->TemplateId());
}

}
