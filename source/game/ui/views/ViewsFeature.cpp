/*
 * Ties five component classes to their full dotted names, in one function that is handed out
 * through a Feature.
 */
#include "game/core/framework/Feature.h"
#include "game/ui/views/ButtonInputHandler.h"
#include "game/ui/views/UIAnimator.h"
#include "game/ui/views/UIBaseViewListItem.h"
#include "game/ui/views/UIHintBehaviour.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<ButtonInputHandler>("Quillfen.Liftora.UIGeneric.ButtonInputHandler");
    Register<UIAnimator>("Quillfen.Liftora.UIGeneric.UIAnimator");
    Register<UIBaseHintableListItem>("Quillfen.Liftora.UIGeneric.UIBaseHintableListItem");
    Register<UIBaseViewListItem>("Quillfen.Liftora.UIGeneric.UIBaseViewListItem");
    Register<UIHintBehaviour>("Quillfen.Liftora.UIGeneric.UIHintBehaviour");
}
}

// A const at namespace scope is private to its file by default, so extern is what lets others link
// to it.
extern const Feature viewsFeature{.registerClasses = RegisterClasses};

}
