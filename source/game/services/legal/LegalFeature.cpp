#include "game/core/framework/Feature.h"
#include "game/services/legal/IUserLegal.h"
#include "game/services/legal/LegalStandIns.h"

namespace Quillfen::Liftora {

namespace {
void BindApp(Context& app) { app.Bind<LegalDataProvider>().Shared(); }

void BindGym(Context& gym, GameMode mode) {
    if (mode == GameMode::MainGame) {
        gym.Bind<IUserLegal>().To<UserLegal>();
    } else {
        gym.Bind<IUserLegal>().To<UserLegalStub>();
    }
}
}

extern const Feature legalFeature{.bindApp = BindApp, .bindGym = BindGym};

}
