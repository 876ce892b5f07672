/*
 * Carries one repair from selection to the server's answer. Selecting a piece calls Begin, steps
 * sent by repairStepSignal raise the bar, and a full bar starts SendHelp. To close, the view model
 * deselects the piece, and the deselection signal hides the panel. Progress stays in repairs_ for
 * each piece, while equipId and percents describe the current one.
 */
#include "game/gym/equipment/view/FriendRepairPanel.h"

#include "engine/values/Random.h"
#include "game/core/audio/Sound.h"
#include "game/core/state/GymOwner.h"
#include "game/gym/equipment/EquipmentSignals.h"
#include "game/gym/equipment/IEquipmentActor.h"
#include "game/gym/equipment/IEquipmentInfo.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/services/network/Player.h"

namespace Quillfen::Liftora {

void FriendRepairPanel::OnWake() {
    equipmentSelected->AddListener(this, &FriendRepairPanel::OnEquipmentSelected);
    equipmentDeselected->AddListener(this, [this](Handle<IEquipmentActor>) { Hide(); });
}

void FriendRepairPanel::OnEquipmentSelected(Handle<IEquipmentActor> actor) {
    const bool asksForHelp = actor->EquipmentInfo()->State() == EquipmentState::BrokenHelpRequested;
    // Begin comes last because it changes the view model; its false keeps the panel shut.
    if (asksForHelp && !game->IsInMainMode() && ViewModel().Begin(actor->Id())) Show();
}

void FriendRepairPanelViewModel::OnWake() {
    repairStepSignal->AddListener(this, &FriendRepairPanelViewModel::OnRepairStep);
    equipmentStateChanged->AddListener(
        this, [this](Handle<IEquipmentInfo> piece, EquipmentState) { OnEquipmentStateChanged(piece); });
}

void FriendRepairPanelViewModel::OnEquipmentStateChanged(Handle<IEquipmentInfo> piece) {
    const bool isMended = piece->Id() == equipId() && piece->State() != EquipmentState::BrokenHelpRequested;
    if (isMended) equipmentManager->DeselectEquipment();
}

bool FriendRepairPanelViewModel::Begin(int id) {
    if (!repairs_.Has(id)) repairs_.Set(id, {Random::Shared().Whole(25, 45)});
    equipId.Set(id);
    percents.Set(repairs_[id].percents);
    return !repairs_[id].isSent;
}

void FriendRepairPanelViewModel::RepairStep() { repairStepSignal->Dispatch(equipId()); }

void FriendRepairPanelViewModel::OnRepairStep(int id) {
    // Steps come from the button and from taps in the gym; isSent drops those made while the
    // answer is awaited.
    if (id != equipId() || repairs_[id].isSent) return;
    // A share of 0.37 adds 5 + 3 = 8, but from 96 the bar stops at 100.
    percents.Set(std::min(full, percents() + 5 + static_cast<int>(10 * Random::Shared().Share())));
    repairs_[id].percents = percents();
    if (percents() == full) SendHelp(id).Detach();
}

Task<> FriendRepairPanelViewModel::SendHelp(int id) {
    repairs_[id].isSent = true;
    const bool hasArrived = co_await equipmentManager->ProvideHelp(gymOwner->Owner()->profileId, id);
    if (hasArrived) {
        Sound::Play("repaired");
        fixHelpProvided->Dispatch(id);
    } else {
        // The least step is 5, so 95 reaches 100 at once; the new entry also clears isSent.
        repairs_[id] = {almostFull}; // he has been told, and one tap tries again
    }
    // The player may have turned to another piece during the wait, and that one must stay
    // selected.
    if (id == equipId()) equipmentManager->DeselectEquipment();
}

}
