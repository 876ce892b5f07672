/*
 * Registers the classes that are looked up by name and binds the app's network services. The one
 * choice made here is the source of trusted time, which depends on the service settings.
 */
#include "engine/files/Settings.h"
#include "game/core/framework/Feature.h"
#include "game/services/network/CheckConnectionWindowView.h"
#include "game/services/network/NetworkSignals.h"
#include "game/services/network/XNetworkCore.h"
#include "platform/ServiceSettings.h"
#include "platform/network/WebReachabilityChecker.h"
#include "platform/time/DeviceTrustedTime.h"
#include "platform/time/GoogleCloudTimeProvider.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    // The text is the key under which the class is found, so it must stay the same when the C++
    // class is renamed or moved.
    Register<CheckConnectionWindowView>("UI.CheckConnection.CheckConnectionWindowView");
    Register<WebReachabilityChecker>("platform.WebReachabilityChecker");
    Register<PresentationCheckConnection>("Quillfen.Liftora.Presentation.Facades.PresentationCheckConnection");
}

void BindApp(Context& app) {
    app.Bind<XNetworkCore, INetworkStatusChecker>().Shared();
    app.Bind<HttpClient>().Shared();
    // With no address to ask for the time, the device's own provider serves; users of ITrustedTime
    // need not know which one they have.
    if (SettingsOf<ServiceSettings>().timeUrl.empty())
        app.Bind<ITrustedTime>().To<DeviceTrustedTime>().Shared();
    else
        app.Bind<ITrustedTime>().To<GoogleCloudTimeProvider>().Shared();
    app.BindEachShared<NetworkStatusChanged, ReportNetworkStatus>();
}
}

extern const Feature networkFeature{.registerClasses = RegisterClasses, .bindApp = BindApp};

}
