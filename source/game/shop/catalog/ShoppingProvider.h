/*  The registry of all shops. It also keeps what the catalogue saves: the paints that the player owns, the marks on
    items that a new level has brought, and the waits between two purchases of a sport resource.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/gym/rooms/RoomType.h"
#include "game/player/skip/ISkipSettings.h"
#include "game/shop/catalog/Shop.h"
#include "game/shop/catalog/ShopSaveModel.h"

namespace Quillfen::Liftora {

class FloorShopItem;
class IEquipmentManager;
class InAppPurchasesProcessor;
class IPlayerProfileManager;
class WallShopItem;
namespace Signals {
class LevelUpSignal;
class NewItemsCountUpdated;
}

class ShoppingProvider : public LogicComponent, public IPersistentOf<ShopSaveModel> {
public:
    ShoppingProvider();

    // Shops.
    /*  Add-ons register theirs while the gym's context is built.  */
    void RegisterShop(Owned<Shop> shop) { shops_.push_back(std::move(shop)); }
    /*  Builds all catalogues, once the save is loaded.  */
    void PrepareShops();
    const std::vector<Owned<Shop>>& AllShops() const { return shops_; } /* Nothing shipped uses it yet. */
    /*  These three give null where there is no such shop.  */
    Shop* GetShop(std::string_view name) const;
    Shop* GetShopForRoom(RoomType room) const { return GetShop(room == RoomType::Club ? Shop::Default : NameOf(room)); }
    template <class T> T* Get() const {
        for (const Owned<Shop>& shop : shops_)
            if (T* const wanted = dynamic_cast<T*>(shop.get())) return wanted;
        return nullptr;
    }
    Shop& GetDefaultShop() const { return *GetShop(Shop::Default); }
    /*  The one that sells packs for real money to this player.  */
    Shop& InAppShop() const;

    // For the items.
    const IEquipmentManager& EquipmentManager() const { return *equipmentManager; }
    int PlayerLevel() const;

    // Marks.
    const std::vector<NewItemType>& GetNew() const { return save_.newItems; }
    /*  Marks the whole category if it gets no ids.  */
    void MarkNewItemsAsSeen(ShopItemType category, const std::vector<int>& ids = {});

    // Paints.
    bool IsOwned(const FloorShopItem& item) const;
    bool IsOwned(const WallShopItem& item) const;
    void AddFloor(const FloorShopItem& item);
    void AddWall(const WallShopItem& item);

    // Sport resources.
    void AddTimerForItem(CommodityType resource);
    /*  Null when no wait runs.  */
    TimerFloat* GetTimerForItem(CommodityType resource);
    void RemoveTimerForItem(CommodityType resource);
    SharedSkipSettings SportResourceItemSkipSettings();

    void InitDefaultData() override { save_ = {}; }
    void OnLoadSkipped() override;
    bool Deserialize(ShopSaveModel save) override;
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;
    ShopSaveModel Serialize() override { return save_; }

private:
    void Start() override;
    void CleanUp() override;
    void DetectNewItems(int level);
    void AddPaint(std::vector<int>& owned, int id);
    void AnnounceNewItems() const;

    Inject<IEquipmentManager> equipmentManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<InAppPurchasesProcessor> purchasesProcessor{this};
    Inject<Signals::LevelUpSignal> levelUpSignal{this};
    Inject<Signals::NewItemsCountUpdated> newItemsCountUpdated{this};

    std::vector<Owned<Shop>> shops_;
    ShopSaveModel save_;
    int markedLevel_ = 0; /* up to here, what a level brings has been marked */
    SharedSkipSettings sportResourceSkipSettings_;
};

}
