/*  Sells the player whatever he lacks for a price, for one total in gems. The answer is true once he has it; the price
    itself is then still to be paid.  */
#pragma once

#include "game/player/economy/view/ItemPriceViewModel.h"
#include "game/ui/dialogs/Question.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class IPlayerProfileManager;
class IRewarder;

struct BuyMissingResourcesWindowOptions : QuestionOptions {
    ItemPrice itemPrice;          /* all of it */
    bool showHavingItems = false; /* also the parts that the player has */
    bool useFormatter = false;    /* "2/5" in place of the 3 that are missing */
};

class BuyMissingResourcesWindowViewModel : public QuestionViewModel {
public:
    Property<Shared<ItemPriceViewModel>> missingItemsPriceView{this, "MissingItemsPriceView",
                                                               ItemPriceViewModel::Default()};
    Property<int> totalPrice{this, "TotalPrice"};

    void InitWith(const BuyMissingResourcesWindowOptions& options, const ColorTriad& colors);

private:
    void ConfirmPurchase();
    void CancelPurchase() { Cancel(); }
    void OpenShop();

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IWallet> wallet{this};
    Inject<IStorage> storage{this};
    Inject<IRewarder> rewarder{this};
    Operation confirmPurchase_{this, "ConfirmPurchase", &BuyMissingResourcesWindowViewModel::ConfirmPurchase};
    Operation cancelPurchase_{this, "CancelPurchase", &BuyMissingResourcesWindowViewModel::CancelPurchase};
    Operation openShop_{this, "OpenShop", &BuyMissingResourcesWindowViewModel::OpenShop};
    ItemPrice buyItem_; /* what the purchase grants */
};

class BuyMissingResourcesWindow : public WindowOf<BuyMissingResourcesWindowViewModel, BuyMissingResourcesWindowOptions>,
                                  public IDetour {
public:
    WindowType GetWindowType() const override { return WindowTypes::BuyMissingResources(); }

private:
    void ParseOptions(const BuyMissingResourcesWindowOptions& options) override {
        viewModel->InitWith(options, colors_());
        viewModel->Ask(Options());
    }

    Setting<ColorTriad> colors_{this, "_colors"};
};

}
