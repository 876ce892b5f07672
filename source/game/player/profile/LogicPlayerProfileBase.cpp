/*
 * Loads, shows and saves a player's progress, and answers what he lacks for a price. PreStart
 * builds the table of levels, which InitExpLevel needs once the save is in profile; only then can
 * PostLoadNotify announce real values. From there expLevel leads: its events are copied into
 * profile.data, which Serialize saves, and are passed on as signals. Buying missing currencies
 * runs as a task that waits for the player's answer.
 */
#include "game/player/profile/LogicPlayerProfileBase.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/ProfileEvents.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/storage/IStorage.h"
#include "game/player/storage/StorageEvents.h"
#include "game/services/ads/Advertisements.h"
#include "platform/reports/CrashMetadata.h"

namespace Quillfen::Liftora {

void LogicPlayerProfileBase::PreStart() {
    CrashMetadata::Set("LPPB Exp", "unset");
    expLevels_ = ExperienceLevels(DataTables::Instance().experienceLevels);
    StorageIsFull::Event.Add(this, &LogicPlayerProfileBase::OnStorageIsFull);
}

// Undoes the subscription made in PreStart, so that the static event does not keep calling this
// object.
void LogicPlayerProfileBase::CleanUp() { StorageIsFull::Event.Remove(this, &LogicPlayerProfileBase::OnStorageIsFull); }

bool LogicPlayerProfileBase::Deserialize(ProfileSaveModel save) {
    profile = std::move(save);
    return true;
}

void LogicPlayerProfileBase::InitExpLevel() {
    PlayerProfileData& data = profile.data;
    // Copied first, because the lines below overwrite the level and the total with what today's
    // table yields.
    const PlayerProfileData saved = data;
    expLevel.emplace(data.experience, data.experienceFract, std::max(data.level, 1), expLevels_.LevelUpsData(),
                     ExpLevel::LevelUp::Automatic);
    data.level = expLevel->Level();
    data.experience = expLevel->Experience(); // today's table counts, or a save would seem to have lost some
    // If a save has level 60 and the table ends at 50, the game runs with 50 and the 60 is kept
    // aside for Serialize.
    beyondTable_ = saved.level > data.level ? std::optional(saved) : std::nullopt;
    // Added only after ExpLevel is constructed: the events it fires while restoring must not pass
    // for fresh gains or new levels.
    expLevel->experienceUpdated.Add(this, &LogicPlayerProfileBase::OnExperienceUpdated);
    expLevel->leveledUp.Add(this, &LogicPlayerProfileBase::OnLeveledUp);
    CrashMetadata::Set("LPPB Exp", "set");
}

ProfileSaveModel LogicPlayerProfileBase::Serialize() {
    // Works on a copy, so the running game keeps the level that fits the table while the save
    // keeps the higher one.
    ProfileSaveModel save = profile;
    if (beyondTable_) {
        save.data.level = beyondTable_->level;
        save.data.experience = beyondTable_->experience;
        save.data.experienceFract = beyondTable_->experienceFract;
    }
    return save;
}

Task<> LogicPlayerProfileBase::OnPostLoad(TimeSpan timePassedSinceSave, DateTime) {
    PostLoadNotify();
    // Time away counts as well: 100 seconds left and 40 passed leave 60. The result can fall below
    // zero.
    profile.adverticementsData.curPeriodTimeLeft -= static_cast<float>(timePassedSinceSave.Seconds());
    if (presenter) presenter->OnPostLoadEvent();
    co_return;
}

// Without a save, expLevel must still be created before anyone is notified. No time has passed, so
// the advertisement period stays as it is.
void LogicPlayerProfileBase::OnLoadSkipped() {
    InitExpLevel();
    PostLoadNotify();
}

void LogicPlayerProfileBase::PostLoadNotify() {
    levelLoaded->Dispatch(Level());
    // An addition of 0 tells listeners the total without a gain.
    experienceChanged->Dispatch(Experience(), 0);
    fitPointsUpdated->Dispatch(GetFitPointsCount());
    PlayerProfileUpdatedEvent::Send();
}

int LogicPlayerProfileBase::Experience() const {
    if (!expLevel) Debug::LogError("ExpLevel is null. Experience returned will be 0.");
    return expLevel ? expLevel->Experience() : 0;
}

void LogicPlayerProfileBase::OnExperienceUpdated(int total, int added) {
    // The fraction belongs to the level, so a listener that saves at once must find both.
    profile.data.experience = total;
    // ExpLevel has already settled its fraction and level when this event fires, so reading them
    // here is in step with the total.
    profile.data.experienceFract = expLevel->ExpFract();
    profile.data.level = expLevel->Level();
    experienceChanged->Dispatch(total, added);
}

void LogicPlayerProfileBase::OnLeveledUp(int level) {
    // When the total changed too, OnExperienceUpdated ran first and has stored this level already.
    profile.data.level = level;
    levelUpSignal->Dispatch(level);
    LevelUpEvent::Send(Level());
}

void LogicPlayerProfileBase::OnStorageIsFull(bool showWarningFirst) {
    if (presenter) presenter->WarnStorageIsFull(showWarningFirst);
}

// With 30 held, a price of 100 lacks 70. Entries that are covered are left out, and if none remain
// the answer is none.
std::optional<ItemPrice> LogicPlayerProfileBase::GetPriceShortage(const ItemPrice& price) const {
    ItemPrice shortage;
    for (const auto& [type, amount] : price.currencies)
        if (const int held = wallet->GetAmountOf(type); held < amount)
            shortage.currencies.push_back({type, amount - held});
    for (const auto& [kind, lack] : storage->GetCommoditiesShortage(IStorage::AmountsOf(price.resources)))
        shortage.resources.push_back({kind, lack});
    if (shortage.currencies.empty() && shortage.resources.empty()) return std::nullopt;
    return shortage;
}

// Entries are reduced but not removed: 30 held of 100 gives 30, and a currency of which nothing is
// held stays with 0.
ItemPrice LogicPlayerProfileBase::GetAvailableAmounts(const ItemPrice& price) const {
    ItemPrice available = price;
    for (auto& [type, amount] : available.currencies) amount = std::min(amount, wallet->GetAmountOf(type));
    for (auto& [kind, amount] : available.resources) amount = std::min(amount, storage->GetCommodityCount(kind));
    return available;
}

void LogicPlayerProfileBase::SendNotEnoughMoneyEvent(const ItemPrice& price, bool useRavurora) {
    if (presenter) presenter->OnNotEnoughMoneyEvent(price, useRavurora);
}

void LogicPlayerProfileBase::BuyCurrenciesForBucks(std::vector<Currency> currencies, SpendingInfo info,
                                                   std::function<void()> onSuccess, std::function<void()> onCancel) {
    // Returns at once; the outcome arrives through one of the two actions.
    OfferCurrencies(std::move(currencies), std::move(info), std::move(onSuccess), std::move(onCancel)).Detach();
}

// Everything is taken by value, since the task goes on after the caller has returned.
Task<> LogicPlayerProfileBase::OfferCurrencies(std::vector<Currency> currencies, SpendingInfo info,
                                               std::function<void()> onSuccess, std::function<void()> onCancel) {
    ItemPrice shortage;
    shortage.currencies = std::move(currencies);
    const int bucks = shortage.ToRavUrora();
    const bool isWanted = presenter && co_await presenter->OfferForBucks(shortage, bucks);
    // Consent is not enough: the payment can still be refused, and that ends in onCancel like a
    // no. Without a presenter nothing is asked or paid.
    if (!isWanted || !SpendMoney(ItemPrice(RavUrora(bucks)), info)) {
        if (onCancel) onCancel();
        co_return;
    }
    const SpendingInfo source{info.itemType, "BuyWithBucks"};
    // Handed out only after the payment succeeded, and before onSuccess is called.
    for (const Currency& currency : shortage.currencies)
        rewarder->GiveReward(RewardOptions::AtOnce(MakeShared<CurrencyReward>(currency, source)));
    if (onSuccess) onSuccess();
}

// Level() is the friend's here, so the player's own has to come from elsewhere.
int LogicPlayerProfileDemo::OwnLevel() const { return Advertisements::Instance()->CurLevel(); }

}
