#include "game/core/framework/Feature.h"
#include "game/shop/offers/IOffersProvider.h"
#include "game/shop/offers/OfferSignals.h"
#include "game/shop/offers/OffersStandIns.h"
#include "game/shop/offers/ShufflableOfferListProvider.h"
#include "game/shop/offers/SpecialOffersProvider.h"
#include "game/shop/offers/Triggers.h"
#include "game/shop/proteinbank/InteractableOfferSignals.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    RegisterTriggers();
    RegisterImplicit<TryToBuyInGameOffer, OffersWindowClosed>("Quillfen.Liftora.Signals");
}

void BindApp(Context& app) {
    app.Bind<IShufflableOfferListProvider>().To<ShufflableOfferListProvider>().Shared();
    app.BindEachShared<InjectShufflableSignal, RemoveShufflableSignal, ShufflableListChangedSignal>();
    app.Map<InjectShufflableSignal>().To<InjectShufflableCommand>();
    app.Map<RemoveShufflableSignal>().To<RemoveShufflableCommand>();
}

void BindGym(Context& gym, GameMode mode) {
    gym.Bind<Signals::PlayerDidSomethingForOffer>();
    gym.Bind<SpecialOfferStateChanged>();
    gym.Map<TryToBuyInGameOffer>().To<TryToBuySpecialOfferCommand>();
    if (mode == GameMode::MainGame) {
        gym.Bind<SpecialOffersProvider, IOffersProvider>();
        gym.Bind<OffersReadySignal>();
    } else {
        gym.Bind<IOffersProvider>().To<SpecialOffersEmptyStub>();
    }
}
}

extern const Feature offersFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
