/*
 * Plugs the gym's camera into the game: one function registers its view classes by full name, the
 * other binds what a gym's context must hold for them.
 */
#include "game/core/framework/Feature.h"
#include "game/gym/camera/DragController.h"
#include "game/gym/camera/GlobalViewSwitcher.h"
#include "game/gym/camera/ViewReturn.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<CameraController>("Quillfen.Liftora.View.CameraHelpers.CameraController");
    Register<DragController>("Quillfen.Liftora.View.Inputs.DragController");
    Register<GlobalViewSwitcher>("Quillfen.Liftora.View.CameraHelpers.GlobalViewSwitcher");
    Register<ViewReturn>("Quillfen.Liftora.View.CameraHelpers.ViewReturn");
}

// GlobalViewSwitcher has it injected, so it is bound whatever the GameMode.
void BindGym(Context& gym, GameMode) { gym.Bind<GlobalViewData>(); }
}

extern const Feature cameraFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
