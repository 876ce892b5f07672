/*  The player's level, experience and fit points, as any gym loads and shows them. Here nothing is earned or spent:
    that is what LogicPlayerProfileGame adds for the player's own gym.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/player/profile/ExpLevel.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/IPresentationPlayerProfile.h"
#include "game/player/profile/ProfileSaveModel.h"
#include "game/player/profile/ProfileSignals.h"

namespace Quillfen::Liftora {

class IRewarder;
class IStorage;
class IWallet;

/* Joins the save, the level logic and the presenter. Derived classes decide what can be earned or
   paid; the base calls their SpendMoney when currencies are bought for RavUrora. */
class LogicPlayerProfileBase : public LogicComponentOf<IPresentationPlayerProfile, ILogicPlayerProfile>,
                               public ILogicPlayerProfile,
                               public IPersistentOf<ProfileSaveModel> {
public:
    /* Gives 0 before the load without logging, unlike Experience(), which reports an error then. */
    int Level() const override { return expLevel ? expLevel->Level() : 0; }
    int Experience() const override;
    /* Until PreStart has run this is the default table with the single entry 0. */
    const ExperienceLevels& ExpLevels() const override { return expLevels_; }
    int GetFitPointsCount() const override { return profile.data.fitPoints; }
    const AdvertisementsData& AdverticementsData() const override { return profile.adverticementsData; }
    bool WasFBConnected() const override { return profile.data.wasConnectToFacebook; }
    /* Changes only the data in memory; it lasts once the next Serialize has been stored. */
    void SetWasFBConnected(bool was) override { profile.data.wasConnectToFacebook = was; }

    std::optional<ItemPrice> GetPriceShortage(const ItemPrice& price) const override;
    ItemPrice GetAvailableAmounts(const ItemPrice& price) const override;
    void SendNotEnoughMoneyEvent(const ItemPrice& price, bool useRavurora) override;
    void BuyCurrenciesForBucks(std::vector<Currency> currencies, SpendingInfo info, std::function<void()> onSuccess,
                               std::function<void()> onCancel) override;

    Priority LoadPriority() const override { return Priority::Highest; }
    /* Drops what an earlier load left in profile. The older expLevel stays until InitExpLevel
       replaces it. */
    void OnPreLoad() override { profile = {}; }
    /* Nothing to fill in, as InitExpLevel raises a level below 1 to 1. */
    void InitDefaultData() override {}
    bool Deserialize(ProfileSaveModel save) override;
    void OnLoaded() override { InitExpLevel(); }
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;
    void OnLoadSkipped() override;
    ProfileSaveModel Serialize() override;

protected:
    void PreStart() override;
    void CleanUp() override;
    /* An override must leave expLevel set, because OnExperienceUpdated uses it unchecked. */
    virtual void InitExpLevel();
    virtual void PostLoadNotify();
    /* Runs inside ExpLevel's event. An override that leaves out the base version would keep new
       experience out of the save and away from the signal's listeners. */
    virtual void OnExperienceUpdated(int total, int added);

    Inject<IWallet> wallet{this};
    Inject<IStorage> storage{this};
    Inject<IRewarder> rewarder{this};
    Inject<Signals::LevelUpSignal> levelUpSignal{this};
    Inject<Signals::FitPointsUpdated> fitPointsUpdated{this};

    /* What gets saved. Its level and experience mirror expLevel, so progress has to be changed
       there: a value written only here is overwritten by the next gain. */
    ProfileSaveModel profile;
    std::optional<ExpLevel> expLevel; /* from the load on */

private:
    void OnLeveledUp(int level);
    void OnStorageIsFull(bool showWarningFirst);
    Task<> OfferCurrencies(std::vector<Currency> currencies, SpendingInfo info, std::function<void()> onSuccess,
                           std::function<void()> onCancel);

    Inject<Signals::LevelLoaded> levelLoaded{this};
    Inject<Signals::ExperienceChanged> experienceChanged{this};
    /* InitExpLevel hands expLevel a copy of this table, so a later change here reaches it only
       with the next load. */
    ExperienceLevels expLevels_;
    std::optional<PlayerProfileData> beyondTable_; /* as loaded, by a player of a higher level than today's table has */
};

/*  A friend, while his gym is visited.  */
class LogicPlayerProfileDemo : public LogicPlayerProfileBase {
public:
    int OwnLevel() const override;
    /* Gains during a visit are dropped silently, so callers need not ask whose gym is shown. */
    void AddExperience(int) override {}
    void AddFitPoints(int) override {}
    void AddCommodity(CommodityType, int, const SpendingInfo&, bool) override {}
    void AddPriceAsReward(const ItemPrice&, const SpendingInfo&, bool, bool) override {}
    /* Refuses even a price of nothing, and HaveSkipIts() with it. */
    bool CanSpend(const ItemPrice&, bool) const override { return false; }
    bool SpendMoney(const ItemPrice&, const SpendingInfo&, int& convertedRavUrora, bool, bool) override {
        /* Set on refusal too, so a caller that reads the count gets 0 rather than a leftover. */
        convertedRavUrora = 0;
        return false;
    }
    Task<bool> PurchaseInAppTransactionAsync(Handle<InAppItem>, std::function<void()>) override { co_return false; }

    std::optional<Cost> LevelUpReward() const override { return std::nullopt; }
    void GiveLevelUpReward() override {}
    void GiveMultiplierLevelUpReward() override {}
    bool AlreadyRateUs() const override { return false; }
    /* Ignored, so the question above keeps answering false for the whole visit. */
    void SetAlreadyRateUs() override {}
    bool AlreadyShowAds() const override { return false; }
    void SetAlreadyShowAds() override {}
};

}
