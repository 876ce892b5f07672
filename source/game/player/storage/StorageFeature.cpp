#include "game/core/framework/Feature.h"
#include "game/player/storage/IStorage.h"
#include "game/player/storage/StorageSignals.h"
#include "game/player/storage/StorageStandIns.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() { RegisterImplicit<StorageUpdatedSignal>("Quillfen.Liftora.Signals"); }

void BindGym(Context& gym, GameMode mode) {
    if (mode == GameMode::MainGame) {
        gym.Bind<IStorage>().To<Storage>();
    } else {
        gym.Bind<IStorage>().To<StorageStub>();
    }
}
}

extern const Feature storageFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
