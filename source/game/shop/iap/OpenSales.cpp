#include "game/shop/iap/OpenSales.h"

#include "engine/container/Context.h"
#include "game/shop/bank/DynamicBankShopItem.h"
#include "game/shop/iap/PurchasePayout.h"
#include "game/ui/widgets/Icons.h"

namespace Quillfen::Liftora {
namespace {

/*  Stands in for an item that no shop has any more, or in whose place something else is sold.  */
class ItemAsSold : public InAppItem {
public:
    explicit ItemAsSold(const OpenSale& sale)
        : InAppItem(sale.inAppId, 0, "InApp.Header")
        , goods_(sale.goods) {}

    ShopItemType Type() const override { return ShopItemType::Bank; }
    std::string Category() const override { return "Bank"; }
    std::string Icon() const override { return Icons::General::SpecialOffer; }
    std::vector<Currency> Currencies() const override { return goods_.currencies; }
    std::vector<Commodity> Resources() const override { return goods_.resources; }

    void OnItemBought(const StoreProduct& product) override {
        ReportPurchase(product, "bank");
        for (const Currency& gain : goods_.currencies) ReportGain(gain, {"InAppPurchase", product.id});
        ReportRevenue(product, Category(), "Shop");
    }

private:
    const ItemPrice goods_;
};

}

void OpenSales::Open(InAppItem& item) {
    // Drops an earlier sale of the product, so that the searches by id have one match at most.
    Close(item.InAppId());
    OpenSale shown{.inAppId = item.InAppId(), .soldAs = item.SoldAs(), .goods = GoodsOf(item)};
    // The row lets MakeStandIn rebuild a pack as a pack, not as a plain ItemAsSold.
    if (const auto* const pack = dynamic_cast<const DynamicBankShopItem*>(&item)) shown.pack = pack->Row();
    sales_.push_back({.shown = std::move(shown), .item = &item});
}

void OpenSales::Close(const std::string& productId) {
    std::erase_if(sales_, [&](const Sale& sale) { return sale.shown.inAppId == productId; });
}

const OpenSale* OpenSales::Find(const std::string& productId) const {
    for (const Sale& sale : sales_)
        if (sale.shown.inAppId == productId) return &sale.shown;
    return nullptr;
}

Handle<InAppItem> OpenSales::FindItem(const std::string& productId, const std::vector<Handle<InAppItem>>& onSale) {
    const auto sale =
        std::ranges::find(sales_, productId, [](const Sale& each) -> const std::string& { return each.shown.inAppId; });
    const bool isOpen = sale != sales_.end();
    // If the sale was shown as "A" and the product now sells "B", the new item is passed over.
    // Without an open sale, or with no soldAs in it, the product id alone decides.
    const auto isMeant = [&](const Handle<InAppItem>& item) {
        return item && item->InAppId() == productId &&
               (!isOpen || sale->shown.soldAs.empty() || item->SoldAs() == sale->shown.soldAs);
    };
    if (isOpen && isMeant(sale->item)) return sale->item;
    if (const auto found = std::ranges::find_if(onSale, isMeant); found != onSale.end()) return *found;
    if (!isOpen) return nullptr;
    // Kept in the sale, so that a repeated answer gets the same object.
    if (!sale->standIn) sale->standIn = MakeStandIn(sale->shown);
    return sale->standIn;
}

Handle<InAppItem> OpenSales::MakeStandIn(const OpenSale& shown) {
    if (shown.pack) return standIns_.emplace_back(binder->Create<DynamicBankShopItem>(*shown.pack)).get();
    // Without a pack or any goods there is nothing to hand out, and FindItem then returns none.
    if (shown.goods.IsFree()) return nullptr;
    return standIns_.emplace_back(binder->Create<ItemAsSold>(shown)).get();
}

std::vector<OpenSale> OpenSales::Save() const {
    std::vector<OpenSale> saved;
    for (const Sale& sale : sales_) saved.push_back(sale.shown);
    return saved;
}

void OpenSales::Restore(std::vector<OpenSale> saved) {
    sales_.clear();
    // The item stays empty here, so FindItem turns to the items on sale first.
    for (OpenSale& sale : saved) sales_.push_back({.shown = std::move(sale)});
}

}
