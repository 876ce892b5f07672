/*
 * Finds a player's picture in three steps: the cache, then a download still running for the same
 * id, then a new download. Two icons that ask at once therefore share one fetch. Only a decoded
 * picture enters the cache, so after an empty or damaged one the next call tries again.
 */
#include "game/services/social/AvatarLoader.h"

#include "engine/time/Background.h"
#include "game/core/framework/Debug.h"
#include "game/services/network/Player.h"
#include "game/services/social/ISocialManager.h"
#include "platform/social/AvatarDecoder.h"

namespace Quillfen::Liftora {

Task<std::string> AvatarLoader::GetAvatarAsync(SocialNetworkType socialNetwork, std::string id) {
    if (const auto known = avatarsCache_.find(id); known != avatarsCache_.end())
        return Task<std::string>::Of(known->second.IconName());
    if (const auto last = downloads_.find(id); last != downloads_.end() && !last->second.IsDone()) return last->second;
    return downloads_.insert_or_assign(id, Download(socialNetwork, id)).first->second;
}

Task<std::string> AvatarLoader::RefreshAvatarFor(const Player& player) {
    // A name the player already carries wins, with no lookup.
    if (!player.avatar.empty()) return Task<std::string>::Of(player.avatar);
    return GetAvatarAsync(player.socialNetwork, player.networkId);
}

Task<std::string> AvatarLoader::Download(SocialNetworkType socialNetwork, std::string id) {
    const Handle<SocialNetwork> network = socialManager->Get(socialNetwork);
    if (!network || id.empty()) co_return "";
    std::string file = co_await network->GetAvatar(id);
    if (file.empty()) co_return "";

    // The bytes move into the lambda, which then owns them while it runs in the background.
    std::optional<Image> image =
        co_await InBackground([file = std::move(file)] { return DecodeAvatar(BytesOf(file)); });
    if (image) co_return avatarsCache_.try_emplace(id, std::move(*image)).first->second.IconName();
    Debug::LogWarning("[Social] A player's picture is damaged or too large; the default one is shown");
    co_return "";
}

}
