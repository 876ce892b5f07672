/*
 * Registers the component classes of windows and their parts under the names by which files refer
 * to them. The string is the link, not the C++ name: a class can be renamed freely here, while a
 * changed string no longer matches the files that use the old one.
 */
#include "game/ui/windows/WindowClasses.h"

#include "game/ui/effects/TweenTransform.h"
#include "game/ui/input/TapBlocker.h"
#include "game/ui/loading/ModalConfirmWindow.h"
#include "game/ui/loading/NoInternetWindowView.h"
#include "game/ui/loading/OverlayUi.h"
#include "game/ui/loading/SaveConflictView.h"
#include "game/ui/loading/SplashScreenView.h"
#include "game/ui/views/ButtonInputHandler.h"
#include "game/ui/views/UIAnimator.h"
#include "game/ui/views/UIBaseViewListItem.h"
#include "game/ui/views/UIHintBehaviour.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/UnbuiltWindow.h"

namespace Quillfen::Liftora {

// Registration also decides what UnbuiltParts leaves out, since a listed part is dropped only
// while Classes::Find does not know its name. Taking a line away can therefore make a listed part
// vanish from the interface.
void RegisterWindowClasses() {
    Register<ButtonInputHandler>("Quillfen.Liftora.UIGeneric.ButtonInputHandler");
    Register<UIAnimator>("Quillfen.Liftora.UIGeneric.UIAnimator");
    Register<UIBaseHintableListItem>("Quillfen.Liftora.UIGeneric.UIBaseHintableListItem");
    Register<UIBaseViewListItem>("Quillfen.Liftora.UIGeneric.UIBaseViewListItem");
    Register<UIHintBehaviour>("Quillfen.Liftora.UIGeneric.UIHintBehaviour");
    Register<TapBlocker>("Quillfen.Liftora.View.UI.TapBlocker");
    Register<TweenTransform>("Quillfen.Liftora.View.Actions.TweenTransform");

    Register<ModalConfirmWindow>("Quillfen.Liftora.View.UI.ModalConfirmWindow");
    // The prefix differs from that of the neighbours; the whole string counts, and it need not
    // follow the C++ namespace.
    Register<NoInternetWindowView>("UI.CheckConnection.NoInternetWindowView");
    Register<OverlayUi>("Quillfen.Liftora.View.UI.OverlayUi");
    Register<SaveConflictView>("Quillfen.Liftora.View.UI.SaveConflictView");
    Register<SplashScreenView>("Quillfen.Liftora.View.UI.SplashScreenView");

    Register<GUIRoot>("Quillfen.Liftora.GuiRoot.GUIRoot");
    // Its kind comes from standsFor, which is set from outside. While that is unset it reports an
    // empty kind, so it does not make a named kind count as built.
    Register<UnbuiltWindow>("Quillfen.Liftora.View.UI.UnbuiltWindow");
}

}
