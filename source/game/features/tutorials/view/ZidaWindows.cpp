/*
 * Looks up the texts by their keys and hands them, with the flags, to the view model of each
 * window, while a wish for modal mode goes past the view model to the HUD of GUIRoot.
 */
#include "game/features/tutorials/view/ZidaWindows.h"

#include "game/core/localization/Loc.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void FullZidaWindow::ParseOptions(const FullZidaWindowOptions& options) {
    viewModel->isWelcomeWindow.Set(options.isWelcomeWindow);
    viewModel->message.Set(Loc::Get(options.textLocId));
    viewModel->closeButtonVisible.Set(options.showCloseButton);
    // False leaves the HUD in whatever mode it has; it does not end a modal mode.
    if (options.showBackground) GUIRoot::Hud().SetModalMode(true);
}

void ZidaHintTutorialWindow::ParseOptions(const ZidaHintWindowOptions& options) {
    viewModel->message.Set(Loc::Get(options.locId));
    viewModel->rightAlignment.Set(options.rightAlignment);
}

void ZidaModalHintWindow::ParseOptions(const ZidaModalHintWindowOptions& options) {
    if (options.modalMode) GUIRoot::Hud().SetModalMode(true);
    viewModel->header.Set(Loc::Get(options.headerLocId));
    viewModel->message.Set(Loc::Get(options.messageLocId));
    viewModel->showOkButton.Set(options.showOkButton);
}

}
