/*
 * Plays a social network with one configured user. Signing in stores his name in the preferences,
 * IsLoggedIn compares it with the settings, and Get adds it to each request. The permissions live
 * in memory only, so after a restart he can be signed in with none listed.
 */
#include "platform/social/TestSocialService.h"

#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/values/Codings.h"
#include "platform/ServiceSettings.h"
#include "platform/network/HttpClient.h"

namespace platform {

namespace {
constexpr std::string_view signedInKey = "social::signed_in_as";
const std::string& SocialUser() { return SettingsOf<ServiceSettings>().socialUser; }
}

bool TestSocialService::IsLoggedIn() const {
    // Another SocialUser in the settings ends the sign-in. Without the first test, an empty name
    // would match an empty stored text.
    return !SocialUser().empty() && Preferences::Shared().Text(signedInKey) == SocialUser();
}

Task<std::string> TestSocialService::LogInWithReadPermissions(std::vector<std::string> permissions) {
    co_await NextFrame();
    if (SocialUser().empty()) co_return "the settings name no SocialUser";
    permissions_ = std::move(permissions);
    Preferences::Shared().Set(signedInKey, SocialUser());
    Preferences::Shared().Write();
    co_return "";
}

void TestSocialService::LogOut() {
    permissions_.clear();
    Preferences::Shared().Remove(signedInKey);
}

Task<GraphResult> TestSocialService::Get(std::string path) {
    if (!IsLoggedIn()) co_return GraphResult{.error = "nobody is signed in"};
    // One leading slash is dropped, and the user joins a query that is there already: "/me?a=1"
    // becomes "me?a=1&user=...".
    const std::string address =
        Format("{0}/{1}{2}user={3}", SettingsOf<ServiceSettings>().socialUrl, path.substr(path.starts_with('/')),
               path.find('?') == std::string::npos ? "?" : "&", ToPercent(SocialUser()));
    HttpAnswer answer = co_await http->Send({.address = address, .largestAnswer = HttpRequest::megabyte});
    // A 404 is an error from a service that was reached; a 503 counts as unreachable.
    const bool isUnreachable = answer.state != HttpState::Finished || answer.code >= 500;
    if (!answer.IsSuccess()) co_return GraphResult{.error = answer.Outcome(), .isUnreachable = isUnreachable};
    co_return GraphResult{.body = std::move(answer.body)};
}

}
