#include "game/ui/overhead/EquipmentPlacementIcon.h"

#include "engine/interface/widgets/Button.h"
#include "game/ui/effects/Punch.h"

namespace Quillfen::Liftora {

namespace {
constexpr const char* buttonNames[] = {"Sell", "Rotate", "Confirm", "Cancel", "Cancel_left"};
}

void EquipmentPlacementIcon::OnWake() {
    Event<>* const events[] = {&onSellClick, &onRotateClick, &onConfirmClick, &onCancelClick, &onCancelClick};
    for (size_t at = 0; at < std::size(events); ++at)
        ButtonOf(buttonNames[at]).press.Add(this, [event = events[at]] { (*event)(); });
}

bool EquipmentPlacementIcon::OnBackKey() {
    if (ButtonOf("Cancel").button()) onCancelClick();
    return true;
}

Button& EquipmentPlacementIcon::ButtonOf(std::string_view name) const {
    return *Handle(Handle(GetObject().DeepChild(name))->Get<Button>());
}

void EquipmentPlacementIcon::Swap(std::string_view hidden, std::string_view shown) {
    ButtonOf(hidden).GetObject().SetActive(false);
    ButtonOf(shown).GetObject().SetActive(true);
}

void EquipmentPlacementIcon::SetCancelActive(bool active) {
    for (const char* const name : {"Cancel", "Cancel_left"}) ButtonOf(name).button.Set(active);
}

void EquipmentPlacementIcon::SetConfirmActive(bool active) { ButtonOf("Confirm").button.Set(active); }
void EquipmentPlacementIcon::SetSellActive(bool active) { ButtonOf("Sell").button.Set(active); }
void EquipmentPlacementIcon::SetRotateActive(bool active) { ButtonOf("Rotate").button.Set(active); }
void EquipmentPlacementIcon::PointOut() {
    for (const char* const name : buttonNames) Punch(ButtonOf(name).GetObject(), 1, 0.2f, 0.35f);
}

void EquipmentPlacementIcon::SetRotateEnabled(bool enabled) { ButtonOf("Rotate").GetObject().SetActive(enabled); }

}
