/*
 * Passes the presses of the buttons around a placed piece on to the events of the icon, and
 * switches those buttons on, off or out of sight for its owner. Each button is found by its name
 * whenever it is needed. Both cancel buttons raise the same event, so listeners cannot tell them
 * apart, and the back key raises it as well.
 */
#include "game/ui/overhead/EquipmentPlacementIcon.h"

#include "engine/interface/widgets/Button.h"
#include "engine/pointer/PointerSystem.h"
#include "game/ui/effects/Punch.h"
#include "game/ui/widgets/TooltipView.h"

namespace Quillfen::Liftora {

void EquipmentPlacementIcon::OnWake() {
    const std::pair<const char*, Event<>*> buttons[] = {{"Sell", &onSellClick},
                                                        {"Rotate", &onRotateClick},
                                                        {"Confirm", &onConfirmClick},
                                                        {"Cancel", &onCancelClick},
                                                        {"Cancel_left", &onCancelClick}};
    // The lambda copies the pointer to the event, which is a member; the array itself is gone when
    // OnWake returns.
    for (const auto& [name, event] : buttons) ButtonOf(name).press.Add(this, [event] { (*event)(); });
    PointerSystem::Current().controlRefused.Add(this, &EquipmentPlacementIcon::OnRefused);
}

// The signal comes for other controls too, so the address is compared, and only the sell button
// gives a reason.
void EquipmentPlacementIcon::OnRefused(const Control& control) {
    if (&control == &ButtonOf("Sell")) TooltipPresenter::Tell(whyNotSold, ButtonOf("Sell").GetObject());
}

bool EquipmentPlacementIcon::OnBackKey() {
    // Asking one cancel button is enough, because SetCancelActive sets both alike. The result is
    // true even if the button is greyed and nothing is raised.
    if (ButtonOf("Cancel").button()) onCancelClick();
    return true;
}

// The template must have all five names used in OnWake, each with a Button, hidden or not.
Button& EquipmentPlacementIcon::ButtonOf(std::string_view name) const {
    return *GetObject().DeepChild(name)->Get<Button>();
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
void EquipmentPlacementIcon::SetRotateEnabled(bool enabled) { ButtonOf("Rotate").GetObject().SetActive(enabled); }

void EquipmentPlacementIcon::PointOut() {
    for (Button* const each : GetObject().GetAllBelow<Button>()) Punch(each->GetObject(), 1, 0.2f, 0.35f);
}

}
