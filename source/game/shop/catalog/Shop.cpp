/*
 * Builds a shop's catalogue from the balance tables and the save. Prepare empties the list, has
 * FillItems add the goods and then the bank packs, and last gives each item its provider and
 * injections. Rows that fail their checks are left out. GetItems keeps the order of adding, so
 * moving a block in FillItems changes what callers see first.
 */
#include "game/shop/catalog/Shop.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/shop/bank/BankShopItem.h"
#include "game/shop/bank/DynamicBankShopItem.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/catalog/SportItems.h"
#include "game/shop/growthfund/GrowthFundInAppItem.h"
#include "game/shop/proteinbank/ProteinBankOffer.h"
#include "game/shop/proteinbank/ProteinBankOfferInAppItem.h"
#include "game/ui/widgets/ResourcesProvider.h"
#include "platform/store/IIapStore.h"

namespace Quillfen::Liftora {

namespace {
using Catalogue = std::vector<Owned<ShopItem>>;

template <class Item, class Row> void AddPieces(Catalogue& items, const std::vector<Row>& rows) {
    for (const Row& row : rows) {
        const auto kind = DataTables::Instance().GetEstateType(row.id);
        // Either a single price or a list of prices is enough; a row also needs its kind from the
        // tables.
        if (kind && (row.priceConfig || !row.multiPriceConfigs.empty()))
            items.push_back(Make<Item>(row, *kind));
        else
            Debug::LogError("[Shop] {0} ({1}) has no price or is not in the table Equipment; it is not sold", row.id,
                            row.name);
    }
}

/*  The paints that the player owns come first, and stay in the shop when the tables no longer sell them.  */
template <class Item>
void AddPaints(Catalogue& items, std::vector<int> owned, const std::vector<InteriorShopConfig>& rows,
               bool (*exists)(int id)) {
    // The list is a copy, so the ids dropped here stay in the save.
    std::erase_if(owned, std::not_fn(exists));
    for (const int id : owned) items.push_back(Make<Item>(id, ItemPrice::Default()));
    // With 3 and 7 owned and rows 1, 3 and 5, the shop gets 3, 7, 1, 5; the row for 3 is not added
    // twice.
    for (const InteriorShopConfig& row : rows)
        if (!std::ranges::count(owned, row.id)) items.push_back(Make<Item>(row.id, row.priceConfig));
}
}

void Shop::Prepare(const ShopSaveModel& saveModel) {
    // Pointers that GetItems gave out before must not be used after this.
    items_.clear();
    FillItems(saveModel);
    for (const Owned<ShopItem>& item : items_) {
        // Comes after FillItems, so the item methods that AddPack calls, such as IsValid, must not
        // need the provider or injected members.
        item->shoppingProvider_ = shoppingProvider.Get();
        binder->Inject(*item);
    }
}

float BaseShop::SellCoefficient() const { return DataTables::Instance().balanceData.equipment.sellMultiplier; }

void BaseShop::FillItems(const ShopSaveModel& saveModel) {
    const DataTables& tables = DataTables::Instance();
    AddPieces<EquipShopItem>(items_, tables.shopEquip);
    AddPieces<DecorShopItem>(items_, tables.shopDecor);
    AddPaints<FloorShopItem>(items_, saveModel.purchasedFloors, tables.floorShop, ResourcesProvider::FloorExists);
    AddPaints<WallShopItem>(items_, saveModel.purchasedWalls, tables.wallShop, ResourcesProvider::WallExists);
    AddPieces<SportEquipShopItem>(items_, tables.sportEquipment);
    for (const SportResourceConfig& row : tables.sportResources)
        if (row.priceConfig) items_.push_back(Make<SportResourceShopItem>(row));

    const DynamicBankConfig& dynamicBank = tables.dynamicBankConfig;
    for (const auto& row : dynamicBank.regularItems) AddPack(Make<DynamicBankShopItem>(row.inAppItem, row.itemName));
    // The day's gifts are listed too, because LogicDynamicBank can hand over only what it finds as
    // a shop item.
    for (const auto& row : dynamicBank.freeDailyItems) AddPack(Make<DynamicBankShopItem>(row.inAppItem));
    for (const auto& row : dynamicBank.adItems) AddPack(Make<DynamicBankShopItem>(row.inAppItem));
    // The modifier is null in DefaultShop and set in OneTimeOfferShop.
    for (const BankItemConfig& row : tables.bankConfig) AddPack(Make<BankShopItem>(row, PackModifier()));
    AddPack(Make<GrowthFundInAppItem>());
    for (const auto& [product, fullReward] : proteinBank->Products())
        AddPack(Make<ProteinBankOfferInAppItem>(product, fullReward));
}

void BaseShop::AddPack(Owned<InAppItem> pack) {
    // A free pack or one with a soft price needs no product in the store, so the store is asked
    // only about the others.
    const bool canBePaid = pack->IsFree() || pack->HasSoftPrice() || iapStore->IsInCatalog(pack->InAppId());
    // The return is needed: the pack has been moved away by then, and the warning below reads it.
    if (canBePaid && pack->IsValid()) return items_.push_back(std::move(pack));
    if (Id() == Default) // the other shop would say the same
        Debug::LogWarning("[Shop] The pack '{0}' names an unknown product or currency; it is not sold",
                          pack->InAppId());
}

}
