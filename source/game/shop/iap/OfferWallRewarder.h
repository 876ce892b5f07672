/*  Pays the coins that the player has earned on an offer wall, an outside service. That writes them into the preference
    "OfferWallReward" as {"item": amount}; every half minute they are looked for there, and one is shown and paid.  */
#pragma once

#include "engine/time/Routine.h"
#include "game/shop/iap/InAppItem.h"
#include "game/shop/iap/InAppSuccessfulWindow.h"

namespace Quillfen::Liftora {

class Game;
class ICoroutineProvider;
class ILogicTutorial;
class PurchasePayout;
namespace Signals {
class TransactionalSaveRequested;
class WindowWithOptionsRequest;
}

class OfferWallItem : public InAppItem {
public:
    explicit OfferWallItem(std::vector<Currency> currencies, std::vector<Commodity> resources = {})
        : InAppItem("OfferWall", 0, "OfferWall.Header")
        , currencies_(std::move(currencies))
        , resources_(std::move(resources)) {}

    ShopItemType Type() const override { return ShopItemType::Bank; }
    std::string Category() const override { return "Offer"; }
    std::string PurchaseSource() const override { return "OfferWall"; }
    std::string Icon() const override { return Icons::General::OfferWall; }
    bool IsFree() const override { return true; }
    std::vector<Currency> Currencies() const override { return currencies_; }
    std::vector<Commodity> Resources() const override { return resources_; }
    void OnItemBought(const StoreProduct& product) override { ReportPurchase(product, "offer_wall"); }

private:
    std::vector<Currency> currencies_;
    std::vector<Commodity> resources_;
};

using OfferWallRewardWindowOptions = InAppWindowOptions;
class OfferWallRewardWindowViewModel : public InAppSuccessfulWindowViewModel {};
class OfferWallRewardWindow : public InAppSuccessfulWindow {
    WindowType GetWindowType() const override { return WindowTypes::OfferWallReward(); }
};

/*  The rewarder's hand in the gym.  */
class OfferWallPayer : public Object {
public:
    /*  True once the coins are in the save. False while the player is busy or not at home, or nothing can be saved.  */
    Task<bool> TryPay(int coins);

private:
    Inject<Game> game{this};
    Inject<Context> binder{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<PurchasePayout> purchasePayout{this};
    Inject<Signals::TransactionalSaveRequested> transactionalSaveRequested{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

class OfferWallRewarder : public Object {
public:
    static constexpr std::string_view preferenceKey = "OfferWallReward";

    /*  Adds to what is earned under that name, and pays it if that can be done now.  */
    void RewardHandler(const std::string& item, int currentRewardAmount);

    std::function<bool()> rewardingIsNotAllowedPredicate;

private:
    void OnInjected() override;
    Routine CheckAgainAndAgain();
    Task<> HandlePendingRewards();

    Inject<ICoroutineProvider> coroutiner{this, "Global"};
    InjectLate<OfferWallPayer> payer{this};
};

}
