/*
 * Logs the device in and keeps the answer in data_. TryStartSession has to succeed first; until
 * then RefreshLogin sends nothing. Both go through Login, which returns at once while data_ is
 * set, and otherwise stores the profile id and then raises onLoginSuccess. Logout clears the
 * session and counts itself, so that an answer still on its way is dropped.
 */
#include "game/services/server/Session.h"

#include "engine/files/Settings.h"
#include "game/core/framework/Debug.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/services/network/NetworkCoreSettings.h"
#include "game/services/network/XNetworkCore.h"

namespace Quillfen::Liftora {

namespace {
enum class LoginAnswer { KnownClient = 1, NewClient = 3 };

// needLogin must stay false: a request that needs a login calls RefreshLogin first, which leads
// back here. A 201 is reported as NewClient, and only the startup login gets its own time limits.
ApiRequest LoginRequest(bool isStartupLogin) {
    const NetworkCoreSettings& settings = SettingsOf<NetworkCoreSettings>();
    return {.name = "LoginRequest",
            .method = HttpMethod::Post,
            .path = "/api/login/<client>",
            .data = Json::Map({{"switch", isStartupLogin}}),
            .statusHandling = {{201, LoginAnswer::NewClient}},
            .acceptableCodes = {200, 201},
            .needLogin = false,
            .isAllowedInReadOnly = true,
            .connectionTimeout = isStartupLogin ? settings.startupLoginConnectionTimeout : settings.timeout,
            .timeout = isStartupLogin ? settings.startupLoginTimeout : settings.timeout};
}
}

Task<LoginStatus> Session::TryStartSession() {
    if (sessionStarted_) co_return LoginStatus::OK;
    if (!SettingsOf<NetworkCoreSettings>().HasServer()) co_return LoginStatus::NotInitialized;
    const LoginStatus status = co_await Login(/*isStartupLogin=*/true);
    if (status == LoginStatus::OK) sessionStarted_ = true;
    co_return status;
}

Task<LoginStatus> Session::RefreshLogin() {
    return sessionStarted_ ? Login(/*isStartupLogin=*/false) : Task<LoginStatus>::Of(LoginStatus::NotInitialized);
}

void Session::Logout() {
    // State is cleared before the event, so listeners already see SessionStarted() as false.
    data_.reset();
    sessionStarted_ = false;
    ++logouts_;
    loggedOut();
}

Task<LoginStatus> Session::Login(bool isStartupLogin) {
    if (data_) co_return LoginStatus::OK;
    const int logoutsBefore = logouts_;
    auto response = co_await networkCore->SendAsync<LoginAnswer, LoginData>(LoginRequest(isStartupLogin));
    // If logouts_ was 0 at sending and is 1 now, even a good answer is refused.
    const bool isValid = response.result && !response.result->profileId.empty() && logouts_ == logoutsBefore;
    if (!isValid) co_return LoginStatus::InvalidResponse;

    LoginData& answer = *response.result;
    isNewClient_ = response.status == LoginAnswer::NewClient;
    if (isNewClient_) answer.activeClientId = answer.lastClientId = localData->ClientId();
    data_ = answer;
    // Stored first, so that listeners of the event read the new profile id.
    StoreProfileId(answer.profileId);
    onLoginSuccess(answer);
    co_return LoginStatus::OK;
}

void Session::StoreProfileId(const std::string& profileId) {
    const std::string before = localData->ProfileId();
    if (before == profileId) return;
    if (before.empty())
        Debug::Log("Profile (User) ID assigned: {0}.", profileId);
    else
        Debug::Log("Profile (User) ID changed, resetting upload/download time stamps! Was: {0}, now: {1}. This is "
                   "normal when user re-linked to another profile.",
                   before, profileId);
    localData->SetProfileId(profileId);
}

}
