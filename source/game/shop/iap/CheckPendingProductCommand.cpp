/*
 * Waits for the store's fetch to end, has it deliver the pending products and stays until the
 * payouts are done; after 29 waits of one second, or as soon as no usable store is found, it
 * releases the start.
 */
#include "game/shop/iap/CheckPendingProductCommand.h"

#include "engine/time/Waits.h"
#include "game/core/state/Game.h"
#include "game/shop/iap/PurchasePayout.h"
#include "platform/store/IIapStore.h"

namespace Quillfen::Liftora {

Task<> CheckPendingProductCommand::ExecuteAsync() {
    constexpr int patienceSeconds = 29;
    if (!game->IsInMainMode()) co_return;
    for (int waited = 0; !iapStore->FetchCompleted(); ++waited) {
        const bool hasNoStore = iapStore->NotLoggedIn() || (iapStore->CompletedInit() && !iapStore->IsInitialized());
        if (waited == patienceSeconds || hasNoStore) Release(); // the start goes on, and this waits beside it
        co_await RealSeconds(1);
    }
    iapStore->DeliverPendingProducts();
    while (purchasePayout->IsBusy()) co_await NextFrame();
}

}
