/*
 * Registers the painting window, its strip cells and the style window, each with its view model
 * where it has one, under fixed names, once the function held by the feature is called.
 */
#include "game/core/framework/Feature.h"
#include "game/shop/customize/GymCustomizeWindow.h"
#include "game/shop/customize/InteriorDraggable.h"
#include "game/shop/customize/StyleWindow.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<GymCustomizeWindow>("Quillfen.Liftora.View.UI.Windows.Customize.GymCustomizeWindow");
    Register<GymCustomizeViewModel>("Quillfen.Liftora.View.UI.Windows.Customize.GymCustomizeViewModel");
    Register<InteriorDraggable>("Quillfen.Liftora.View.UI.InteriorDraggable");
    Register<StyleWindow>("Quillfen.Liftora.View.UI.Windows.StyleWindow");
    Register<StyleWindowViewModel>("Quillfen.Liftora.View.UI.Windows.StyleWindowViewModel");
}
}

// RegisterClasses has no linkage outside this file, so this object is the way to it.
extern const Feature customizeFeature{.registerClasses = RegisterClasses};

}
