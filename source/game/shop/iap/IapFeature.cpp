#include "game/core/framework/Feature.h"
#include "game/shop/catalog/IShopPurchaseProtocol.h"
#include "game/shop/iap/IapSignals.h"
#include "game/shop/iap/IapStandIns.h"
#include "game/shop/iap/InAppPurchasesProcessor.h"
#include "platform/PlatformStandIns.h"
#include "platform/store/IIapStore.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void BindApp(Context& app) {
    app.Bind<IIapStore, IOnlineServices>().To<LocalStore>().Shared();
    app.BindEachShared<IapStoreInitComplete, PurchaseFailed, InAppTransactionFailed, InAppTransactionSuccessful>();
}

void BindGym(Context& gym, GameMode) {
    gym.Bind<InAppPurchasesProcessor, IShopPurchaseProtocol<InAppItem>>();
    gym.Bind<IInAppModifierProvider>().To<InAppModifierProvider>();
    gym.Map<TryToBuyInAppItem>().To<TryToBuyInAppItemCommand>();
    gym.Map<TryToBuyInAppItemSilently>().To<TryToBuyInAppItemSilentlyCommand>();
    gym.Map<InAppTransactionSuccessful>().To<OpenIapSuccessfullWindowIfItDoesntExist>();
    gym.Map<PurchaseFailed>().To<PurchaseFailedCommand>();
}
}

extern const Feature iapFeature{.bindApp = BindApp, .bindGym = BindGym};

}
