/*  Buying for real money.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <functional>

namespace Quillfen::Liftora {

class InAppItem;
class StoreProduct;
enum class PurchaseFailureReason;

}

namespace Quillfen::Liftora::Signals {

class IapStoreInitComplete : public Signal<bool> {};
class TryToBuyInAppItem : public Signal<Handle<InAppItem>, std::function<void()>> {};
class TryToBuyInAppItemSilently : public Signal<Handle<InAppItem>> {};
class InAppTransactionSuccessful : public Signal<Handle<InAppItem>> {};
class InAppTransactionFailed : public Signal<Handle<InAppItem>> {};
class PurchaseFailed : public Signal<Handle<StoreProduct>, PurchaseFailureReason> {};

}
