/*
 * Registers the window classes and the generic UI pieces they stand beside, each under a full
 * dotted name. One call does it all, with no condition and no state kept here.
 */
#include "game/windows/WindowClasses.h"

#include "game/windows/ButtonInputHandler.h"
#include "game/windows/GUIRoot.h"
#include "game/windows/ModalConfirmWindow.h"
#include "game/windows/NoInternetWindowView.h"
#include "game/windows/OverlayUi.h"
#include "game/windows/SaveConflictView.h"
#include "game/windows/SplashScreenView.h"
#include "game/windows/TapBlocker.h"
#include "game/windows/TweenTransform.h"
#include "game/windows/UIAnimator.h"
#include "game/windows/UIBaseViewListItem.h"
#include "game/windows/UIHintBehaviour.h"
#include "game/windows/UnbuiltWindow.h"

namespace Quillfen::Liftora {

// The names cannot be worked out from the C++ types: all of these live in one namespace, while
// their texts name several, such as UIGeneric, View.UI and View.Actions.
void RegisterWindowClasses() {
    Register<ButtonInputHandler>("Quillfen.Liftora.UIGeneric.ButtonInputHandler");
    Register<UIAnimator>("Quillfen.Liftora.UIGeneric.UIAnimator");
    Register<UIBaseHintableListItem>("Quillfen.Liftora.UIGeneric.UIBaseHintableListItem");
    Register<UIBaseViewListItem>("Quillfen.Liftora.UIGeneric.UIBaseViewListItem");
    Register<UIHintBehaviour>("Quillfen.Liftora.UIGeneric.UIHintBehaviour");
    Register<TapBlocker>("Quillfen.Liftora.View.UI.TapBlocker");
    Register<TweenTransform>("Quillfen.Liftora.View.Actions.TweenTransform");

    Register<ModalConfirmWindow>("Quillfen.Liftora.View.UI.ModalConfirmWindow");
    // Unlike its neighbours, this name has no "Quillfen.Liftora" in front.
    Register<NoInternetWindowView>("UI.CheckConnection.NoInternetWindowView");
    Register<OverlayUi>("Quillfen.Liftora.View.UI.OverlayUi");
    Register<SaveConflictView>("Quillfen.Liftora.View.UI.SaveConflictView");
    Register<SplashScreenView>("Quillfen.Liftora.View.UI.SplashScreenView");

    // The namespace part is spelled "GuiRoot" and the class "GUIRoot"; the difference in case
    // belongs to the name.
    Register<GUIRoot>("Quillfen.Liftora.GuiRoot.GUIRoot");
    Register<UnbuiltWindow>("Quillfen.Liftora.View.UI.UnbuiltWindow");
}

}
