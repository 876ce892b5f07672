/*
 * Waits for trusted time, asks the server whether this version may play, and logs the player in.
 * The first two hold the start until they have an answer or the player has chosen what to do. The
 * login lets the gym go on after a failed attempt or a timeout and keeps trying behind it; once a
 * session stands, messaging starts first and the social networks follow. Long waits are named on
 * the loading screen through LoadingTrouble.
 */
#include "game/app/startup/NetworkCommands.h"

#include "engine/files/Settings.h"
#include "engine/objects/World.h"
#include "engine/time/InTime.h"
#include "game/app/startup/LoadingTrouble.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/state/Game.h"
#include "game/core/util/AutoStopWatch.h"
#include "game/features/friends/IFriendsManager.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/legal/IUserLegal.h"
#include "game/services/network/NetworkCoreSettings.h"
#include "game/services/server/Messaging.h"
#include "game/services/server/Session.h"
#include "game/services/social/ISocialManager.h"
#include "game/ui/loading/IModalConfirmWindow.h"

namespace Quillfen::Liftora {

// ----------------------------------------------------------------------------------------------------------- the clock

Task<> WaitForFetchingRealTimeCommand::ExecuteAsync() {
    constexpr int attemptsForAWindow = 5;
    trouble->NameWait("Startup.WaitsForTime", [this] { return trustedTime->Result() == TrustedTimeResult::Success; })
        .EndWith(this)
        .Detach();
    // One round takes a second, and the window comes when attempts reaches 5, which is the sixth
    // round, after about 6 s. While the window is there, the count is held at 0, so a new one can
    // come only some rounds after it has gone.
    for (int attempts = 0; trustedTime->Result() != TrustedTimeResult::Success; ++attempts) {
        co_await RealSeconds(1);
        if (window_) attempts = 0; // he has not tried again yet
        if (attempts < attemptsForAWindow || trustedTime->Result() == TrustedTimeResult::Success) continue;
        Debug::LogError("Failed to fetch real time.");
        // If the prefab is missing, the count is not reset, so the next round tries to show the
        // window again.
        if (ShowWindow()) attempts = 0;
    }
    if (window_) window_->Destroy();
}

bool WaitForFetchingRealTimeCommand::ShowWindow() {
    const Shared<SceneObject> source = Resources::Load<SceneObject>("NoInternetStartupWindow");
    if (!source) {
        Debug::LogError("Prefab not found in Resources!");
        return false;
    }
    window_ = &World::Copy(*source, World::Find("Global UI"));
    return true;
}

// --------------------------------------------------------------------------------------------------- the first request

Task<> InitNetworkCommand::ExecuteAsync() {
    using enum GenericNetworkStatus;
    // Only the default case, a failed connection among others, goes round again after its message;
    // the other cases return.
    for (;;) {
        const BootResponse answer = co_await Boot();
        switch (answer.status) {
        case OK: co_return;
        case OutdatedVersion:
        // The flag only chooses the word for analytics: OutdatedVersion gives "Hard",
        // ObsoleteVersion gives "Soft". Both ways open the store and quit.
        case ObsoleteVersion: co_return co_await OfferUpdate(answer.status == OutdatedVersion);
        case ServerMaintenance:
        case InvalidResponse:
        case InvalidRequest: co_return co_await OfferOffline(answer);
        default:
            co_await modalConfirmWindow->QueueModalConfirmMessageAsync(
                Loc::Get("StartupSyncTryAgain"), Loc::Get("StartupSyncNetworkError"), /*showCancel=*/false,
                Loc::Get("idRetry"), {}, IModalConfirmWindow::IconType::NetworkConnection);
        }
    }
}

Task<BootResponse> InitNetworkCommand::Boot() {
    Debug::Log("Network init command start");
    performingLoadingStep->Dispatch(LoadingStep::Connecting);
    const double begin = Clock::Current().RealTime();
    const NetworkCoreSettings settings = SettingsOf<NetworkCoreSettings>();
    const Task<BootResponse> asked =
        serverApi->BootAsync(settings.startupLoginConnectionTimeout, settings.startupLoginTimeout);
    const Task<bool> inTime = InTime(asked, settings.startupLoginTimeout);
    // The lambda holds its own copy of the task, so the detached wait does not depend on this
    // command.
    trouble->NameWait("Startup.WaitsForServer", [inTime] { return inTime.IsDone(); }).Detach();
    // This status stands when the request misses the time limit, because the answer is then not
    // awaited and the dialog does not wait on a slow server.
    BootResponse answer{GenericNetworkStatus::ConnectionFailed};
    if (co_await inTime) answer = co_await asked;
    Debug::Log("Network init command after boot, {0:F2}s", Clock::Current().RealTime() - begin);
    performingLoadingStep->Dispatch(LoadingStep::Connected);

    answer.status = answer.Outcome();
    if (answer.status == GenericNetworkStatus::OK)
        Debug::Log("Connection status: {0}", NameOf(answer.status));
    else
        Debug::LogWarning("Connection status: {0}", NameOf(answer.status));
    // This comes after the log, which therefore shows the status from Outcome. It overrides even
    // OK, so the player is sent to the update.
    if (answer.isNewestApi) answer.status = GenericNetworkStatus::ObsoleteVersion;
    co_return answer;
}

Task<> InitNetworkCommand::OfferUpdate(bool isRequired) {
    co_await modalConfirmWindow->QueueModalConfirmMessageAsync(Loc::Get("idUpdateGameHeader"),
                                                               Loc::Get("idUpdateGameDescription"),
                                                               /*showCancel=*/false, Loc::Get("idUpdateBtn"));
    analytics->GameEvent("Application Update", {{"Type", isRequired ? "Hard" : "Soft"}, {"React", "Update"}});
    storeOpener->OpenStore();
    Quit();
}

Task<> InitNetworkCommand::OfferOffline(BootResponse answer) {
    const std::string header = Loc::Get("StartupSyncTryAgain");
    const std::string key = Format("{0}{1}Message", "GenericNetworkStatus", NameOf(answer.status));
    const bool isMaintenance = answer.status == GenericNetworkStatus::ServerMaintenance;
    // The cancel button is shown for maintenance only, so quitting is offered there, while the
    // invalid cases offer just to continue.
    const bool goesOn = co_await modalConfirmWindow->QueueModalConfirmMessageAsync(
        header, isMaintenance ? Loc::Get(key, "", answer.maintenanceMessage) : Loc::Get(key, header), isMaintenance,
        Loc::Get("idContinue"), Loc::Get("idQuitGame"));
    if (goesOn)
        serverApi->offline = true;
    else
        Quit();
}

void InitNetworkCommand::Quit() {
    // Fail stops the sequence, so that the steps behind this one do not run while the game quits.
    Fail();
    quitFromApp->Dispatch(/*isCriticalError=*/false);
}

// ----------------------------------------------------------------------------------------------------------- the login

Task<> TryToStartNetworkSessionCommand::ExecuteAsync() {
    if (game->IsInDemoMode()) co_return messaging->Init();
    const Task<> attempts = KeepTrying();
    trouble->NameWait("Startup.WaitsForServer", [this] { return IsFinished(); }).EndWith(this).Detach();
    // KeepTrying may have finished or released the command already. Otherwise the gym waits at
    // most startupLoginTimeout and is then released, though the attempts go on; the await below
    // stays with them to their end.
    if (!IsFinished() && !co_await InTime(attempts, SettingsOf<NetworkCoreSettings>().startupLoginTimeout)) Release();
    co_await attempts;
}

Task<> TryToStartNetworkSessionCommand::KeepTrying() {
    constexpr double pause = 5;
    // The mode is checked before each attempt, so trying also ends, without a login, once the game
    // has left the main mode.
    while (game->IsInMainMode() && game->HasStarted()) {
        if (co_await session->TryStartSession() == LoginStatus::OK) {
            messaging->Init();
            co_await InitializeSocialNetworks();
            const AutoStopWatch watch("Auto login to socials");
            co_return co_await AutoLoginToSocialNetworks();
        }
        // The first failure already lets the gym go on. The pause starts when an attempt has
        // ended, so attempts never overlap.
        Release();
        co_await RealSeconds(pause);
    }
}

Task<> TryToStartNetworkSessionCommand::InitializeSocialNetworks() {
    // A later session finds the networks initialized and leaves the friends manager alone as well,
    // since that is set up only right after them.
    if (socialManager->IsInitialized()) co_return;
    co_await socialManager->InitializeAsync();
    friendsManager->Initialize();
}

Task<> TryToStartNetworkSessionCommand::AutoLoginToSocialNetworks() {
    if (!userLegal->HasGivenConsentToProcessPersonalData()) co_return;
    const std::vector<Handle<SocialNetwork>> networks = socialManager->GetAll();
    for (const Handle<SocialNetwork>& network : networks) {
        if (!network->AutoLogin()) continue;
        const Task<> login = network->LoginAndSync(&*userLegal);
        // An asynchronous login is started but not awaited, so a slow one does not hold up the
        // next network. The others are finished one by one.
        if (network->LoginAsynchronously()) continue;
        Debug::Log("Synchronous login");
        co_await login;
    }
    // This pass asks all networks, also those that the first loop skipped for having no auto
    // login.
    for (const Handle<SocialNetwork>& network : networks)
        if (co_await network->NeedRelogin(&*playerProfile)) co_await network->LoginAndSync(&*userLegal);
}

}
