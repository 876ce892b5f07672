/*
 * Ties the members of the purchase records to the names they bear in a save. The root record
 * reaches the other two through its lists, so each type names only its own fields. The names are
 * separate strings: a member may be renamed freely, but a changed string no longer matches what
 * older saves hold.
 */
#include "game/shop/iap/PurchasesSaveModel.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void PurchaseHistoryItem::Describe(RecordType& record) {
    record.Field("inAppId", &PurchaseHistoryItem::inAppId);
    record.Field("platform", &PurchaseHistoryItem::platform);
    record.Field("store", &PurchaseHistoryItem::store);
    record.Field("purchaseDate", &PurchaseHistoryItem::purchaseDate);
    record.Field("transactionId", &PurchaseHistoryItem::transactionId);
    record.Field("appVersion", &PurchaseHistoryItem::appVersion);
    record.Field("moneySpent", &PurchaseHistoryItem::moneySpent);
}

void OpenSale::Describe(RecordType& record) {
    record.Field("inAppId", &OpenSale::inAppId);
    record.Field("soldAs", &OpenSale::soldAs).OmitWhen();
    record.Field("goods", &OpenSale::goods);
    record.Field("pack", &OpenSale::pack).OmitWhen();
}

void PurchasesSaveModel::Describe(RecordType& record) {
    record.Field("purchaseHistory", &PurchasesSaveModel::purchaseHistory);
    // Being an optional list, this one can tell "no list" from "an empty list"; openSales below
    // cannot.
    record.Field("pendingPurchases", &PurchasesSaveModel::pendingPurchases);
    record.Field("openSales", &PurchasesSaveModel::openSales).OmitWhen();
    record.Field("offerWallPayment", &PurchasesSaveModel::offerWallPayment).OmitWhen();
    record.Keep(&PurchasesSaveModel::unread);
}

}
