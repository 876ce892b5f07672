/*
 * Builds one client for each network name that the platform provides and initializes them one
 * after another, in the order given.
 */
#include "game/services/social/SocialManager.h"

#include "game/core/framework/Debug.h"
#include "game/services/social/SocialClients.h"
#include "platform/system/Platform.h"

namespace Quillfen::Liftora {

namespace {
Owned<SocialNetwork> CreateClient(Context& app, const std::string& name) {
    if (name == "Facebook") return app.Create<FacebookNetwork>();
    if (name == "GooglePlay") return app.Create<GooglePlayNetwork>();
    if (name == "GameCenter") return app.Create<GameCenterNetwork>();
    throw std::invalid_argument(Format("there is no client for the network \"{0}\"", name));
}
}

Task<> SocialManager::InitializeAsync() {
    // A list that is not empty means an earlier call has begun, so a second call returns at once,
    // perhaps before the clients are ready.
    if (isInitialized_ || !networks_.empty()) co_return;
    for (const std::string& name : socialNetworksProvider->Networks()) {
        Debug::Log("Social Manager ({0}) provided {1} network", ClassName(*socialNetworksProvider), name);
        co_await networks_.emplace_back(CreateClient(*binder, name))->InitializeAsync();
    }
    isInitialized_ = true;
}

// The handles do not own the clients; those stay with the manager.
std::vector<Handle<SocialNetwork>> SocialManager::GetAll() const {
    std::vector<Handle<SocialNetwork>> all;
    for (const Owned<SocialNetwork>& network : networks_) all.emplace_back(network.get());
    return all;
}

}
