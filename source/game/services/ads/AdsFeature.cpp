#include "game/core/framework/Feature.h"
#include "game/services/ads/AdsStandIns.h"
#include "game/services/ads/Advertisements.h"
#include "game/services/ads/LogicAdvertisements.h"
#include "platform/PlatformStandIns.h"
#include "platform/ads/IAdsMediation.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<Advertisements>("Quillfen.Liftora.Advertisement.Advertisements");
    Register<PresentationAdvertisements>("Quillfen.Liftora.Ads.PresentationAdvertisements");
}

void BindApp(Context& app) {
    app.Bind<IAdsMediation>().To<HouseAds>().Shared();
    app.Bind<OfferWallRewarder>().Shared();
}

void BindGym(Context& gym, GameMode) { gym.Bind<LogicAdvertisements>(); }
}

extern const Feature adsFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
