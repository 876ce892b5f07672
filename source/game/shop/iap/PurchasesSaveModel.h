/*  The component of a save that records purchases for real money.  */
#pragma once

#include "engine/values/DateTime.h"
#include "engine/values/Decimal.h"
#include "game/Common.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

struct PurchaseHistoryItem {
    std::string inAppId;
    std::string platform;
    std::string store;
    DateTime purchaseDate;
    std::string transactionId; /* empty if the store gave none */
    std::string appVersion;
    Decimal moneySpent;
    static void Describe(RecordType& record);
};

struct PurchasesSaveModel {
    static constexpr std::string_view SaveComponent = "InAppPurchases";
    std::vector<PurchaseHistoryItem> purchaseHistory;
    std::optional<std::vector<std::string>> pendingPurchases;
    static void Describe(RecordType& record);
};

}
