/*  What the dynamic bank remembers: the deals that are used up, whether the first purchase with its double amount has
    been made, and the day's two gifts. The free one comes first; once it is taken, another can be had for a video.  */
#pragma once

#include "engine/container/Command.h"
#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/shop/bank/DynamicBankSignals.h"

namespace Quillfen::Liftora {

class DynamicBankShopItem;
class INetworkStatusChecker;
class IPlayerProfileManager;
class ShoppingProvider;
namespace Signals {
class LevelUpSignal;
class NewDayStarted;
class TryToBuyInAppItem;
}

struct DynamicBankSaveData {
    std::vector<std::string> collectedOneTimeItems;
    bool dailyItemReadyToCollect = false, dailyAdItemReadyToCollect = false;
    bool freeItemCollectedToday = false, adItemCollectedToday = false;
    bool firstPurchaseCompleted = false;
    static void Describe(RecordType& record);
};

struct DynamicBankSaveModel {
    static constexpr std::string_view SaveComponent = "DynamicBank";
    std::optional<DynamicBankSaveData> saveData;
    static void Describe(RecordType& record);
};

class LogicDynamicBank : public LogicComponent, public IPersistentOf<DynamicBankSaveModel> {
public:
    using FreeDailyItem = DynamicBankConfig::FreeDailyItem;
    using AdItem = DynamicBankConfig::AdItem;

    DynamicBankSaveData& Data() { return data_; }
    /*  Null for a row that the shop has left out.  */
    DynamicBankShopItem* FindShopItem(const DynamicBankInAppItem& row) const;
    bool IsCollected(const DynamicBankInAppItem& row) const;

    /*  The first that is meant for the player's level, taken today or not; null if there is none.  */
    const FreeDailyItem* CurrentFreeItem() const;
    const AdItem* CurrentAdItem() const;
    void CheckFreeItem();
    void CheckAdItem();
    void CheckDailyItems();
    /*  The day's gift is used up only if it has been handed over.  */
    bool TakeFreeItem(const FreeDailyItem& item);
    void TakeAdItem(const AdItem& item);

    void InitDefaultData() override { data_ = {}; }
    bool Deserialize(DynamicBankSaveModel save) override;
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime) override;
    DynamicBankSaveModel Serialize() override { return {data_}; }

private:
    void Start() override;
    void OnNewDayStarted(int daysPassed);
    template <class Item> bool IsEligible(const Item& item) const;
    bool HandOver(const DynamicBankInAppItem& gift);

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<ShoppingProvider> shoppingProvider{this};
    Inject<Signals::NewDayStarted> newDayStarted{this};
    Inject<Signals::LevelUpSignal> levelUpSignal{this};
    Inject<Signals::IsFreeItemAvailable> isFreeItemAvailable{this};
    Inject<Signals::IsAdItemAvailable> isAdItemAvailable{this};
    Inject<Signals::FreeItemAvailable> freeItemAvailable{this};
    Inject<Signals::AdItemAvailable> adItemAvailable{this};
    Inject<Signals::DisableBankBadge> disableBankBadge{this};
    Inject<Signals::TryToBuyDynamicBankItem> tryToBuyDynamicBankItem{this};

    DynamicBankSaveData data_;
};

class IsFreeItemAvailableCommand : public Command {
    Inject<LogicDynamicBank> logicDynamicBank{this};
    void Execute() override { logicDynamicBank->CheckFreeItem(); }
};

class IsAdItemAvailableCommand : public Command {
    Inject<LogicDynamicBank> logicDynamicBank{this};
    void Execute() override { logicDynamicBank->CheckAdItem(); }
};

class TryToBuyDynamicBankInAppItemCommand : public Command {
    void Execute() override;

    Payload<DynamicBankInAppItem> dynamicBankInAppItem{this};
    Inject<LogicDynamicBank> logicDynamicBank{this};
    Inject<INetworkStatusChecker> networkStatusChecker{this};
    Inject<Signals::TryToBuyInAppItem> tryToBuyInAppItem{this};
};

}
