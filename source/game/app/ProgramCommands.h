/*  What anybody may ask of the program as a whole.  */
#pragma once

#include "engine/container/Command.h"
#include "game/core/state/ApplicationSignals.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

class LocallySavedData;

class QuitCommand : public Command {
    Payload<bool> criticalError{this};
    Inject<IAnalytics> analytics{this};
    void Execute() override;
};

class ContactSupportCommand : public Command {
    Payload<SupportRequest> supportRequest{this};
    Inject<LocallySavedData> locallySavedData{this};
    void Execute() override;
};

class SetGameObjectActiveStateByTagCommand : public Command {
    Payload<SetGameObjectActiveStateByTagRequest> request{this};
    void Execute() override;
};

}
