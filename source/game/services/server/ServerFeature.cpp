#include "game/core/framework/Feature.h"
#include "game/services/server/IServerApi.h"
#include "game/services/server/LocalNetworkData.h"
#include "game/services/server/Messaging.h"
#include "game/services/server/ServerSignals.h"
#include "game/services/server/ServerStandIns.h"
#include "game/services/server/Session.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void BindApp(Context& app) {
    app.Bind<IServerApi>().To<ServerApi>().Shared();
    app.BindEachShared<Session, LocalNetworkData>();
}

void BindGym(Context& gym, GameMode) { gym.BindEach<Messaging, RefreshMessages>(); }
}

extern const Feature serverFeature{.bindApp = BindApp, .bindGym = BindGym};

}
