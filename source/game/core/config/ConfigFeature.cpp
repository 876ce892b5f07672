#include "engine/Facts.h"
#include "engine/files/Folders.h"
#include "engine/files/Settings.h"
#include "game/core/config/ConfigFetcher.h"
#include "game/core/config/ConfigTypeFiller.h"
#include "game/core/config/ConfigurableProvider.h"
#include "game/core/config/Constraints.h"
#include "game/core/config/DataTables.h"
#include "game/core/config/FeaturesTester.h"
#include "game/core/config/IAbTester.h"
#include "game/core/framework/Feature.h"
#include "game/core/state/AppSettingsData.h"
#include "platform/configuration/FolderConfiguration.h"
#include "platform/configuration/IRemoteConfiguration.h"

namespace Quillfen::Liftora {

namespace {
void BindApp(Context& app) {
    app.Bind<DataTables>().To(DataTables::Instance()).Shared();
    app.Bind<IAbTester>().To<FeaturesTester>().Shared();
    app.Bind<Constraints>().Shared();
    app.Bind<IConfigurableProvider>().To<ConfigurableProvider>();
    app.BindEach<ConfigFetcher, ConfigTypeFiller>();
    const AppSettingsData* const settings = FindSettings<AppSettingsData>();
    if (settings ? settings->useRemoteConfig : !Facts::Current().isDebugBuild)
        app.Bind<IRemoteConfiguration>().To(Make<FolderConfiguration>(Folders::Persistent() / "configuration"));
}
}

extern const Feature configFeature{.bindApp = BindApp};

}
