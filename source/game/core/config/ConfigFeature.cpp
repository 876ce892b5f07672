/*
 * Binds the parts of the configuration into the app's container and decides where remote texts
 * come from. Fetcher and filler are bound together, since the filler reads through the fetcher.
 * The remote service is bound last and only if wanted; the fetcher takes it as optional.
 */
#include "engine/Facts.h"
#include "engine/files/Folders.h"
#include "engine/files/Settings.h"
#include "game/core/config/ConfigFetcher.h"
#include "game/core/config/ConfigTrial.h"
#include "game/core/config/ConfigTypeFiller.h"
#include "game/core/config/ConfigurableProvider.h"
#include "game/core/config/Constraints.h"
#include "game/core/config/DataTables.h"
#include "game/core/config/FeaturesTester.h"
#include "game/core/config/IAbTester.h"
#include "game/core/framework/Feature.h"
#include "game/core/state/AppSettingsData.h"
#include "platform/ServiceSettings.h"
#include "platform/configuration/FolderConfiguration.h"
#include "platform/configuration/IRemoteConfiguration.h"
#include "platform/configuration/WebConfiguration.h"

namespace Quillfen::Liftora {

namespace {
void BindApp(Context& app) {
    // Binds the existing instance, so injected users and callers of DataTables::Instance() share
    // one object.
    app.Bind<DataTables>().To(DataTables::Instance()).Shared();
    app.Bind<IAbTester>().To<FeaturesTester>().Shared();
    app.Bind<Constraints>().Shared();
    app.Bind<IConfigurableProvider>().To<ConfigurableProvider>();
    app.BindEach<ConfigFetcher, ConfigTypeFiller>();
    app.Bind<ConfigTrial>().Shared();
    const AppSettingsData* const settings = FindSettings<AppSettingsData>();
    // The settings decide if there are any. Without them a debug build keeps to the shipped copy
    // and other builds ask the service.
    const bool usesRemote = settings ? settings->useRemoteConfig : !Facts::Current().isDebugBuild;
    if (!usesRemote) return;
    // Without an address, a folder on the device plays the part of the service.
    if (SettingsOf<ServiceSettings>().configurationUrl.empty())
        app.Bind<IRemoteConfiguration>().To(Make<FolderConfiguration>(Folders::Persistent() / "configuration"));
    else
        app.Bind<IRemoteConfiguration>().To<WebConfiguration>();
}
}

extern const Feature configFeature{.bindApp = BindApp};

}
