/*
 * Connects the dialogs to the rest of the game through one Feature value that holds two functions.
 * RegisterClasses ties each window or component type to a fixed name string, and BindGym makes the
 * gym's context supply ModalDialog wherever IModalDialog is wanted.
 */
#include "game/core/framework/Feature.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/dialogs/FeatureLockedWindow.h"
#include "game/ui/dialogs/HintWindow.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/dialogs/ModalDialogWindow.h"
#include "game/ui/dialogs/UIObjLocalizedCustomMessage.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<BeachLockedWindow>("Quillfen.Liftora.View.UI.BeachLockedWindow");
    Register<ConfirmWnd>("Quillfen.Liftora.View.UI.ConfirmWnd");
    Register<HintWindow>("Quillfen.Liftora.View.UI.HintWindow.HintWindow");
    Register<JuiceBarLockedWindow>("Quillfen.Liftora.View.UI.JuiceBarLockedWindow");
    Register<ModalDialogViewModel>("Quillfen.Liftora.View.UI.Windows.Dialogs.ModalDialogViewModel");
    Register<ModalDialogWindow>("Quillfen.Liftora.View.UI.Windows.Dialogs.ModalDialogWindow");
    Register<ShowHintWindow>("Quillfen.Liftora.View.UI.HintWindow.ShowHintWindow");
    Register<StadiumLockedWindow>("Quillfen.Liftora.View.UI.StadiumLockedWindow");
    Register<UIObjLocalizedCustomMessage>("Quillfen.Liftora.View.UI.UIObjLocalizedCustomMessage");
}

// The game mode is ignored, so each mode gets the same binding.
void BindGym(Context& gym, GameMode) { gym.Bind<IModalDialog>().To<ModalDialog>(); }
}

// A const at namespace scope is private to its source file by default; extern lets other files
// link to it.
extern const Feature dialogsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
