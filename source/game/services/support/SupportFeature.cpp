#include "game/core/framework/Feature.h"
#include "platform/PlatformStandIns.h"
#include "platform/reports/IUserReporting.h"
#include "platform/store/IIapStore.h"

namespace Quillfen::Liftora {

namespace {
void BindApp(Context& app) {
    app.Bind<Platform, IStoreOpener, ISocialNetworksProvider, IOfferWallKeyProvider>().Shared();
    app.Bind<IUserReporting>().To<UserReporting>().Shared();
}
}

extern const Feature supportFeature{.bindApp = BindApp};

}
