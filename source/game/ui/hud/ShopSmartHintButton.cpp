/*
 * Offers the shop when a selected guest's quest needs a machine that the gym has none of. Another
 * selection, a deselection or an opened window takes the hint away. The machine must be stored
 * before TryShow, which calls Init to draw its icon; a click later hands the same one to the shop.
 */
#include "game/ui/hud/ShopSmartHintButton.h"

#include "game/features/visitors/PersonVisitor.h"
#include "game/features/visitors/VisitorQuestLogic.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/PersonSignals.h"
#include "game/shop/catalog/view/ShopWindowOptions.h"
#include "game/ui/widgets/ResourcesProvider.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

void ShopSmartHintButton::Subscribe() {
    selectPersonSignal->AddListener(this, &ShopSmartHintButton::OnPersonSelected);
    windowOpened->AddListener(this, [this](WindowType) { TryHide(); });
}

Handle<const EstateType> ShopSmartHintButton::FindMissingEquipment(const Person& person) const {
    const auto* const visitor = dynamic_cast<const PersonVisitor*>(&person);
    if (!visitor || !visitor->VisitorQuest()) return nullptr;
    for (const auto& objective : visitor->VisitorQuest()->Objectives()) {
        const Exercise* const exercise = objective->GetExercise();
        if (!exercise || !exercise->equipment) continue;
        if (equipmentManager->GetEquipmentsCount({.estateTypeID = exercise->equipment->id}) == 0)
            return exercise->equipment;
    }
    return nullptr;
}

void ShopSmartHintButton::OnPersonSelected(const Handle<Person>& person, bool isSelected, bool) {
    const Handle<const EstateType> missing = person && isSelected ? FindMissingEquipment(*person) : nullptr;
    // No person, a deselection, a person without a quest and a guest who lacks nothing all end
    // here.
    if (!missing) return TryHide();
    estate_ = missing;
    TryShow();
}

void ShopSmartHintButton::Init() { icon()->SetIcon(ResourcesProvider::GetEquipmentIcon(estate_->locNameId)); }

void ShopSmartHintButton::OnClick() {
    // The bubble stays on screen while it shrinks, so a second press in that time still arrives
    // and is dropped here.
    if (!IsActive()) return;
    TryHide();
    windowWithOptionsRequest->Dispatch(WindowTypes::XShop(), ShopWindowOptions::AtMachine(estate_));
}

}
