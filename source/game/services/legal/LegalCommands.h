/*  The steps that check and withdraw what the player has agreed to.  */
#pragma once

#include "engine/container/Command.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/services/legal/IUserLegal.h"
#include "game/services/server/IServerApi.h"
#include "game/ui/dialogs/IModalDialog.h"

namespace Quillfen::Liftora {

/*  Holds the start until the terms are accepted, in a build that needs that. Nothing shipped uses it yet.  */
class CheckLegalIssuesCommand : public AsyncCommand {
    Inject<IUserLegal> userLegal{this};
    Task<> ExecuteAsync() override { co_await userLegal->PerformStartupCheck(); }
};

/*  The game ends once the server has confirmed; else the consent stands.  */
class RevokeConsentCommand : public AsyncCommand {
    Inject<IModalDialog> modalDialog{this};
    Inject<IServerApi> serverApi{this};
    Inject<IUserLegal> userLegal{this};
    Inject<Signals::QuitFromApp> quitFromApp{this};

    Task<> ExecuteAsync() override {
        if (!co_await modalDialog->WarningAboutPersonalDataConsentRevoke()) co_return;
        if (co_await serverApi->RevokePrivateDataCollectingConsent() != GenericNetworkStatus::OK) co_return;
        userLegal->RevokeConsent();
        quitFromApp->Dispatch(/*isCriticalError=*/true);
    }
};

}
