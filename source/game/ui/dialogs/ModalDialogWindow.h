/*  The window of IModalDialog. It stacks over other template windows and closes alone.  */
#pragma once

#include "game/ui/dialogs/IModalDialog.h"
#include "game/ui/dialogs/Question.h"
#include "game/ui/widgets/CurrenciesListView.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

/* Carries the request in and the answer out. The answer comes from QuestionOptions and completes
   once, so the no that OnWindowGone gives after a Confirm changes nothing. */
struct ModalDialogOptions : QuestionOptions {
    DialogRequest request;
};

/* Confirm and Cancel come from QuestionViewModel, which sets actionChosen before it answers, so a
   Cancel after a Confirm does nothing. Ask must have been given the options by then: without a
   question these still close the window, but pass no answer on. */
class ModalDialogViewModel : public QuestionViewModel {
public:
    Property<std::string> header{this, "Header"};
    Property<std::string> message{this, "Message"};
    Property<std::string> confirmText{this, "ConfirmText"};
    Property<bool> showCancel{this, "ShowCancel"};
    Property<bool> blockBackground{this, "BlockBackground"};

    Property<bool> showIcon{this, "ShowIcon"};
    Property<std::string> icon{this, "Icon"};
    Property<Handle<Object>> portrait{this, "Portrait"};
    Property<bool> showOutline{this, "ShowOutline"};
    Property<bool> showFloorBrush{this, "ShowFloorBrush"};
    Property<bool> showWallBrush{this, "ShowWallBrush"};
    Property<bool> showEnergy{this, "ShowEnergy"};
    Property<std::string> energyAmount{this, "EnergyAmount"};

    Property<bool> hasPrice{this, "HasPrice"};
    ListProperty<CurrencyViewModel> price{this, "Price"};

    void SetRequest(const DialogRequest& request);
    void BackgroundClicked();

private:
    Operation backgroundClicked_{this, "BackgroundClicked", &ModalDialogViewModel::BackgroundClicked};
    /* Stands until another action is set, so the view model has a defined one from the start. */
    BackgroundClickAction backgroundClickAction_ = BackgroundClickAction::ClickThrough;
};

/* The template arguments fix the view model and the options type, which is why ParseOptions can
   take ModalDialogOptions without a cast. */
class ModalDialogWindow : public WindowOf<ModalDialogViewModel, ModalDialogOptions> {
public:
    WindowType GetWindowType() const override { return WindowTypes::ModalDialogWt(); }
    bool IsPopUp() const override { return true; }
    bool CloseAllOnShow() const override { return false; }
    bool CloseAllOnHide() const override { return false; }
    void OnCancelPressed() override;

private:
    void ParseOptions(const ModalDialogOptions& options) override;
    void StandBeside(const Vector2& pixel);
};

}
