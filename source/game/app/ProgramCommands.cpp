#include "game/app/ProgramCommands.h"

#include "engine/Engine.h"
#include "engine/Facts.h"
#include "engine/files/Settings.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/core/state/AppSettingsData.h"
#include "platform/system/Links.h"

namespace Quillfen::Liftora {

void QuitCommand::Execute() {
    Engine::Current().Quit(); // with the next frame, whatever becomes of the report
    analytics->GameEvent("Quit", {{"IsCriticalError", criticalError() ? 1 : 0}});
}

void ContactSupportCommand::Execute() {
    const SupportRequest& request = supportRequest();
    std::string subject = request.topic;
    if (request.includeProfileId) subject += "; Profile ID: " + locallySavedData->ProfileId();
    if (request.includeApplicationVersion) subject += "; v." + Facts::Current().version;
    OpenMail(SettingsOf<AppSettingsData>().supportEmail, subject, request.message);
    if (request.action) request.action();
}

void SetGameObjectActiveStateByTagCommand::Execute() {
    for (SceneObject* const object : World::FindWithTag(request().tag)) object->SetActive(request().activationState);
}

}
