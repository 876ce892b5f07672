/*  The player whose gym is shown: his level, and the one place where prices are paid. In a friend's gym nothing can be
    paid or earned.

        if (!playerProfile->SpendMoney(price, {"Shop", "treadmill"})) return;       // he has been told what is missing  */
#pragma once

#include "engine/time/Task.h"
#include "game/player/economy/Cost.h"
#include "platform/analytics/SpendingInfo.h"

#include <functional>
#include <optional>

namespace Quillfen::Liftora {

class ExperienceLevels;
class InAppItem;
struct AdvertisementsData;

class IPlayerProfileManager {
public:
    virtual ~IPlayerProfileManager() = default;

    /*  0 until the save is loaded.  */
    virtual int Level() const = 0;
    /*  The level of the player himself, also in a friend's gym.  */
    virtual int OwnLevel() const = 0;
    virtual int GetFitPointsCount() const = 0;
    virtual const AdvertisementsData& AdverticementsData() const = 0;
    /*  Whether the one reward for signing in to a social network has been given.  */
    virtual bool WasFBConnected() const = 0;
    virtual void SetWasFBConnected(bool was) = 0;

    // Earning. Whatever should fly to the HUD goes through the IRewarder instead.
    virtual void AddExperience(int exp) = 0;
    virtual void AddFitPoints(int count) = 0;
    /*  With force the things also go into a full storage.  */
    virtual void AddCommodity(CommodityType type, int value, const SpendingInfo& info, bool force) = 0;
    /*  Pays out all of a price as rewards; with fx they fly.  */
    virtual void AddPriceAsReward(const ItemPrice& price, const SpendingInfo& info, bool forceResourceAdd, bool fx) = 0;

    // Spending.
    /*  With forceRavUrora, whatever is missing counts as paid in RavUrora; a price in
        RavUrora alone is refused then.  */
    virtual bool CanSpend(const ItemPrice& cost, bool forceRavUrora = false) const = 0;
    bool HaveSkipIts() const { return CanSpend(ItemPrice(SkipIts(1))); }
    /*  None when nothing is missing.  */
    virtual std::optional<ItemPrice> GetPriceShortage(const ItemPrice& price) const = 0;
    /*  The part of a price that the player has.  */
    virtual ItemPrice GetAvailableAmounts(const ItemPrice& price) const = 0;
    /*  Pays all of a price, or nothing and tells the player what is missing.  */
    [[nodiscard]] bool SpendMoney(const ItemPrice& price, const SpendingInfo& info) {
        int converted = 0;
        return SpendMoney(price, info, converted, /*spendBucksIfNecessary=*/false, /*sendConversionEvent=*/false);
    }
    /*  What is missing may also be paid in RavUrora, and convertedRavUrora says how many those were. With
        sendConversionEvent they are reported as a conversion, without it as part of the purchase.  */
    [[nodiscard]] virtual bool SpendMoney(const ItemPrice& price, const SpendingInfo& info, int& convertedRavUrora,
                                          bool spendBucksIfNecessary, bool sendConversionEvent) = 0;
    virtual void SendNotEnoughMoneyEvent(const ItemPrice& price, bool useRavurora) = 0;
    /*  Asks the player whether he buys these for RavUrora. One of the two actions
        follows, unless the gym ends first.  */
    virtual void BuyCurrenciesForBucks(std::vector<Currency> currencies, SpendingInfo info,
                                       std::function<void()> onSuccess, std::function<void()> onCancel = {}) = 0;
    /*  Has a store purchase granted and saved. If it cannot be saved, it is rolled back and the answer is false.  */
    virtual Task<bool> PurchaseInAppTransactionAsync(Handle<InAppItem> item, std::function<void()> rollback) = 0;
};

/*  The player as his own presenter and the windows around a new level see him.  */
class ILogicPlayerProfile : public IPlayerProfileManager {
public:
    virtual int Experience() const = 0;
    virtual const ExperienceLevels& ExpLevels() const = 0;

    /*  What reaching the present level brings; none in a friend's gym.  */
    virtual std::optional<Cost> LevelUpReward() const = 0;
    /*  Pays the reward that waits since the last new level, once: plain, or multiplied after a video.  */
    virtual void GiveLevelUpReward() = 0;
    virtual void GiveMultiplierLevelUpReward() = 0;

    virtual bool AlreadyRateUs() const = 0;
    virtual void SetAlreadyRateUs() = 0;
    virtual bool AlreadyShowAds() const = 0;
    virtual void SetAlreadyShowAds() = 0;
};

}
