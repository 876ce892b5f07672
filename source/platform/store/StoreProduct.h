/*  A product of the store, as the store describes it at one moment.  */
#pragma once

#include "engine/values/Decimal.h"
#include "platform/Common.h"

#include <string>

namespace platform {

struct ProductMetadata {
    std::string localizedPriceString;
    Decimal localizedPrice;
    std::string isoCurrencyCode;
};

struct StoreProduct {
    std::string id;
    ProductMetadata metadata = {};
    /*  Both belong to a purchase that is paid and not confirmed yet, and are empty otherwise. The receipt is never
        logged.  */
    std::string transactionId = {}, receipt = {};
};

/*  A line of the list of products that ships with the game.  */
struct CatalogProduct {
    std::string id;
    Decimal defaultCost;
};

enum class PurchaseFailureReason {
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    Unknown,
};

enum class InitializationFailureReason { PurchasingUnavailable, NoProductsAvailable, AppNotKnown };

/*  What a test store asks: nothing, yes or no, or also how it shall go wrong.  */
enum class FakeStoreUiMode { Default, StandardUser, DeveloperUser };

}
