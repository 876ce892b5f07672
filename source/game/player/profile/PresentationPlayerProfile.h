/*  The profile's presenters. They are how other presenters reach the player, and they show the dialogs that the logic
    asks for.  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/core/framework/BasePresenter.h"
#include "game/player/profile/IPlayerProfileInteractionProvider.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/IPresentationPlayerProfile.h"

namespace Quillfen::Liftora {

class IRoomManager;
class IWallet;
namespace Signals {
class LevelUpSignal;
}

/* The part shared by the demo and the main game: questions about the player are passed to the
   logic or the wallet, and the reactions are left empty for a subclass to fill. */
class PresentationPlayerProfileBase : public BasePresenterOf<IPresentationPlayerProfile, ILogicPlayerProfile>,
                                      public IPresentationPlayerProfile,
                                      public IPlayerProfileInteractionProvider {
public:
    static constexpr bool onlyOne = true;

    int GetCoins() const override;
    int GetRavUrora() const override;
    int Level() const override { return logic->Level(); }
    int Experience() const override { return logic->Experience(); }
    std::optional<Cost> LevelUpReward() const override { return logic->LevelUpReward(); }
    /* Null means that there is no storage, as in the demo, so callers have to test the handle. */
    Handle<IStorage> GetStorage() const override { return nullptr; }
    bool CanSpend(const ItemPrice& cost) const override { return logic->CanSpend(cost); }
    /* Empty when nothing is missing, which is the same test that the logic's CanSpend makes
       without forced RavUrora. */
    std::optional<ItemPrice> GetShortageCost(const ItemPrice& cost) const override {
        return logic->GetPriceShortage(cost);
    }

    /* This and the next two do nothing on purpose, so a presenter without HUD, shop or storage
       windows can still be notified. */
    void OnPostLoadEvent() override {}
    void OnNotEnoughMoneyEvent(const ItemPrice&, bool) override {}
    void WarnStorageIsFull(bool) override {}
    Task<bool> OfferForBucks(ItemPrice shortage, int bucks) override;

private:
    /* Private to the base, so subclasses read balances through GetCoins and GetRavUrora. */
    Inject<IWallet> wallet{this};
};

/* Adds nothing, and so keeps the null storage and the silent reactions of the base. */
class PresentationPlayerProfileDemo : public PresentationPlayerProfileBase {};

class PresentationPlayerProfileGame : public PresentationPlayerProfileBase {
public:
    Handle<IStorage> GetStorage() const override;

    void Subscribe(ILogicPlayerProfile&) override;
    void OnPostLoadEvent() override;
    void OnNotEnoughMoneyEvent(const ItemPrice& price, bool spendBucksIfNecessary) override;
    void WarnStorageIsFull(bool showWarningFirst) override;

private:
    void OnLevelUp(int level);
    /* Both the direct path of WarnStorageIsFull and its confirm button end here, so it checks by
       itself whether an upgrade exists. */
    void ShowUpgradeStorageWindow();
    void LookAtStorageHouse();
    void BuyStorageUpgrade();

    /* Looked up anew for each camera ride. If nothing is found under it, the ride is left out. */
    Setting<std::string> storageHouse{this, "storageHouse"}; /* its path in the scene */
    Inject<IRoomManager> roomManager{this};
    Inject<Signals::LevelUpSignal> levelUp{this};
    Inject<IStorage> storage{this};
};

}
