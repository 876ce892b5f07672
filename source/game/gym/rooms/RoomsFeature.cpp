/*
 * Plugs the rooms into the game through one Feature record with two functions. The first registers
 * classes and the save model by name, the second binds the room services into the context of a
 * gym. The game mode matters only for the choice of the room manager.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/gym/rooms/LogicRoomManager.h"
#include "game/gym/rooms/RoomCapacity.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/gym/rooms/RoomFactory.h"
#include "game/gym/rooms/RoomSignals.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

// The strings are the names under which the classes are registered; whatever refers to a class by
// such a name depends on its exact spelling.
void RegisterClasses() {
    RegisterImplicit<StyleUpdated>("Quillfen.Liftora.Signals");
    Register<RoomConductor>("Quillfen.Liftora.Rooms.View.RoomConductor");
    SaveInjector::Register<RoomsSaveModel>();
}

void BindGym(Context& gym, GameMode mode) {
    gym.Bind<IRoomFactory>().To<RoomFactory>();
    gym.Bind<RoomCapacity>();
    // Whoever asks for IRoomManager gets the game's or the demo's manager without knowing which.
    // Every mode other than MainGame takes the demo one.
    if (mode == GameMode::MainGame) {
        gym.Bind<IRoomManager>().To<LogicRoomManagerGame>();
    } else {
        gym.Bind<IRoomManager>().To<LogicRoomManagerDemo>();
    }
}
}

// A const object at namespace scope is visible only in its own source file by default; extern is
// what lets others link to this one.
extern const Feature roomsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
