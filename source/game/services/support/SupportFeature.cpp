/*
 * Registers the rating and report windows and binds the services for platform, permissions and
 * reports, choosing where reports go from the settings.
 */
#include "engine/files/Settings.h"
#include "game/core/framework/Feature.h"
#include "game/services/support/RateUsWindow.h"
#include "game/services/support/UserReportWindow.h"
#include "game/services/support/UserReporting.h"
#include "platform/ServiceSettings.h"
#include "platform/reports/ReportUpload.h"
#include "platform/system/Permissions.h"
#include "platform/system/Platform.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    // The names are plain strings that do not follow the C++ namespaces, so renaming a class
    // leaves its registered name as it was.
    Register<RateUsViewModel>("Quillfen.Liftora.View.UI.Windows.RateUsViewModel");
    Register<RateUsWindow>("Quillfen.Liftora.View.UI.Windows.RateUsWindow");
    Register<UserReportWindow>("Quillfen.Liftora.View.UI.Windows.UserReport.UserReportWindow");
    Register<UserReportWindowViewModel>("Quillfen.Liftora.View.UI.Windows.UserReport.UserReportWindowViewModel");
}

void BindApp(Context& app) {
    // One shared DesktopPlatform answers for all five types, so whoever asks for a store opener or
    // for the social networks reaches the same object.
    app.Bind<Platform, IStoreOpener, ISocialNetworksProvider, IAdsKeysProvider, IOfferWallKeyProvider>()
        .To<DesktopPlatform>()
        .Shared();
    app.Bind<ISystemPermissions>().To<DesktopPermissions>().Shared();
    app.Bind<AndroidPermissionsRequester>().Shared();
    // The choice is made once, as the bindings are set up: without an address reports go to
    // ReportFolder, with one to ReportUpload.
    if (SettingsOf<ServiceSettings>().reportsUrl.empty())
        app.Bind<IReportService>().To<ReportFolder>().Shared();
    else
        app.Bind<IReportService>().To<ReportUpload>().Shared();
    app.Bind<IUserReporting>().To<UserReporting>().Shared();
}
}

extern const Feature supportFeature{.registerClasses = RegisterClasses, .bindApp = BindApp};

}
