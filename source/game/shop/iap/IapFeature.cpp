/*
 * Wires real-money purchases into the game by handing three functions to the feature descriptor at
 * the end. The app context gets the store, its test front and the store's signals, while each gym
 * gets its own processor, sales and payouts. A store signal bound in the app thus reaches the
 * commands that a gym maps to it.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/shop/iap/IapSignals.h"
#include "game/shop/iap/InAppPurchasesProcessor.h"
#include "game/shop/iap/InAppSuccessfulWindow.h"
#include "game/shop/iap/OfferWallRewarder.h"
#include "game/shop/iap/OpenSales.h"
#include "game/shop/iap/PurchaseCommands.h"
#include "game/shop/iap/PurchasePayout.h"
#include "game/shop/iap/TestStore.h"
#include "platform/system/Platform.h"

namespace Quillfen::Liftora {
namespace {

using namespace Signals;

void RegisterClasses() {
    SaveInjector::Register<PurchasesSaveModel>();
    // The names are plain text and don't follow the C++ namespaces, so renaming a class leaves its
    // registered name as it was.
    Register<TestStoreDialog>("Quillfen.Liftora.IAP.TestStoreDialog");
    Register<InAppSuccessfulWindow>("Quillfen.Liftora.View.UI.Windows.InAppSuccessfulWindow");
    Register<InAppSuccessfulWindowAnimationView>("Quillfen.Liftora.View.UI.Windows.InAppSuccessfulWindowAnimationView");
    Register<InAppSuccessfulWindowViewModel>("Quillfen.Liftora.View.UI.Windows.InAppSuccessfulWindowViewModel");
    Register<OfferWallRewardWindow>("Quillfen.Liftora.View.UI.Windows.OfferWall.OfferWallRewardWindow");
    Register<OfferWallRewardWindowViewModel>(
        "Quillfen.Liftora.View.UI.Windows.OfferWall.OfferWallRewardWindowViewModel");
}

void BindApp(Context& app) {
    app.Bind<IStoreSetup>().To<StoreSetup>().Shared();
    app.Bind<ITestStoreFront>().To<TestStoreFront>().Shared();
    app.Bind<IStoreService, IOnlineServices>().To<LocalStore>().Shared();
    // The manager is created while this line runs, so the app must already be able to supply
    // Platform.
    app.Bind<IIapStore>().To(app.Get<Platform>().CreateInAppManager()).Shared();
    app.Bind<OfferWallRewarder>().Shared();
    app.BindEachShared<IapStoreInitComplete, PurchaseFailed, InAppTransactionFailed, InAppTransactionSuccessful>();
}

// The mode is left unnamed because the bindings are the same for all modes.
void BindGym(Context& gym, GameMode) {
    gym.Bind<InAppPurchasesProcessor, IShopPurchaseProtocol<InAppItem>>().Shared();
    gym.BindEach<OpenSales, PurchasePayout>();
    gym.Bind<OfferWallPayer>().Shared();

    gym.Map<TryToBuyInAppItem>().EndsWithContext().To<TryToBuyInAppItemCommand>();
    gym.Map<TryToBuyInAppItemSilently>().EndsWithContext().To<TryToBuyInAppItemSilentlyCommand>();
    gym.Map<InAppTransactionSuccessful>().EndsWithContext().To<OpenIapSuccessfullWindowIfItDoesntExist>();
    gym.Map<PurchaseFailed>().To<PurchaseFailedCommand>();
}

}

extern const Feature iapFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
