/*  The three banks, one for each currency that is sold in packs. They serve while the dynamic bank is switched off.  */
#pragma once

#include "game/player/economy/view/ItemPriceViewModel.h"
#include "game/shop/bank/BankShopItem.h"
#include "game/shop/bank/BankWindowOptions.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class ICachedWallet;
class IModalConfirmWindow;
namespace Signals {
class AccountValueChanged;
class ReportNetworkStatus;
class TryToBuyInAppItem;
class WindowRequestSignal;
}

/* One cell of the list. Show copies what is displayed out of the pack, so a pack that changes
   later needs another call. */
class BankItemViewModel : public Object {
public:
    void Show(BankShopItem& pack);

    Property<bool> isFree{this, "IsFree"};

private:
    void OnClick();

    /* Carries the click onwards with the pack; the cell itself does no buying. */
    Inject<Signals::TryToBuyInAppItem> tryToBuyInAppItem{this};

    Property<std::string> icon{this, "Icon"};
    Property<std::string> costValue{this, "CostValue"};
    Property<std::string> oldCostValue{this, "OldCostValue"};
    /* True when the pack's amount differs from its old one. It also keeps isExtraPercent off. */
    Property<bool> isOneTimeOffer{this, "IsOneTimeOffer"};
    Property<bool> isExtraPercent{this, "IsExtraPercent"};
    Property<std::string> extraPercent{this, "ExtraPercent"};
    Property<bool> isBestValue{this, "IsBestValue"};
    Property<bool> isPopular{this, "IsPopular"};
    /* Whether the store knows the product. Set for packs without a soft price. */
    Property<bool> isOk{this, "IsOk"};
    Property<std::string> priceReal{this, "PriceReal"};
    Property<bool> hasSoftPrice{this, "HasSoftPrice"};
    /* Starts with the default so that the template has a price to bind to before, or without, a
       soft price. */
    Property<Shared<ItemPriceViewModel>> price{this, "Price", ItemPriceViewModel::Default()};
    Operation onClick_{this, "OnClick", &BankItemViewModel::OnClick};

    /* Refers to the pack without owning it. Gifts are owned by gift_ in BankViewModel. */
    Handle<BankShopItem> data_;
};

/* Serves all three banks: the currency is passed to Show, and what is listed follows from it. The
   balances cover all three currencies whichever bank is open. */
class BankViewModel : public WindowViewModel {
public:
    /*  False if there is no network, which the player has then been told.  */
    [[nodiscard]] bool Show(CurrencyType currencyType, int freeAmount, bool forceNoCheckStore);

private:
    void OnWake() override;
    void ShowPacks(CurrencyType currencyType, int freeAmount);
    void ShowBalances();
    void ShowStoreState();
    bool CheckAndReportNetworkState();
    /* Defined in the source file, which instantiates it for the three window types named below. */
    template <class Bank> void SwitchTo();
    void ReadHowToLogin();

    Inject<IWallet> wallet{this};
    Inject<ICachedWallet> cachedWallet{this};
    Inject<ShoppingProvider> shop{this};
    Inject<IIapStore> iapStore{this};
    Inject<INetworkStatusChecker> statusChecker{this};
    Inject<IModalConfirmWindow> messages{this};
    /* Injects the cells and gifts that ShowPacks creates by hand. */
    Inject<Context> binder{this};
    Inject<Signals::AccountValueChanged> accountValueChanged{this};
    Inject<Signals::ReportNetworkStatus> reportNetworkStatus{this};
    Inject<Signals::WindowRequestSignal> windowRequest{this};

    Property<std::string> windowTitle{this, "WindowTitle"};
    Property<int> coins{this, "Coins"};
    Property<int> ravUrora{this, "RavUrora"};
    Property<int> skipIts{this, "SkipIts"};
    ListProperty<Shared<BankItemViewModel>> items{this, "Items"};
    /* These three are set together by ShowStoreState, first on opening and again when the store
       has finished starting. They keep their defaults if the store check is skipped. */
    Property<bool> storeNotYetReady{this, "StoreNotYetReady"};
    Property<bool> storeFailed{this, "StoreFailed"};
    Property<bool> storeNotLoggedIn{this, "StoreNotLoggedIn"};
    /* Set once on waking, from whether a help page is configured. */
    Property<bool> hasLoginHelp{this, "HasLoginHelp"};
    Operation showCoins_{this, "ShowCoins", &BankViewModel::SwitchTo<WindowTypes::CoinsBank>};
    Operation showBucks_{this, "ShowBucks", &BankViewModel::SwitchTo<WindowTypes::RavuroraBank>};
    Operation showSkipIts_{this, "ShowSkipIts", &BankViewModel::SwitchTo<WindowTypes::SkipItsBank>};
    Operation readHowToLogin_{this, "ReadHowToLogin", &BankViewModel::ReadHowToLogin};

    /* Kept here because the list of packs holds bare pointers and the cell just a handle. The next
       ShowPacks with a gift replaces it. */
    Owned<BankShopItem> gift_;
};

class BankWindow : public WindowOf<BankViewModel, BankWindowOptions>, public IReopenable, public IDetour {
public:
    WindowType GetWindowType() const override;
    /* Hands out the options the window was opened with, so a reopened bank can have the same gift
       and store check. */
    std::shared_ptr<const IWindowOptions> OptionsNow() const override { return Options(); }
    std::optional<Ease> TweenType() const override { return Ease::None; }

protected:
    /* Protected, since a bank comes into being through a derived class that fixes its currency. */
    explicit BankWindow(CurrencyType currencyType)
        : currencyType_(currencyType) {}

private:
    void ParseOptions(const BankWindowOptions& options) override;
    /*  Three columns and two rows, as far apart as the grid's left edge is wide.  */
    void CheckLayout() override;

    /* When off, CheckLayout returns at once and the grid keeps the cell size it has. */
    Setting<bool> resizeItems{this, "resizeItems", true};
    CurrencyType currencyType_;
};

/* Turns the currency into part of the type, which gives the window a constructor without
   arguments. */
template <CurrencyType currency> class BankWindowOf : public BankWindow {
public:
    BankWindowOf()
        : BankWindow(currency) {}
};
/* Separate classes rather than aliases, so that each bank is a type of its own and can be
   registered under its own name. */
class CoinsBankWindow : public BankWindowOf<CurrencyType::Coins> {};
class RavuroraBankWindow : public BankWindowOf<CurrencyType::RavUrora> {};
class SkipItsBankWindow : public BankWindowOf<CurrencyType::SkipIts> {};

}
