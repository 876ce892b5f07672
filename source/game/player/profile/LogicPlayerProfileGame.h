/*  The player in his own gym: he earns, pays prices, and collects what a new level brings.  */
#pragma once

#include "game/player/profile/LogicPlayerProfileBase.h"
#include "game/player/rewards/Reward.h"

namespace Quillfen::Liftora {

class ICachedWallet;
class IDailyQuestManager;
class IExerciseAvailability;
class ISocialManager;
namespace Signals {
class ApplicationPausedSignal;
class InAppTransactionSuccessful;
class PlayerDidSomethingForOffer;
class TransactionalSaveRequested;
}

/* The full profile of the main game. Callers reach it through its public overrides, while the
   private ones are hooks that the base calls at the start, on loading and at the end. */
class LogicPlayerProfileGame : public LogicPlayerProfileBase {
public:
    int OwnLevel() const override { return Level(); }
    void AddExperience(int exp) override;
    void AddFitPoints(int count) override;
    void AddCommodity(CommodityType type, int value, const SpendingInfo& info, bool force) override;
    void AddPriceAsReward(const ItemPrice& price, const SpendingInfo& info, bool forceResourceAdd, bool fx) override;

    bool CanSpend(const ItemPrice& cost, bool forceRavUrora) const override;
    /* Returns false and takes nothing if the price cannot be met. convertedRavUrora is written in
       either case, so it need not be set beforehand. */
    bool SpendMoney(const ItemPrice& price, const SpendingInfo& info, int& convertedRavUrora,
                    bool spendBucksIfNecessary, bool sendConversionEvent) override;
    Task<bool> PurchaseInAppTransactionAsync(Handle<InAppItem> item, std::function<void()> rollback) override;

    /* Describes the reward of the current level without giving it. This version returns a value
       whenever the level has a row, which OnLevelChanged relies on when it dereferences the
       result. */
    std::optional<Cost> LevelUpReward() const override;
    void GiveLevelUpReward() override;
    void GiveMultiplierLevelUpReward() override;

    bool AlreadyRateUs() const override { return profile.data.alreadyRateUs; }
    /* Sets the flag in memory and asks for no save, so it reaches the disk with the next one. The
       same holds for SetAlreadyShowAds. */
    void SetAlreadyRateUs() override { profile.data.alreadyRateUs = true; }
    bool AlreadyShowAds() const override { return profile.data.alreadyShowAds; }
    void SetAlreadyShowAds() override { profile.data.alreadyShowAds = true; }

    ProfileSaveModel Serialize() override;

private:
    /*  What was missing for a price, and the RavUrora that stood in for it.  */
    struct Surcharge {
        /* The sum for the whole price, from resources and currencies together. Above 0 it leads to
           the Surcharge event. */
        int bucks = 0;
        /* Counted in pieces and coins, not in their worth in RavUrora. */
        int resources = 0, coins = 0;
    };

    void Start() override;
    void CleanUp() override;
    void InitExpLevel() override;
    void PostLoadNotify() override;
    void OnExperienceUpdated(int total, int added) override;
    void OnLevelChanged(int level);
    void OnApplicationPaused(bool pause);

    /* Adds to the surcharge that SpendMoney began, so the same object must go through all the
       steps of one price. It expects that CanSpend has already agreed. */
    void SpendResources(const std::vector<Commodity>& resources, const SpendingInfo& info, Surcharge& surcharge);
    void SpendCurrency(Currency currency, const SpendingInfo& info, bool sendConversionEvent, Surcharge& surcharge);
    /*  Takes money that is there. Without info it is not reported.  */
    void Withdraw(Currency currency, const std::optional<SpendingInfo>& info);
    void SendSurchargeEvent(const Surcharge& surcharge, const SpendingInfo& info);

    Inject<IAnalytics> analytics{this};
    Inject<ICachedWallet> cachedWallet{this};
    Inject<ISocialManager> socialManager{this};
    /* May be absent, unlike the plain injections around it, so test it before each use. */
    InjectOptional<IDailyQuestManager> dailyQuestManager{this};
    Inject<IExerciseAvailability> exerciseEquipSelector{this};
    Inject<Signals::ApplicationPausedSignal> applicationPaused{this};
    Inject<Signals::SaveRequested> saveRequested{this};
    Inject<Signals::TransactionalSaveRequested> transactionalSaveRequested{this};
    Inject<Signals::InAppTransactionSuccessful> inAppTransactionSuccessful{this};
    Inject<Signals::SendLevelUpAnalytics> sendLevelUpAnalytics{this};
    Inject<Signals::UserSpentSomething> userSpentSomething{this};
    Inject<Signals::PlayerDidSomethingForOffer> playerDidSomethingForOffer{this};

    /* Keyed by the id that SaveDelayReward returned. ProfileSaveModel has no field for it, so this
       map is not saved with the profile. */
    Map<std::string, Shared<Reward>> delayRewardIds_; /* of the last new level, until the player collects them */
};

}
