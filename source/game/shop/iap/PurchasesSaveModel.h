/*  The component of a save that records purchases for real money.  */
#pragma once

#include "engine/records/Unread.h"
#include "engine/values/DateTime.h"
#include "engine/values/Decimal.h"
#include "game/player/economy/ItemPrice.h"
#include "game/shop/bank/DynamicBankConfig.h"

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

/*  What the player was shown as he went to the store, kept until he gets it: the tables may have changed by then.  */
struct OpenSale {
    std::string inAppId;
    std::string soldAs; /* InAppItem::SoldAs; empty in older saves, which then mean whatever is sold now */
    ItemPrice goods;
    std::optional<DynamicBankInAppItem> pack; /* of the dynamic bank, which notes more of it than its goods */
    static void Describe(RecordType& record);
    bool operator==(const OpenSale&) const = default;
};

struct PurchasesSaveModel {
    static constexpr std::string_view SaveComponent = "InAppPurchases";
    std::vector<PurchaseHistoryItem> purchaseHistory;
    std::optional<std::vector<std::string>> pendingPurchases;
    std::vector<OpenSale> openSales;
    std::string offerWallPayment; /* the last that has been paid */
    Unread unread;                /* sales of what only another version of the game knows */
    static void Describe(RecordType& record);
};

}
