/*
 * Listens for selected machines from Init on, and asks for the shop window at the sport equipment
 * when the piece is a sport machine that is still locked.
 */
#include "game/features/sport/SportShopOpener.h"

#include "game/gym/equipment/IEquipmentInfo.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/shop/catalog/view/ShopWindowOptions.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

void OpenSportShopWhenEquipmentSelected::Init() {
    equipmentInteractionProvider->onEquipmentSelected.Add(this,
                                                          &OpenSportShopWhenEquipmentSelected::OnEquipmentSelected);
}

void OpenSportShopWhenEquipmentSelected::OnEquipmentSelected(int, IEquipmentInfo& piece) {
    // An unlocked sport machine, or a locked one of another subtype, is left to other listeners.
    if (piece.GetEstateType().itemType != EstateType::Subtype::Sport || !piece.IsLocked()) return;
    const auto options = std::make_shared<ShopWindowOptions>();
    options->category = ShopItemType::SportEquipment;
    options->showEstateType = &piece.GetEstateType();
    windowWithOptionsRequest->Dispatch(WindowTypes::XShop(), options);
}

}
