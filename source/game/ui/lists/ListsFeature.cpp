/*
 * Registers the scrolling list and its slot class under fixed names when the feature's
 * registerClasses is called.
 */
#include "game/core/framework/Feature.h"
#include "game/ui/lists/PooledScrollRect.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<PooledScrollRect>("Quillfen.Liftora.View.UI.PooledScrollRect");
    Register<DraggableItemWrapper>("Quillfen.Liftora.View.UI.DraggableItemWrapper");
}
}

extern const Feature listsFeature{.registerClasses = RegisterClasses};

}
