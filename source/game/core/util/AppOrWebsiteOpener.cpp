#include "game/core/util/AppOrWebsiteOpener.h"

#include "engine/files/Settings.h"
#include "game/core/state/AppSettingsData.h"
#include "platform/system/Links.h"

namespace Quillfen::Liftora {

AppOrWebsiteOpener AppOrWebsiteOpener::Facebook(std::string id) {
    return {SettingsOf<AppSettingsData>().facebookPrefix, std::move(id)};
}

AppOrWebsiteOpener AppOrWebsiteOpener::Instagram(std::string id) {
    return {SettingsOf<AppSettingsData>().instagramPrefix, std::move(id)};
}

bool AppOrWebsiteOpener::OpenWebsite() const { return Exists() && OpenLink(Address()); }

}
