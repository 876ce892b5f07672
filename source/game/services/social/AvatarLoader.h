/*  Other players' pictures, as names that an icon takes; empty where there is none, and the default picture stays.
    Each is fetched once and kept in memory until the program ends.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/drawing/Photo.h"
#include "engine/time/Task.h"
#include "game/Common.h"

#include <map>

namespace Quillfen::Liftora {

class ISocialManager;
class Player;
enum class SocialNetworkType;

class AvatarLoader : public Object {
public:
    Task<std::string> GetAvatarAsync(SocialNetworkType socialNetwork, std::string id);
    Task<std::string> RefreshAvatarFor(const Player& player);

private:
    Task<std::string> Download(SocialNetworkType socialNetwork, std::string id);

    Inject<ISocialManager> socialManager{this};
    std::map<std::string, Photo> avatarsCache_;          /* by user id */
    std::map<std::string, Task<std::string>> downloads_; /* the latest of each */
};

}
