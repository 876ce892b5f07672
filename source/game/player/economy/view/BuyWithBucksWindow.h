/*  Asks whether gems shall stand in for the money that the player lacks; see IModalDialog::ProposeToBuyWithBucks. It
    stacks over other template windows, and spends nothing.  */
#pragma once

#include "game/player/economy/view/ItemPriceViewModel.h"
#include "game/ui/dialogs/BuyWithBucksWindowOptions.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

/* Holds what the dialog displays; the question and its answer come from QuestionViewModel. */
class BuyWithBucksWindowViewModel : public QuestionViewModel {
public:
    /* Shows the default price until ParseOptions sets the real one. */
    Property<Shared<ItemPriceViewModel>> price{this, "Price", ItemPriceViewModel::Default()};
    /* Taken from the options as it is: the window does not work it out from the shortage. */
    Property<int> ravUroraAmount{this, "RavUroraAmount"};
    Property<bool> showCancel{this, "ShowCancel"};
};

class BuyWithBucksWindow : public WindowOf<BuyWithBucksWindowViewModel, BuyWithBucksWindowOptions> {
public:
    WindowType GetWindowType() const override { return WindowTypes::BuyWithBucks(); }
    bool IsPopUp() const override { return true; }
    bool CloseAllOnShow() const override { return false; }
    bool CloseAllOnHide() const override { return false; }

private:
    /* Fills the view model from the options, then asks. */
    void ParseOptions(const BuyWithBucksWindowOptions& options) override {
        ItemPrice shortage;
        /* Only currencies are set, so the resources of this price stay empty. */
        shortage.currencies = options.shortage;
        viewModel->price.Set(MakeShared<ItemPriceViewModel>(shortage));
        viewModel->ravUroraAmount.Set(options.ravUroraAmount);
        viewModel->showCancel.Set(options.showCancel);
        /* Asked last, when price, gem amount and cancel button are already in place for the
           question. */
        viewModel->Ask(Options());
    }
};

}
