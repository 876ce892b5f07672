#include "game/core/framework/Feature.h"
#include "game/gym/rooms/view/RoomViewStandIns.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() { Register<RoomsPresenter>("Quillfen.Liftora.Rooms.View.RoomsPresenter"); }

void BindGym(Context& gym, GameMode) {
    gym.Bind<IRoomActivator>().To<RoomActivator>().PerRequest();
    gym.Bind<RoomActivator>().PerRequest();
}
}

extern const Feature roomViewsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
