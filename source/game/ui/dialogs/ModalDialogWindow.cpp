/*
 * Shows a DialogRequest and turns taps into its answer. ParseOptions copies the request into the
 * view model's bound values, moves the panel if a pixel must stay visible, and then passes the
 * options to Ask. Background taps and the back key follow the request's background action, each by
 * its own rule.
 */
#include "game/ui/dialogs/ModalDialogWindow.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/Screen.h"

namespace Quillfen::Liftora {

void ModalDialogViewModel::SetRequest(const DialogRequest& request) {
    header.Set(request.header);
    message.Set(request.message);
    confirmText.Set(request.confirmText);
    showCancel.Set(request.showCancel);
    backgroundClickAction_ = request.backgroundClickAction;
    blockBackground.Set(backgroundClickAction_ != BackgroundClickAction::ClickThrough);

    showIcon.Set(request.showIcon);
    icon.Set(request.icon);
    portrait.Set(request.portrait);
    showOutline.Set(request.showFloorBrush);
    showFloorBrush.Set(request.showFloorBrush);
    showWallBrush.Set(request.showWallBrush);
    showEnergy.Set(request.energyValue > 0);
    // With 0 this text would be "+0", but showEnergy is then false.
    energyAmount.Set(Format("+{0}", request.energyValue));

    hasPrice.Set(request.price.has_value());
    // Without a price the default one fills the list, while hasPrice is false.
    price.Set(CurrencyViewModel::OfAll(request.price.value_or(ItemPrice::Default()).currencies));
}

// Block and ClickThrough give no answer here; they differ only in blockBackground.
void ModalDialogViewModel::BackgroundClicked() {
    if (!GetObject().Get<UIBaseView>()->IsTapMeant()) return;
    if (backgroundClickAction_ == BackgroundClickAction::Ok) Confirm();
    if (backgroundClickAction_ == BackgroundClickAction::Cancel) Cancel();
}

void ModalDialogWindow::ParseOptions(const ModalDialogOptions& options) {
    viewModel->SetRequest(options.request);
    if (options.request.inSight) StandBeside(*options.request.inSight);
    viewModel->Ask(Options());
}

/*  Puts the panel into the half of the screen in which the pixel does not lie.  */
void ModalDialogWindow::StandBeside(const Vector2& pixel) {
    constexpr float fromEdge = 40;
    Rectangle& panel = *zoomedPart()->GetRectangle();
    // On a screen 1000 wide, x = 300 lies on the left, so the panel is anchored at 1, the right
    // edge. x = 500 is not below the middle and sends it left.
    const bool isOnRight = pixel.x < Screen::Current().Size().x / 2;
    Place& place = panel.EditPlace();
    place.anchor = Vector2(isOnRight ? 1 : 0, 0.5f);
    place.offset = {fromEdge, 0};
}

/*  Where a tap beside it means "go on", so does the back key.  */
void ModalDialogWindow::OnCancelPressed() {
    if (Options()->request.backgroundClickAction == BackgroundClickAction::Ok)
        viewModel->Confirm();
    else
        viewModel->Cancel();
}

}
