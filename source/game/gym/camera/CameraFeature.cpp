#include "game/core/framework/Feature.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/camera/GlobalViewData.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() { Register<CameraController>("Quillfen.Liftora.View.CameraController"); }

void BindGym(Context& gym, GameMode) { gym.Bind<GlobalViewData>(); }
}

extern const Feature cameraFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
