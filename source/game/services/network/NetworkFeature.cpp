#include "game/core/framework/Feature.h"
#include "game/services/network/CheckConnectionWindowView.h"
#include "game/services/network/NetworkSignals.h"
#include "game/services/network/NetworkStandIns.h"
#include "platform/network/ReachabilityChecker.h"
#include "platform/time/DeviceTrustedTime.h"
#include "platform/time/ITrustedTime.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    Register<CheckConnectionWindowView>("UI.CheckConnection.CheckConnectionWindowView");
    Register<LocalReachabilityChecker>("platform.LocalReachabilityChecker");
    Register<PresentationCheckConnection>("Quillfen.Liftora.Presentation.Facades.PresentationCheckConnection");
}

void BindApp(Context& app) {
    app.Bind<XNetworkCore, INetworkStatusChecker>().Shared();
    app.Bind<ITrustedTime>().To<DeviceTrustedTime>().Shared();
    app.BindEachShared<NetworkStatusChanged, ReportNetworkStatus>();
}
}

extern const Feature networkFeature{.registerClasses = RegisterClasses, .bindApp = BindApp};

}
