/*
 * Turns taps on a selected piece into repair steps and picks the icons of a friend's gym. Steps
 * leave as repairStepSignal, which the view model of the repair panel counts, so neither class
 * needs to know the other.
 */
#include "game/gym/equipment/view/PresentationEquipmentManagerDemo.h"

#include "engine/Log.h"
#include "game/gym/equipment/EquipmentSignals.h"
#include "game/gym/equipment/view/EquipmentLook.h"
#include "game/ui/overhead/ActionIcon.h"

namespace Quillfen::Liftora {

void PresentationEquipmentManagerDemo::OnReselectEvent(int id) {
    Log::Info("On reselection event"); // every tap of a repair comes here
    const EquipmentActor* const actor = FindActor(id);
    // Reselecting a piece in another state is no repair step.
    if (!actor || actor->EquipmentInfo()->State() != EquipmentState::BrokenHelpRequested) return;
    actor->Look().Ping();
    repairStepSignal->Dispatch(id);
}

void PresentationEquipmentManagerDemo::UpdateOverheadUI(EquipmentActor& actor) {
    const IEquipmentInfo& piece = *actor.EquipmentInfo();
    if (piece.State() == EquipmentState::BrokenHelpRequested) {
        // Holds the id, not the actor, so a click looks the actor up afresh.
        const auto select = [this, id = actor.Id()] {
            SelectEquipmentRequest(id, /*allowDeselectionIfSelected=*/false);
        };
        ShowActionIcon(actor, OverheadUIDataEquipment::State::HelpRequested).OnClick().Add(this, select);
    } else if (piece.State() == EquipmentState::BrokenHelpReceived && piece.latestFixedMessage) {
        ShowFixedIcon(actor);
    } else {
        actor.RemoveOverheadUIIcon();
    }
}

}
