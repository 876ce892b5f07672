/*
 * Handles a visitor's taps and his help in a friend's gym. At most one piece is selected, held in
 * selected_, and it must be waiting for help at the moment it is chosen. Help goes to the server,
 * except for one built-in gym that is repaired on the spot.
 */
#include "game/gym/equipment/EquipmentManagerDemo.h"

#include "engine/Log.h"
#include "engine/files/Settings.h"
#include "game/gym/equipment/EquipmentEvents.h"
#include "game/services/network/NetworkCoreSettings.h"
#include "game/services/server/IServerApi.h"
#include "game/services/server/Messaging.h"

namespace Quillfen::Liftora {

bool EquipmentManagerDemo::SelectEquipmentRequest(int id) {
    Log::Info("SelectEquipment request"); // every tap of a repair comes here
    Equipment* const piece = FindEquipmentById(id);
    if (piece && selected_ == piece) {
        Log::Info("Reselecting");
        EquipmentReselectionEvent::Send(*piece);
        return true;
    }
    const bool needsHelp = piece && piece->State() == EquipmentState::BrokenHelpRequested;
    // The new selection is stored before the event goes out, so listeners that ask for the
    // selected id do not get the old one.
    if (const Handle before = std::exchange(selected_, needsHelp ? piece : nullptr))
        EquipmentSelectionEvent::Send(*before, /*selected=*/false);
    // A tap on a piece that needs no help still clears the selection but reports false; only the
    // plain request to deselect, -1, succeeds here.
    if (!needsHelp) return id == -1;
    Log::Info("sending equip select event");
    EquipmentSelectionEvent::Send(*piece, /*selected=*/true);
    return true;
}

Task<bool> EquipmentManagerDemo::ProvideHelp(std::string friendId, int id) {
    if (friendId == SettingsOf<NetworkCoreSettings>().zidaProfileId) { // no server knows her gym
        OnEquipmentFixedByFriend({.equipmentId = id});
        co_return true;
    }
    const GenericNetworkStatus status = co_await serverApi->ProvideHelpAsync(std::move(friendId), id);
    // Done whatever the answer was, for a failed request may also mean that the messages shown are
    // out of date.
    messaging->RefreshMessages();
    co_return status == GenericNetworkStatus::OK;
}

}
