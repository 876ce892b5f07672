/*  What anybody may ask of the program as a whole.  */
#pragma once

#include "engine/container/Command.h"
#include "game/core/state/ApplicationSignals.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

class IModalConfirmWindow;
class LocallySavedData;

class QuitCommand : public Command {
    Payload<bool> criticalError{this};
    Inject<IAnalytics> analytics{this};
    void Execute() override;
};

/*  Opens a mail to support; in a build without an address for that, the form for a problem report.  */
class ContactSupportCommand : public AsyncCommand {
    Payload<SupportRequest> supportRequest{this};
    Inject<LocallySavedData> locallySavedData{this};
    Inject<IModalConfirmWindow> messages{this};
    Task<> ExecuteAsync() override;
    Task<> WriteMail(std::string address);
    Task<> WriteReport();
};

class SetGameObjectActiveStateByTagCommand : public Command {
    Payload<SetGameObjectActiveStateByTagRequest> request{this};
    void Execute() override;
};

}
