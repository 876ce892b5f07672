/*
 * Works out which rewards of the two lines can be claimed, pays them, and tells the rest of the
 * game. The rows are split into lines at the start, while the save holds only the claimed ids and
 * the premium flag; a reward's state is derived from these and the player's level on each request.
 * Level-ups, claims and a change of premium all end in SetupRewardsCollectionState, which sends
 * the signals and updates the list of offers.
 */
#include "game/shop/growthfund/GrowthFund.h"

#include "engine/files/Resources.h"
#include "game/core/config/DataTables.h"
#include "game/core/state/Game.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/player/rewards/IRewarder.h"
#include "game/shop/offers/IShufflableOffer.h"
#include "game/shop/offers/OfferSignals.h"

namespace Quillfen::Liftora {

// The rows arrive sorted by level, and appending them in turn keeps both lines sorted, which the
// window's search by level relies on.
void GrowthFund::PrepareDataBase() {
    for (GrowthFundData& data : GrowthFundDataBase::GetBattlePassFromDataBase())
        (data.reward.isPremium ? premiumData_ : regularData_).push_back(std::move(data));
}

bool GrowthFund::Deserialize(GrowthFundSaveModel save) {
    save_ = std::move(save);
    return true;
}

void GrowthFund::OnGameStarted(const GameStartedData&) {
    if (!game->IsInMainMode()) return;
    levelUp->AddListener(this, [this](int) { SetupRewardsCollectionState(); });
    // A loaded save may already have rewards waiting, so the first pass doesn't wait for a
    // level-up.
    SetupRewardsCollectionState();
}

// ------------------------------------------------------------------------------------------------------------- rewards

RewardState GrowthFund::StateOf(const GrowthFundData& data) const {
    const auto isClaim = [&](const GrowthFundUnitSaveData& unit) { return unit.isCollected && unit.id == data.id; };
    // The claim is looked up first, so a collected reward stays Collected whatever the level or
    // premium flag says. For an unclaimed premium reward of level 10, a player of level 9 gets
    // Locked, one of level 10 gets LockedPremium, and after the purchase Unlocked.
    if (std::ranges::any_of(save_.growthFundUnitSaveData, isClaim)) return RewardState::Collected;
    if (playerProfile->Level() < data.level) return RewardState::Locked;
    return data.reward.isPremium && !PremiumIsBought() ? RewardState::LockedPremium : RewardState::Unlocked;
}

size_t GrowthFund::CountRewards(RewardState state) const {
    const auto isIn = [&](const GrowthFundData& data) { return StateOf(data) == state; };
    return std::ranges::count_if(regularData_, isIn) + std::ranges::count_if(premiumData_, isIn);
}

bool GrowthFund::AllRewardsReceived() const {
    // With no rewards in either line this is 0 == 0, so an empty track counts as fully received
    // and isn't offered.
    return CountRewards(RewardState::Collected) == regularData_.size() + premiumData_.size();
}

void GrowthFund::Claim(const GrowthFundData& data) {
    if (StateOf(data) != RewardState::Unlocked || !game->IsInMainMode()) return;
    // Recorded before the payment, so from here on StateOf answers Collected and another Claim of
    // the same id stops at the check above.
    save_.growthFundUnitSaveData.push_back({data.id, /*isCollected=*/true});
    rewarder->GiveReward(RewardOptions{.reward = MakeShared<CurrencyReward>(data.reward.Money()),
                                       .explosion = OptionalPosition::Empty()});
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    rewardGained->Dispatch(data);
    SetupRewardsCollectionState();
}

void GrowthFund::SetupRewardsCollectionState() {
    // The order matters to listeners: the badge is told first, then the views that read the states
    // anew, and the end of the fund comes after both.
    thereAreRewardsForCollection->Dispatch(CountRewards(RewardState::Unlocked) > 0);
    onCollectedRewardsSetup->Dispatch();
    if (AllRewardsReceived()) allRewardsCollected->Dispatch();
    PrepareShufflable();
}

/*  The list of offers outlives the gym, and may still hold the fund of another save.  */
void GrowthFund::PrepareShufflable() {
    // With a start level of 5, the offer is withdrawn at level 4 and put forward at 5. This runs
    // on each pass, so the same offer can be injected repeatedly.
    if (AllRewardsReceived() || playerProfile->Level() < DataTables::Instance().balanceData.startLevels.growthFund)
        removeShufflable->Dispatch(std::string(ViewId));
    else
        injectShufflable->Dispatch(Found(Resources::Load<SceneObject>("GrowthFundWindow"))->Get<IShufflableOffer>());
}

// ------------------------------------------------------------------------------------------------------------- premium

void GrowthFund::SetPremiumIsBought(bool isBought) {
    save_.growthFundSaveData.premiumIsBought = isBought;
    // No reward stores that premium opened it, so this pass is what makes the change of
    // LockedPremium to Unlocked, or back after a rollback, known.
    SetupRewardsCollectionState();
}

int GrowthFund::GetTotalBucksProfit() const {
    int total = 0;
    for (const GrowthFundData& data : premiumData_) {
        const Currency money = data.reward.Money();
        // Each reward is cut to a whole number before it is added: two worth 10.6 each make 20,
        // not 21.
        total += static_cast<int>(static_cast<float>(money.amount) * money.BucksExchangeRate());
    }
    return total;
}

int GrowthFund::GetMultipliedProfit() const {
    const GrowthFundPremiumConfig& config = DataTables::Instance().growthFundPremiumConfig;
    const Decimal price = config.priceInUsd * config.usdToRavuroraRate;
    // A price of zero gives 0 instead of a division by it. A line worth 5000, at a price of 5 and
    // a rate of 100, gives 5000 / 500 = 10.
    return price == Decimal() ? 0 : static_cast<int>((Decimal(GetTotalBucksProfit()) / price).Rounded().Whole());
}

}
