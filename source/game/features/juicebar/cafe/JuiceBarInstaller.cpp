/*
 * Adds the café to the game in two steps: the config is registered with the application, the room
 * and the shop with the gym. The config resolves its inherited floors once, in PostProcess, and
 * the shop makes its items from the resulting list.
 */
#include "game/features/juicebar/cafe/JuiceBarInstaller.h"

#include "game/core/config/ConfigTypeFiller.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/gym/rooms/RoomFactory.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/shop/catalog/ShoppingProvider.h"

namespace Quillfen::Liftora {

void JuiceBarInstaller::InstallApplication(Context& app) { RegisterObjectToConfigure<JuiceBarConfig>(app); }

void JuiceBarInstaller::InstallSharedComponents(Context& gym) {
    gym.Get<IRoomFactory>().Register(RoomType::JuiceCafe,
                                     [](IRoomSetupDataInfo& info, std::optional<RoomData> data) -> Owned<Room> {
                                         return Make<JuiceCafeRoom>(info, std::move(data));
                                     });
    gym.Get<ShoppingProvider>().RegisterShop(gym.Create<JuiceBarShop>());
}

void JuiceBarConfig::Configure(ConfigTypeFiller& config) { config.Document("JuiceBar_FloorShop", floorsShop); }

void JuiceBarConfig::PostProcess() {
    const std::vector<InteriorShopConfig>& ofTheClub = DataTables::Instance().floorShop;
    // The exchange empties the list while the loop walks over the old rows, so the result is built
    // under the same name and in the same order. Of an inheriting row only the id counts; its own
    // price is dropped for the club's.
    for (const InteriorShopConfig& row : std::exchange(floorsShop, {})) {
        const auto inherited = std::ranges::find(ofTheClub, row.id, &InteriorShopConfig::id);
        if (!row.inheritFromDefaultShop)
            floorsShop.push_back(row);
        else if (inherited != ofTheClub.end())
            floorsShop.push_back(*inherited);
        else
            Debug::LogWarning("[Shop] The café inherits floor {0}, which the club does not sell; it is left out",
                              row.id);
    }
}

// A tenth of the multiplier that the balance data gives for equipment.
float JuiceBarShop::SellCoefficient() const { return DataTables::Instance().balanceData.equipment.sellMultiplier / 10; }

// Relies on PostProcess having run; before it, inheriting rows would still carry their own prices.
void JuiceBarShop::FillItems(const ShopSaveModel&) {
    for (const InteriorShopConfig& row : config->floorsShop)
        items_.push_back(Make<FloorShopItem>(row.id, row.priceConfig));
}

}
