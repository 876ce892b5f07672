/*  The steps of the start that need the internet: a clock that can be trusted, the first word with the game server,
    and, once the gym runs, the login.  */
#pragma once

#include "engine/container/Command.h"
#include "engine/objects/SceneObject.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/services/server/IServerApi.h"
#include "platform/analytics/IAnalytics.h"
#include "platform/store/IIapStore.h"
#include "platform/time/ITrustedTime.h"

namespace Quillfen::Liftora {

class Game;
class IFriendsManager;
class IModalConfirmWindow;
class IPlayerProfileManager;
class ISocialManager;
class IUserLegal;
class LoadingTrouble;
class Messaging;
class Session;

class FetchTrustedTimeCommand : public Command {
    Inject<ITrustedTime> trustedTime{this};
    void Execute() override { trustedTime->InitTrustedUtcTime(); }
};

/*  Holds the start for as long as asking for the time fails, and asks the player to connect.  */
class WaitForFetchingRealTimeCommand : public AsyncCommand {
    Inject<ITrustedTime> trustedTime{this};
    Inject<LoadingTrouble> trouble{this};
    Handle<SceneObject> window_;

    Task<> ExecuteAsync() override;
    bool ShowWindow();
};

/*  Asks whether the server takes this version. If not, the player tries again, plays offline, updates or quits.  */
class InitNetworkCommand : public AsyncCommand {
    Inject<IServerApi> serverApi{this};
    Inject<LoadingTrouble> trouble{this};
    Inject<Signals::PerformingLoadingStep> performingLoadingStep{this};
    Inject<Signals::QuitFromApp> quitFromApp{this};
    Inject<IStoreOpener> storeOpener{this};
    Inject<IModalConfirmWindow> modalConfirmWindow{this};
    Inject<IAnalytics> analytics{this};

    Task<> ExecuteAsync() override;
    /*  Its status is the one that counts.  */
    Task<BootResponse> Boot();
    Task<> OfferUpdate(bool isRequired);
    Task<> OfferOffline(BootResponse answer);
    void Quit();
};

/*  The gym waits for the first attempt only; further ones follow while the player plays.  */
class TryToStartNetworkSessionCommand : public AsyncCommand {
    Inject<Session> session{this};
    Inject<LoadingTrouble> trouble{this};
    Inject<Messaging> messaging{this};
    Inject<Game> game{this};
    Inject<ISocialManager> socialManager{this};
    Inject<IFriendsManager> friendsManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IUserLegal> userLegal{this};

    Task<> ExecuteAsync() override;
    Task<> KeepTrying();
    Task<> InitializeSocialNetworks();
    Task<> AutoLoginToSocialNetworks();
};

}
