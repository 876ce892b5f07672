/*
 * Hands the server's services to the containers through serverFeature. The bindings of the app are
 * shared, and its two save workers are told apart by SaveOrigin behind the one ISaveIoWorker; the
 * messaging classes are bound in each gym instead.
 */
#include "game/core/framework/Feature.h"
#include "game/services/server/LocalNetworkData.h"
#include "game/services/server/Messaging.h"
#include "game/services/server/ServerApi.h"
#include "game/services/server/ServerSaveWorkers.h"
#include "game/services/server/ServerSignals.h"
#include "game/services/server/Session.h"

namespace Quillfen::Liftora {

namespace {
void BindApp(Context& app) {
    app.Bind<IServerApi>().To<ServerApi>().Shared();
    app.BindEachShared<Session, LocalNetworkData>();
    app.Bind<ReplyingServerSaveWorker, ISaveIoWorker>(SaveOrigin::Remote).Shared();
    app.Bind<ISaveIoWorker>(SaveOrigin::Friend).To<FriendSaveIoWorker>().PerRequest().Shared();
}

void BindGym(Context& gym, GameMode) { gym.BindEach<Messaging, Signals::RefreshMessages>(); }
}

extern const Feature serverFeature{.bindApp = BindApp, .bindGym = BindGym};

}
