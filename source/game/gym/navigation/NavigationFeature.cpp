#include "game/core/framework/Feature.h"
#include "game/gym/navigation/NavigationController.h"
#include "game/gym/navigation/NavigationStandIns.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<NavigationController>("Quillfen.Liftora.View.NavigationHelpers.NavigationController");
}

void BindGym(Context& gym, GameMode) {
    gym.Bind<IWorldPositionGetter>().To<WorldPositionGetter>();
    gym.Bind<ILookAtPositionGetter>().To<LookAtPositionGetter>();
    gym.Bind<ISpawnPositionGetter>().To<SpawnPositionGetter>();
    gym.BindEach<WorldPositionGetterFactory, LookAtPositionGetterFactory, SpawnPositionGetterFactory>();
}
}

extern const Feature navigationFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
