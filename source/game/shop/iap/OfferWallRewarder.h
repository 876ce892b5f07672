/*  Pays the coins that the player has earned on an offer wall, an outside service. That writes them into the preference
    "OfferWallReward" as {"item": amount}; every half minute they are looked for there, and one is shown and paid. Its
    amount moves to the preference "OfferWallPayment" first, under an id that is saved with the coins, and leaves that
    when such a save is on the disk. So it is paid once, whenever the process dies.  */
#pragma once

#include "engine/time/Routine.h"
#include "game/shop/iap/InAppItem.h"
#include "game/shop/iap/InAppSuccessfulWindow.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class Game;
class ICoroutineProvider;
class InAppPurchasesProcessor;
class PlayerActivity;
class PurchasePayout;
class SaveReceipt;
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

struct OfferWallPayment {
    std::string id;
    int coins = 0;
    static void Describe(RecordType& record);
};

/*  The rewarder's hand in the gym.  */
class OfferWallPayer : public Object {
public:
    /*  Nothing is paid while the player is busy or not at home.  */
    bool CanPay() const;
    /*  True once a save with the coins is on the disk, also if an earlier call has
        paid them. False if none could be.  */
    Task<bool> Pay(OfferWallPayment payment);

private:
    Inject<Game> game{this};
    Inject<Context> binder{this};
    Inject<PlayerActivity> playerActivity{this};
    Inject<InAppPurchasesProcessor> purchasesProcessor{this};
    Inject<PurchasePayout> purchasePayout{this};
    Inject<SaveReceipt> saveReceipt{this};
    Inject<Signals::TransactionalSaveRequested> transactionalSaveRequested{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

class OfferWallRewarder : public Object {
public:
    static constexpr std::string_view preferenceKey = "OfferWallReward", paymentKey = "OfferWallPayment";

    /*  Adds to what is earned under that name, and pays it if that can be done now.  */
    void RewardHandler(const std::string& item, int currentRewardAmount); /* Nothing shipped uses it yet. */

    std::function<bool()> rewardingIsNotAllowedPredicate;

private:
    void OnInjected() override;
    Routine CheckAgainAndAgain();
    void HandlePendingRewards();
    Task<> PayAll();

    Inject<ICoroutineProvider> coroutiner{this, "Global"};
    InjectLate<OfferWallPayer> payer{this};
    std::optional<Task<>> paying_;
};

}
