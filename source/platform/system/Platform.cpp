/*
 * Opens the store page that a platform names in StoreUrl, and gives the desktop's values, read
 * from the ServiceSettings anew at each call.
 */
#include "platform/system/Platform.h"

#include "engine/files/Settings.h"
#include "platform/ServiceSettings.h"
#include "platform/store/IAPManager.h"
#include "platform/system/Links.h"

namespace platform {

bool Platform::OpenStore() {
    const std::string address = StoreUrl();
    if (address.empty()) Log::Info("[Store] This build has no page in a store");
    // An empty address stops here, since OpenLink would log it as an error.
    return !address.empty() && OpenLink(address);
}

std::string DesktopPlatform::StoreUrl() const { return SettingsOf<ServiceSettings>().storeUrl; }
Owned<IAPManager> DesktopPlatform::CreateInAppManager() const { return Make<EditorInAppStore>(); }

std::vector<std::string> DesktopPlatform::Networks() const {
    // The address decides only whether the one network is offered; it is not passed on.
    if (SettingsOf<ServiceSettings>().socialUrl.empty()) return {};
    return {"Facebook"};
}

std::string DesktopPlatform::GameId() const { return SettingsOf<ServiceSettings>().adsGameId; }
std::string DesktopPlatform::MediationAppKey() const { return SettingsOf<ServiceSettings>().adsMediationAppKey; }
std::string DesktopPlatform::OfferWallKey() const { return SettingsOf<ServiceSettings>().offerWallKey; }

}
