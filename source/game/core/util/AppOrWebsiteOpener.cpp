/*
 * Joins a prefix and an id to an address and hands it to OpenLink, for the browser or for the
 * network's app. Both factories leave tryToOpenApp false, so OpenAsync goes straight to the
 * website until a caller sets it.
 */
#include "game/core/util/AppOrWebsiteOpener.h"

#include "engine/Engine.h"
#include "engine/files/Settings.h"
#include "engine/time/Waits.h"
#include "game/core/state/AppSettingsData.h"
#include "platform/system/Links.h"

namespace Quillfen::Liftora {

namespace {
constexpr float appTakesOverWithin = 1; /* seconds */

// The opener is taken by value: the coroutine sleeps in between, and the caller's object may be
// gone by then.
Task<bool> OpenAppOrWebsite(AppOrWebsiteOpener opener) {
    if (opener.tryToOpenApp) {
        opener.OpenApp();
        co_await RealSeconds(appTakesOverWithin);
        // Lost focus is the sign that an app came to the front.
        if (!Engine::Current().HasFocus()) co_return true;
    }
    opener.OpenWebsite();
    co_return false;
}
}

AppOrWebsiteOpener AppOrWebsiteOpener::Facebook(std::string id) {
    return {SettingsOf<AppSettingsData>().facebookPrefix, std::move(id), "fb://page/?id="};
}

AppOrWebsiteOpener AppOrWebsiteOpener::Instagram(std::string id) {
    return {SettingsOf<AppSettingsData>().instagramPrefix, std::move(id), "instagram://user?username="};
}

bool AppOrWebsiteOpener::OpenWebsite() const { return Exists() && OpenLink(Address()); }
bool AppOrWebsiteOpener::OpenApp() const { return !idToOpen.empty() && OpenLink(appPrefix + idToOpen); }
Task<bool> AppOrWebsiteOpener::OpenAsync() const { return OpenAppOrWebsite(*this); }

}
