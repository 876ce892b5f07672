/*
 * Opens the repair panel for a broken piece and carries out its buttons. A selection is checked
 * for state and game mode, then Init copies the piece's id, costs and help state into the bound
 * properties, and only then is the panel shown. Those values are a snapshot taken at selection.
 * The stored id ties later state changes and the reply of the help request to the right piece.
 */
#include "game/gym/equipment/view/RepairPanel.h"

#include "engine/files/Settings.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/state/Game.h"
#include "game/gym/equipment/EquipmentSignals.h"
#include "game/gym/equipment/IEquipmentActor.h"
#include "game/gym/equipment/IEquipmentInfo.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/services/network/NetworkCoreSettings.h"

namespace Quillfen::Liftora {

void RepairPanel::OnWake() {
    equipmentSelected->AddListener(this, &RepairPanel::OnEquipmentSelected);
    equipmentDeselected->AddListener(this, [this](Handle<IEquipmentActor>) { Hide(); });
}

void RepairPanel::OnEquipmentSelected(Handle<IEquipmentActor> actor) {
    const IEquipmentInfo& piece = *actor->EquipmentInfo();
    // A piece for which help was asked still opens the panel, so that the player can pay instead
    // of waiting. Once help has been received it no longer does.
    const bool needsRepair =
        piece.State() == EquipmentState::Broken || piece.State() == EquipmentState::BrokenHelpRequested;
    if (!needsRepair || !game->IsInMainMode()) return;
    ViewModel().Init(piece);
    Show();
}

void RepairPanelViewModel::OnWake() {
    equipmentStateChanged->AddListener(
        this, [this](Handle<IEquipmentInfo> piece, EquipmentState) { OnEquipmentStateChanged(piece); });
}

void RepairPanelViewModel::OnEquipmentStateChanged(Handle<IEquipmentInfo> piece) {
    const bool isMended = piece->Id() == equipmentId_ && piece->State() == EquipmentState::BrokenHelpReceived;
    // The id outlives the closing of the panel. Without the check for an active panel, a late
    // repair would drop whatever the player has selected since.
    if (isMended && panel->GetObject().IsActive()) equipmentManager->DeselectEquipment();
}

void RepairPanelViewModel::Init(const IEquipmentInfo& piece) {
    Debug::Log("Init panel for {0}", piece.Id());
    const Commodity cost = equipmentManager->RepairCost();
    equipmentId_ = piece.Id();
    resourcesCost.Set(cost.amount);
    resourcesAvailable.Set(equipmentManager->RepairResourcesAvailable());
    ravUroraCost.Set(CurrencyExchange::PriceInRavurora(cost.type));
    canAskForHelp.Set(SettingsOf<NetworkCoreSettings>().HasServer());
    helpAlreadyRequested.Set(piece.State() == EquipmentState::BrokenHelpRequested);
}

std::string RepairPanelViewModel::ResourcesString() const {
    const Color& color = IsEnoughResources() ? enoughColor() : lackingColor();
    // Only the amount in hand is coloured: with 3 of 5 it is a 3 in the lacking colour, followed
    // by a plain "/5".
    return Format("<color={0}>{1}</color>/{2}", color.Text(), resourcesAvailable(), resourcesCost());
}

std::string RepairPanelViewModel::Label() const {
    return Loc::Get(helpAlreadyRequested() ? "idRepairRequested" : "idRepairRequest");
}

void RepairPanelViewModel::BuyRepair() {
    // A player who cannot pay is told so, and must be able to select the piece again.
    if (!equipmentManager->StartRepairEquipmentRequest(equipmentId_)) equipmentManager->DeselectEquipment();
    panel->Hide();
}

Task<> RepairPanelViewModel::SendHelpRequest() {
    if (isNetworkRequestInProgress()) co_return;
    // Kept in a local because Init may put another piece into equipmentId_ while the request is
    // under way.
    const int id = equipmentId_;
    isNetworkRequestInProgress.Set(true);
    const bool wasSent = co_await equipmentManager->AskForHelpRequest(id);
    // Reset before the result is looked at, so that a failed request can be tried again.
    isNetworkRequestInProgress.Set(false);
    if (!wasSent) co_return;
    fixHelpRequested->Dispatch(id);
    // The signal above goes out for the piece that was asked about, but the label changes only if
    // that piece is still the one in the panel.
    if (id == equipmentId_) helpAlreadyRequested.Set(true);
}

void RepairPanelViewModel::ShareRequest() {
    fixHelpRequestShared->Dispatch();
    equipmentManager->DeselectEquipment();
    panel->Hide();
}

}
