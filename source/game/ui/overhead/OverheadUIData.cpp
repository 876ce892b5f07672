/*
 * Each record pushes its state into an icon through the icon's setters and keeps nothing of the
 * icon. Buildings, equipment and every character state but Desire go through ShowState, which
 * takes the background from the state's name and the picture from its number; a desire and the
 * placement buttons are set up on their own.
 */
#include "game/ui/overhead/OverheadUIData.h"

#include "game/ui/overhead/ActionIcon.h"
#include "game/ui/overhead/EquipmentPlacementIcon.h"
#include "game/ui/overhead/OverheadUIIcon.h"

namespace Quillfen::Liftora {

namespace {
template <class State> void ShowState(ActionIcon& icon, State state, std::string label) {
    icon.SetBackground(NameOf(state));
    // The number indexes the icon's list, so the order of the enum matters. An empty entry leaves
    // the sprite as it was.
    if (std::string picture = icon.iconsImages()[static_cast<int>(state)]; !picture.empty())
        icon.SetIconSprite(std::move(picture));
    icon.SetLevelSprite({});
    icon.SetLabelText(std::move(label));
}
}

void OverheadUIDataBuildings::ApplyData(ActionIcon& icon) const { ShowState(icon, state, {}); }
void OverheadUIDataEquipment::ApplyData(ActionIcon& icon, std::string text) const {
    ShowState(icon, state, std::move(text));
}

void OverheadUIDataCharacter::ApplyData(ActionIcon& icon) const {
    if (OverheadUIIcon* const bubble = icon.GetObject().Get<OverheadUIIcon>())
        bubble->SetPays(state == State::Gold || state == State::Bucks);
    if (state != State::Desire) {
        // The range rests on the enum's order: Torso is 11 and Legs 14, so Cardio and Arms are
        // counted too, while plain Energy, 9, gets no number.
        const bool isCounted = state == State::EnergyMember || (state >= State::Torso && state <= State::Legs);
        return ShowState(icon, state, isCounted ? std::to_string(statRemaining) : "");
    }
    icon.SetBackground(NameOf(state));
    icon.SetIconSprite(icon.exerciseImages()[actionIcon]);
    icon.SetLevelSprite(icon.levelImages()[level]);
    icon.SetUpgradeRequired(equipmentUpgradeRequired);
}

void OverheadUIDataEquipmentPlacement::ApplyData(EquipmentPlacementIcon& icon) const {
    if (mode == Mode::InitialPlacement || mode == Mode::ConfirmCancelOnly) {
        icon.UseLeftCancelButton();
        icon.UseRightConfirmButton();
        icon.SetCancelActive(true);
        icon.SetConfirmActive(allowConfirm || mode == Mode::ConfirmCancelOnly);
    } else {
        // MovementStoreAllowed leaves the left button as it was; MovementNoSellOrStore picks the
        // sell button, which is then switched off below.
        if (mode != Mode::MovementStoreAllowed) icon.UseLeftSellButton();
        if (allowConfirm)
            icon.UseRightConfirmButton();
        else
            icon.UseRightCancelButton();
        icon.SetSellActive(mode != Mode::MovementNoSellOrStore);
    }
    icon.SetRotateEnabled(mode != Mode::ConfirmCancelOnly);
    icon.SetRotateActive(allowRotate);
}

}
