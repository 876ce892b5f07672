/*
 * Plugs the special offers into the app and gym contexts. RegisterClasses registers the triggers,
 * the save model and the views; BindApp sets up the shufflable list with its signals; BindGym
 * chooses the offers provider by game mode. Signals are mapped to commands, so whoever sends one
 * needs no link to the code that answers it.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/shop/offers/IOffersProvider.h"
#include "game/shop/offers/OfferSignals.h"
#include "game/shop/offers/OfferViewModels.h"
#include "game/shop/offers/ShufflableOfferListProvider.h"
#include "game/shop/offers/SpecialOffersProvider.h"
#include "game/shop/offers/SpecialOffersWindow.h"
#include "game/shop/offers/Triggers.h"
#include "game/shop/offers/TryToBuySpecialOfferCommand.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    RegisterTriggers();
    SaveInjector::Register<SpecialOffersSaveModel>();
    // The registered names are spelled out, so renaming a C++ class leaves them as they are.
    Register<CrossPromoViewModel>("Quillfen.Liftora.View.UI.Windows.Offers.CrossPromoViewModel");
    Register<MultiOfferViewModel>("Quillfen.Liftora.View.UI.Windows.Offers.MultiOfferViewModel");
    Register<OfferThumbnailView>("Quillfen.Liftora.View.UI.Windows.Offers.OfferThumbnailView");
    Register<OfferViewModel>("Quillfen.Liftora.View.UI.Windows.Offers.OfferViewModel");
    Register<OfferWithResourcesViewModel>("Quillfen.Liftora.View.UI.Windows.Offers.OfferWithResourcesViewModel");
    Register<PromoOfferViewModel>("Quillfen.Liftora.View.UI.Windows.Offers.PromoOfferViewModel");
    Register<SpecialOffersViewModel>("Quillfen.Liftora.View.UI.Windows.Offers.SpecialOffersViewModel");
    Register<SpecialOffersWindow>("Quillfen.Liftora.View.UI.Windows.Offers.SpecialOffersWindow");
    RegisterImplicit<TryToBuyInGameOffer, OffersWindowClosed>("Quillfen.Liftora.Signals");
}

void BindApp(Context& app) {
    // Shared in the app context, so the commands below change one list, whichever gym is open.
    app.Bind<IShufflableOfferListProvider>().To<ShufflableOfferListProvider>().Shared();
    app.Bind<OfferRotation>().Shared();
    app.BindEachShared<InjectShufflableSignal, RemoveShufflableSignal, ShufflableListChangedSignal>();
    app.Map<InjectShufflableSignal>().To<InjectShufflableCommand>();
    app.Map<RemoveShufflableSignal>().To<RemoveShufflableCommand>();
}

void BindGym(Context& gym, GameMode mode) {
    gym.Bind<SpecialOfferStateChanged>();
    gym.Map<TryToBuyInGameOffer>().EndsWithContext().To<TryToBuySpecialOfferCommand>();
    if (mode == GameMode::MainGame) {
        gym.Bind<SpecialOffersProvider, IOffersProvider>();
        gym.Bind<IOfferViews>().To<OfferViews>();
        // SpecialOffersProvider injects this signal and IOfferViews, so both are bound where it
        // is.
        gym.Bind<OffersReadySignal>();
    } else {
        // Other modes still get an IOffersProvider, so code that injects one needs no check of the
        // mode.
        gym.Bind<IOffersProvider>().To<SpecialOffersEmptyStub>();
    }
}
}

// A const at namespace scope is local to its file unless it is declared extern.
extern const Feature offersFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
