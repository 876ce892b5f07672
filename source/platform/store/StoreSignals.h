/*  What the store tells the game.  */
#pragma once

#include "engine/container/Signal.h"
#include "platform/store/StoreProduct.h"

namespace platform {

/*  True if it sells.  */
class IapStoreInitComplete : public Signal<bool> {};
class PurchaseFailed : public Signal<StoreProduct, PurchaseFailureReason> {};

}
