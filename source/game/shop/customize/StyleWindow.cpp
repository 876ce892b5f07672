/*
 * Fills the style window's bound properties from the club's room, its capacity figures and the
 * gym's equipment, and carries out the window's two buttons. Refresh makes the whole readout in
 * one pass, with CountDecor supplying the decor part. The values are copies taken at that moment,
 * so a later change of the gym shows only after another Refresh. Decor is reached by a signal that
 * asks for the shop, while expanding hides this window and hands over to the club's view.
 */
#include "game/shop/customize/StyleWindow.h"

#include "game/core/framework/Constants.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/Selections.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/gym/rooms/RoomCapacity.h"
#include "game/gym/rooms/view/RoomView.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/catalog/view/ShopWindowOptions.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

void StyleWindowViewModel::Refresh() {
    constexpr RoomType club = RoomType::Club;
    const int reached = roomCapacity->GetNormalStylePoints(club), width = roomCapacity->GetNormalStylePointsMax(club);
    styleLevel.Set(RoomCapacity::GetStyleLevel(roomCapacity->GetTotalStylePoints(club)));
    // A width of 0 or less leaves nothing to divide by: the slider then stands full and the text
    // below says max. Otherwise 30 points of 120 give 0.25; without the casts the integer division
    // would give 0.
    styleSlider.Set(width > 0 ? static_cast<float>(reached) / static_cast<float>(width) : 1);
    styleValue.Set(width > 0 ? PrintHelper::OutOf(reached, width) : Loc::Get("idMax"));
    gymSizeText.Set(
        Loc::Get("styleWindowCurrentGymSize", PrintHelper::FormatCurrencyAmount(roomManager->Get(club).SizeInCells())));
    gymSizeStylePoints.Set(roomCapacity->GetTotalExpandStylePoints(club));
    CountDecor();

    const auto isInReach = [this](const DecorShopItem* item) {
        return item->Estate().levelRequirement <= playerProfile->Level();
    };
    // One decor item within the player's level is enough; a shop without decor gives false.
    isDecorAvailable.Set(std::ranges::any_of(shop->GetDefaultShop().GetItems<DecorShopItem>(), isInReach));
}

void StyleWindowViewModel::CountDecor() {
    int count = 0, points = 0;
    for (const auto& [id, piece] : equipmentManager->Equipments()) {
        // Decor in any state but Idle adds neither to the count nor to the points.
        if (piece->GetEstateType().itemType != EstateType::Subtype::Decor || piece->State() != EquipmentState::Idle)
            continue;
        ++count;
        points += piece->GetEstateType().style;
    }
    decorsCountText.Set(Loc::Get("styleWindowCurrentDecors", PrintHelper::FormatCurrencyAmount(count)));
    decorPoints.Set(points);
}

void StyleWindowViewModel::ShowDecor() {
    const auto options = std::make_shared<ShopWindowOptions>();
    options->category = ShopItemType::Decor;
    windowWithOptionsRequest->Dispatch(WindowTypes::XShop(), options);
}

void StyleWindowViewModel::ShowExpand() {
    const Handle<RoomView> club = dynamic_cast<RoomView*>(roomManager->GetView(RoomType::Club).Get());
    windowHideRequest->Dispatch();
    selections->EndAll(); // with a selection, StartExpand would only end that
    club->StartExpand();
}

}
