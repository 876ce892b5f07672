/*
 * Earns, charges and rewards for the player in the main game. A payment runs from SpendMoney,
 * which first asks CanSpend, through SpendResources and SpendCurrency to Withdraw, and one
 * Surcharge passed along gathers the RavUrora that covered a lack. A new level leaves its rewards
 * with the rewarder and their ids in delayRewardIds_, until a plain or a multiplied collection
 * empties that map. Saves are requested by signal or scheduled, not written here, and Serialize
 * supplies what goes into them.
 */
#include "game/player/profile/LogicPlayerProfileGame.h"

#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/time/Clock.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/Transaction.h"
#include "game/core/state/AppSettingsData.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/util/ClampedSum.h"
#include "game/features/dailyquests/IDailyQuestManager.h"
#include "game/gym/exercises/IExerciseAvailability.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/ProfileEvents.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/storage/IStorage.h"
#include "game/services/ads/Advertisements.h"
#include "game/services/social/ISocialManager.h"
#include "game/shop/iap/IapSignals.h"
#include "game/shop/proteinbank/InteractableOfferSignals.h"
#include "platform/analytics/IAnalytics.h"
#include "platform/reports/CrashMetadata.h"

namespace Quillfen::Liftora {

namespace {
/*  Null for the kinds that a video does not multiply.  */
Shared<Reward> MultipliedAfterVideo(const Reward& reward) {
    const auto& factors = DataTables::Instance().rewardedAdsConfig.placementSettings.levelUpReward;
    // The product is formed in double, so a large amount cannot overflow int before HoldWhole
    // turns it back. A factor below 1 counts as 1: 50 with factor 3 gives 150, and 50 with factor
    // 0 stays 50.
    const auto times = [&](int factor) {
        return HoldWhole(static_cast<double>(reward.Amount()) * std::max(factor, 1));
    };
    // A new reward is built instead of changing the waiting one, and it keeps the spending info
    // and the isInApp flag of the original.
    if (const auto* const money = dynamic_cast<const CurrencyReward*>(&reward))
        return MakeShared<CurrencyReward>(Currency{money->currency.type, times(factors.multiplierCurrency)},
                                          money->spendingInfo, money->isInApp);
    if (const auto* const things = dynamic_cast<const CommodityReward*>(&reward))
        return MakeShared<CommodityReward>(things->commodityType, times(factors.multiplierResource), things->info,
                                           things->force);
    return nullptr;
}
}

void LogicPlayerProfileGame::Start() {
    levelUpSignal->AddListener(this, &LogicPlayerProfileGame::OnLevelChanged);
    applicationPaused->AddListener(this, &LogicPlayerProfileGame::OnApplicationPaused);
}

// Takes back exactly the two listeners that Start added, so a listener added there needs its
// counterpart here.
void LogicPlayerProfileGame::CleanUp() {
    LogicPlayerProfileBase::CleanUp();
    levelUpSignal->RemoveListener(this, &LogicPlayerProfileGame::OnLevelChanged);
    applicationPaused->RemoveListener(this, &LogicPlayerProfileGame::OnApplicationPaused);
}

void LogicPlayerProfileGame::OnApplicationPaused(bool pause) {
    // Only going into the pause saves, and at once, because the system may end a paused
    // application without further notice. Coming back does nothing.
    if (pause) saveRequested->Dispatch(SaveType::Immediate);
}

// The device remembers the experience apart from the save, so that a report can show that progress was lost.
void LogicPlayerProfileGame::InitExpLevel() {
    const Preferences& preferences = Preferences::Shared();
    // Strictly lower: equal or higher experience logs nothing. The remembered number is only
    // reported and is not put back into the profile, so the base goes on with what the save held.
    if (const int remembered = preferences.Whole("_player_exp"); profile.data.experience < remembered) {
        Debug::Log("Tutorial history:\r\n{0}", preferences.Text("_tutorial_history"));
        Debug::Log("Loaded exp = {0}, from prefs = {1}", profile.data.experience, remembered);
        Debug::Log("Loaded exp is lower than that is stored in player prefs.");
        CrashMetadata::Set("PrefsExp", std::to_string(remembered));
    }
    LogicPlayerProfileBase::InitExpLevel();
}

void LogicPlayerProfileGame::OnExperienceUpdated(int total, int added) {
    Preferences& preferences = Preferences::Shared(); // they are written with the save that follows
    preferences.Set("_player_exp", total);
    preferences.Set("_exp_writetime", std::to_string(DeviceTime().Utc().Binary()));
    LogicPlayerProfileBase::OnExperienceUpdated(total, added);
}

void LogicPlayerProfileGame::PostLoadNotify() {
    LogicPlayerProfileBase::PostLoadNotify();
    // Follows the base call, so analytics is given the level as it stands once the base has
    // handled the load.
    analytics->SetCurrentLevel(Level());
}

ProfileSaveModel LogicPlayerProfileGame::Serialize() {
    // The ad counters live in Advertisements while the game runs and are copied into the profile
    // just before it is saved. Without that object or its data, the profile keeps the counters it
    // already had.
    if (const Handle<Advertisements> ads = Advertisements::Instance(); ads && ads->AdData())
        profile.adverticementsData = *ads->AdData();
    return LogicPlayerProfileBase::Serialize();
}

// Earning.

void LogicPlayerProfileGame::AddExperience(int exp) {
    expLevel.value().AddExp(exp);
    // Level and experience are read again after AddExp, so a crash report carries the values that
    // this gain led to.
    CrashMetadata::Set("Level", std::to_string(Level()));
    CrashMetadata::Set("Exp", std::to_string(Experience()));
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
}

void LogicPlayerProfileGame::AddFitPoints(int count) {
    int& fitPoints = profile.data.fitPoints;
    fitPoints = ClampedSum(fitPoints, count);
    // A count of 0 sends no signal, yet the save, the update event and the score report below
    // still happen. Listeners get the total, not the gain: 40 points and a count of 5 send 45.
    if (count != 0) fitPointsUpdated->Dispatch(fitPoints);
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    PlayerProfileUpdatedEvent::Send();
    for (const Handle<SocialNetwork>& network : socialManager->GetAll())
        if (network->TakesScores()) network->ReportScore(fitPoints, SettingsOf<AppSettingsData>().leaderboardId);
}

void LogicPlayerProfileGame::AddCommodity(CommodityType type, int value, const SpendingInfo& info, bool force) {
    // An inactive type ends here with a logged error, so neither the storage nor the listeners of
    // the update event hear of it.
    if (!type.IsActive()) return Debug::LogError("Can't add resource None");
    storage->AddCommodities(type, value, force, info);
    PlayerProfileUpdatedEvent::Send();
}

void LogicPlayerProfileGame::AddPriceAsReward(const ItemPrice& price, const SpendingInfo& info, bool forceResourceAdd,
                                              bool fx) {
    std::vector<RewardOptions> options;
    // The price is split into single rewards that share the same info. With fx they get the
    // default options, without it those of AtOnce, and all of them reach the rewarder in one call.
    for (const Shared<Reward>& reward : ConvertPriceToRewards(price, info, forceResourceAdd))
        options.push_back(fx ? RewardOptions{reward} : RewardOptions::AtOnce(reward));
    rewarder->GiveRewards(options, 1);
}

// What a new level brings.

std::optional<Cost> LogicPlayerProfileGame::LevelUpReward() const {
    // Levels count from 1 and rows from 0, so level 1 reads row 0 and level 7 reads row 6. The
    // stored level must have a row in the table.
    const PlayerLevelData& row = DataTables::Instance().playerLevels.at(profile.data.level - 1);
    Cost reward(Cost::CoinsOnly, row.reward);
    // A row can name up to two resources, and an active one brings a single piece. The cost begins
    // as coins only and changes its type just when a resource was really added.
    for (const CommodityType kind : {row.resource1, row.resource2})
        if (kind.IsActive()) reward.AddResource(kind, 1);
    if (!reward.resources.IsEmpty()) reward.type = Cost::ResourcesAndCoins;
    return reward;
}

// Answers the level signal. The reward is looked up by the level in the profile, not by the
// argument, so the profile must hold the new level before the signal is sent.
void LogicPlayerProfileGame::OnLevelChanged(int level) {
    GiveLevelUpReward(); // the reward of the level before may still wait
    const SpendingInfo info{"LevelUpReward", Format("Level {0}", level)};
    for (Shared<Reward>& reward :
         ConvertPriceToRewards(LevelUpReward()->ToItemPrice(), info, /*forceResourceAdd=*/true))
        delayRewardIds_.Set(rewarder->SaveDelayReward(*reward), reward);

    exerciseEquipSelector->UpdateAvailability(level);
    // The quest manager is injected as optional, so it has to be tested before use.
    if (dailyQuestManager) dailyQuestManager->UpdateItemsCount();
    sendLevelUpAnalytics->Dispatch(Level());
    if (const Handle<Advertisements> ads = Advertisements::Instance()) ads->SetupCurLevel(Level());
}

void LogicPlayerProfileGame::GiveLevelUpReward() {
    // The map is emptied before the first reward is given. A second call, or one that comes while
    // rewards are being handed out, finds nothing left to give.
    for (const auto& [id, reward] : std::exchange(delayRewardIds_, {}))
        rewarder->TryGiveDelayReward(id, /*immediately=*/false);
}

// Used in place of GiveLevelUpReward. It empties the same map, so whichever of the two comes first
// takes the rewards of that level.
void LogicPlayerProfileGame::GiveMultiplierLevelUpReward() {
    Rewards multiplied;
    for (const auto& [id, reward] : std::exchange(delayRewardIds_, {}))
        if (Shared<Reward> more = MultipliedAfterVideo(*reward); more && rewarder->RemoveDelayReward(id))
            multiplied.push_back(std::move(more));
    rewarder->GiveRewards(multiplied);
}

// Spending.

bool LogicPlayerProfileGame::CanSpend(const ItemPrice& cost, bool forceRavUrora) const {
    if (!forceRavUrora) return !GetPriceShortage(cost);
    if (cost.IsBucksOnly()) {
        Debug::LogError("Can't user forceRavUrora == true for Cost.CostType.BucksOnly");
        return false;
    }
    ItemPrice rest = cost;
    // The RavUrora part is taken out before the surcharge is asked for and added again below, so
    // it is not counted twice. A price of 5 RavUrora and 100 coins, with the missing coins worth
    // 3, needs 8 in the wallet.
    std::erase_if(rest.currencies, [](const Currency& each) { return each.type == CurrencyType::RavUrora; });
    const int surcharge = storage->GetExtraBucksPrice(rest, nullptr, /*includeCoins=*/true);
    return wallet->CanSpend(RavUrora(ClampedSum(cost.AmountOf(CurrencyType::RavUrora), surcharge)));
}

// Checks first and takes afterwards, so a refused price leaves wallet and storage untouched. The
// RavUrora used for what was missing comes back in convertedRavUrora, which is 0 on refusal.
bool LogicPlayerProfileGame::SpendMoney(const ItemPrice& price, const SpendingInfo& info, int& convertedRavUrora,
                                        bool spendBucksIfNecessary, bool sendConversionEvent) {
    convertedRavUrora = 0;
    if (!CanSpend(price, spendBucksIfNecessary)) {
        SendNotEnoughMoneyEvent(price, spendBucksIfNecessary);
        return false;
    }
    // Must be read before the first withdrawal, as the spending below lowers it.
    const int bucksBefore = wallet->GetAmountOf(CurrencyType::RavUrora);
    Surcharge surcharge;
    if (!price.resources.empty()) SpendResources(price.resources, info, surcharge);
    for (const Currency& currency : price.currencies) SpendCurrency(currency, info, sendConversionEvent, surcharge);

    if (surcharge.bucks > 0) SendSurchargeEvent(surcharge, info);
    // The withdrawals have moved the balance by now, so the one from before the purchase is put
    // back for the surcharge report that follows.
    cachedWallet->lastCachedTotalAmount = bucksBefore;
    if (surcharge.bucks > 0 && !sendConversionEvent) userSpentSomething->Dispatch({"RavUrora", surcharge.bucks, info});
    convertedRavUrora = surcharge.bucks;
    return true;
}

void LogicPlayerProfileGame::SpendResources(const std::vector<Commodity>& resources, const SpendingInfo& info,
                                            Surcharge& surcharge) {
    ItemPrice price;
    price.resources = resources;
    IStorage::Amounts lacking;
    // Has to be asked before the resources are taken, since it measures what the storage lacks
    // now. It also fills lacking with the missing amount of each kind.
    const int bucks = storage->GetExtraBucksPrice(price, &lacking, /*includeCoins=*/false);
    if (bucks > 0) Withdraw(RavUrora(bucks), SpendingInfo());
    surcharge.bucks += bucks;
    // Adds up pieces across kinds: 3 missing of one and 2 of another make 5.
    for (const auto& [kind, lack] : lacking) surcharge.resources = ClampedSum(surcharge.resources, lack);

    int total = 0;
    for (const auto& [kind, amount] : resources) {
        // The last argument tells the storage that this kind was short and its gap has been paid
        // with RavUrora. The full amount is passed, not just the part that was there.
        storage->SpendCommodities(kind, {}, amount, /*force=*/true, lacking.Has(kind));
        total = ClampedSum(total, amount);
    }
    userSpentSomething->Dispatch({"Resources", total, info});
    PlayerProfileUpdatedEvent::Send();
}

// Pays whole when the wallet can. Otherwise the gap is turned into RavUrora and the rest of the
// currency is used up: 100 coins with 60 held means 40 are converted and the 60 are spent.
void LogicPlayerProfileGame::SpendCurrency(Currency currency, const SpendingInfo& info, bool sendConversionEvent,
                                           Surcharge& surcharge) {
    if (wallet->CanSpend(currency)) return Withdraw(currency, info);
    const int held = wallet->GetAmountOf(currency.type);
    const Currency lack{currency.type, currency.amount - held};
    const RavUrora bucks(lack.ToRavUrora());
    // With sendConversionEvent the conversion is reported here under its own name. Without it this
    // withdrawal carries no info, and SpendMoney reports the surcharge against the thing that was
    // bought.
    Withdraw(bucks, sendConversionEvent ? std::optional(SpendingInfo{"Conversion", "Coins"}) : std::nullopt);
    wallet->Spend({currency.type, held});
    surcharge.bucks += bucks.amount;
    surcharge.coins = lack.amount;
}

void LogicPlayerProfileGame::Withdraw(Currency currency, const std::optional<SpendingInfo>& info) {
    const std::string name(NameOf(currency.type));
    // The wallet changes before the signals go out, so their listeners already find the new
    // balance there.
    wallet->Spend(currency);
    // The report reads the balance before the change, which the other listeners could overwrite.
    if (info) userSpentSomething->Dispatch({name, currency.amount, *info});
    playerDidSomethingForOffer->Dispatch(InteractableOfferActionType::RavUrora, {name, currency.amount});
    PlayerProfileUpdatedEvent::Send();
}

void LogicPlayerProfileGame::SendSurchargeEvent(const Surcharge& surcharge, const SpendingInfo& info) {
    analytics->GameEvent("Surcharge", {{"bucks_spent", surcharge.bucks},
                                       {"resource_value", surcharge.resources},
                                       {"coins_value", surcharge.coins},
                                       {"target_name", info.itemId},
                                       {"target_type", info.itemType},
                                       {"level", Level()}});
}

// Both arguments are taken by value, because they are still needed after the wait, when the
// caller's own may be gone.
Task<bool> LogicPlayerProfileGame::PurchaseInAppTransactionAsync(Handle<InAppItem> item,
                                                                 std::function<void()> rollback) {
    const auto transaction = std::make_shared<Transaction>();
    // Sent before the save is requested, so that what the listeners change in answer can be part
    // of that save. The transaction then tells whether it was written, and rollback runs only if
    // it was not.
    inAppTransactionSuccessful->Dispatch(item);
    transactionalSaveRequested->Dispatch(transaction);
    if (co_await transaction->Wait()) co_return true;
    rollback();
    // The save that failed is tried again later, so one without the purchase must take its place.
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    co_return false;
}

}
