/*
 * Connects the ads code to the program in three steps: class names, services of the app, and the
 * logic of each gym. The feature record at the end hands over these functions as pointers and runs
 * none of them itself.
 */
#include "game/core/framework/Feature.h"
#include "game/services/ads/AdsStartPopUpWindow.h"
#include "game/services/ads/Advertisements.h"
#include "game/services/ads/HouseAds.h"
#include "game/services/ads/MaxSdkAdProvider.h"
#include "game/services/ads/PresentationAdvertisements.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<AdsStartPopUpViewModel>("Quillfen.Liftora.View.UI.Windows.Tutorial.AdsStartPopUpViewModel");
    Register<AdsStartPopUpWindow>("Quillfen.Liftora.View.UI.Windows.Tutorial.AdsStartPopUpWindow");
    Register<Advertisements>("Quillfen.Liftora.Advertisement.Advertisements");
    Register<HouseAd>("Quillfen.Liftora.Ads.HouseAd");
    Register<PresentationAdvertisements>("Quillfen.Liftora.Ads.PresentationAdvertisements");
}

void BindApp(Context& app) {
    // HouseAds remembers loaded units and the open card in its own fields, so Load and Show must
    // reach the same object.
    app.Bind<IAdsMediation>().To<HouseAds>().Shared();
    app.Bind<IAdvertisementNetwork>().To<MaxSdkAdProvider>().Shared();
}

void BindGym(Context& gym, GameMode) { gym.Bind<LogicAdvertisements>(); }
}

extern const Feature adsFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
