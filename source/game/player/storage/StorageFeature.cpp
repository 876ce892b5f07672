/*
 * Makes the storage known to the game: its save record, its views and its signal are registered by
 * name, and each gym gets an IStorage that fits its mode. Only the main game gets the one that
 * counts and saves.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/player/storage/IStorage.h"
#include "game/player/storage/Storage.h"
#include "game/player/storage/StorageSignals.h"
#include "game/player/storage/StorageWindow.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    SaveInjector::Register<StorageSaveModel>();
    Register<StorageItemView>("Quillfen.Liftora.Storage.Views.StorageItemView");
    Register<StorageWindow>("Quillfen.Liftora.Storage.Views.StorageWindow");
    Register<StorageWindowViewModel>("Quillfen.Liftora.Storage.Views.StorageWindowViewModel");
    RegisterImplicit<StorageUpdatedSignal>("Quillfen.Liftora.Signals");
}

void BindGym(Context& gym, GameMode mode) {
    if (mode == GameMode::MainGame) {
        gym.Bind<IStorage>().To<Storage>();
    } else {
        gym.Bind<IStorage>().To<StorageStub>();
    }
}
}

// A const object at namespace scope is visible only in its own source file unless it is declared
// extern.
extern const Feature storageFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
