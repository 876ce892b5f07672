#include "game/core/framework/Feature.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/RoomFactory.h"
#include "game/gym/rooms/RoomSignals.h"
#include "game/gym/rooms/RoomsStandIns.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() { RegisterImplicit<StyleUpdated>("Quillfen.Liftora.Signals"); }

void BindGym(Context& gym, GameMode mode) {
    gym.Bind<IRoomFactory>().To<RoomFactory>();
    gym.Bind<RoomCapacity>();
    if (mode == GameMode::MainGame) {
        gym.Bind<IRoomManager>().To<LogicRoomManagerGame>();
    } else {
        gym.Bind<IRoomManager>().To<LogicRoomManagerDemo>();
    }
}
}

extern const Feature roomsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
