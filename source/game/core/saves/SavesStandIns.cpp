/*
 * Serves the demo save from the game's resources for the one profile id in the network settings;
 * other ids have no save, and an empty one is an error.
 */
#include "game/core/saves/SavesStandIns.h"

#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "game/services/network/NetworkCoreSettings.h"

namespace Quillfen::Liftora {

Task<std::optional<Bytes>> FriendSaveIoWorker::Read(std::string profileId) {
    if (profileId.empty()) throw std::invalid_argument("Can not read friends save, pid is null");
    if (profileId != SettingsOf<NetworkCoreSettings>().zidaProfileId) co_return std::nullopt;
    const Shared<std::string> save = Resources::Load<std::string>("Saves/savegame_demo");
    co_return save ? std::optional(ToUtf16(*save)) : std::nullopt;
}

}
