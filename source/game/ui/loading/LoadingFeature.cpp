/*
 * Joins the loading panels and their services to the framework through loadingFeature, which
 * carries one function that registers component classes by name and one that binds interfaces in
 * the app's context.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/storage/IConflictView.h"
#include "game/ui/loading/IModalConfirmWindow.h"
#include "game/ui/loading/ISplash.h"
#include "game/ui/loading/ModalConfirmWindow.h"
#include "game/ui/loading/NoInternetWindowView.h"
#include "game/ui/loading/OverlayUi.h"
#include "game/ui/loading/SaveConflictView.h"
#include "game/ui/loading/SplashScreenView.h"
#include "game/ui/loading/SplashWithTips.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<ModalConfirmWindow>("Quillfen.Liftora.View.UI.ModalConfirmWindow");
    Register<NoInternetWindowView>("UI.CheckConnection.NoInternetWindowView");
    Register<OverlayUi>("Quillfen.Liftora.View.UI.OverlayUi");
    Register<SaveConflictView>("Quillfen.Liftora.View.UI.SaveConflictView");
    Register<SplashScreenView>("Quillfen.Liftora.View.UI.SplashScreenView");
}

void BindApp(Context& app) {
    // Shared matters here: SplashWithTips keeps the step times and adds listeners when it is
    // injected, so a second instance would listen and log again.
    app.Bind<ISplash>().To<SplashWithTips>().Shared();
    app.Bind<IConflictView>().To<OverlayConflictView>().Shared();
    app.Bind<IModalConfirmWindow>().To<OverlayConfirmWindow>().Shared();
}
}

// Without extern, a const at namespace scope would be visible in this file only.
extern const Feature loadingFeature{.registerClasses = RegisterClasses, .bindApp = BindApp};

}
