/*
 * Ties the legal services into the game through legalFeature, which holds the three functions
 * here. Window classes and the save model are registered by type, the texts are bound once for the
 * app, and the player's consent is bound for each gym. A RevokeConsentRequest in a gym runs
 * RevokeConsentCommand.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/services/legal/LegalCommands.h"
#include "game/services/legal/LegalSignals.h"
#include "game/services/legal/LegalWindows.h"
#include "game/services/legal/UserLegal.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<ConsentWindow>("Quillfen.Liftora.Legal.View.ConsentWindow");
    Register<ConsentWindowViewModel>("Quillfen.Liftora.Legal.View.ConsentWindowViewModel");
    Register<LegalTextPopUpViewModel>("Quillfen.Liftora.Legal.View.LegalTextPopUpViewModel");
    Register<TermsOfUseWindow>("Quillfen.Liftora.Legal.View.TermsOfUseWindow");
    Register<TermsOfUseWindowViewModel>("Quillfen.Liftora.Legal.View.TermsOfUseWindowViewModel");
    SaveInjector::Register<LegalSaveModel>();
}

void BindApp(Context& app) { app.Bind<LegalDataProvider>().Shared(); }

void BindGym(Context& gym, GameMode mode) {
    // Every mode but MainGame gets the stub, which answers false to everything and saves nothing.
    if (mode == GameMode::MainGame) {
        gym.Bind<IUserLegal>().To<UserLegal>();
    } else {
        gym.Bind<IUserLegal>().To<UserLegalStub>();
    }
    gym.Map<Signals::RevokeConsentRequest>().EndsWithContext().To<RevokeConsentCommand>();
}
}

extern const Feature legalFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
