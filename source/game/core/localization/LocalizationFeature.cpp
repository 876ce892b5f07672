/*
 * Registers the class of the scene's provider and binds both providers by name in the app's
 * context, through the two functions that localizationFeature holds.
 */
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "game/core/framework/Feature.h"
#include "game/core/localization/ILocalizationDataProvider.h"
#include "game/core/localization/LocalizationDataProviders.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<InitialLocalizationDataProvider>("Quillfen.Liftora.Data.Localization.InitialLocalizationDataProvider");
}

void BindApp(Context& app) {
    // The first scene has to be loaded by now, since the object standing in it is bound, not a new
    // one.
    const Handle initialTexts = World::FindFirst<InitialLocalizationDataProvider>();
    app.Bind<ILocalizationDataProvider>(InitialLocalizationDataProvider::Name).To(*initialTexts).Shared();
    app.Bind<ILocalizationDataProvider>(DataTablesLocalizationDataProvider::Name)
        .To<DataTablesLocalizationDataProvider>()
        .PerRequest()
        .Shared();
}
}

// Without extern a const at this level would be visible in this file only.
extern const Feature localizationFeature{.registerClasses = RegisterClasses, .bindApp = BindApp};

}
