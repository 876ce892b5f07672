/*
 * Handles requests made to the program as a whole: leaving it, reaching support, and switching
 * tagged objects on or off. Support goes by mail if the settings hold an address and by the report
 * window otherwise. Both ways are awaited, and the request's own action follows when the chosen
 * one is done.
 */
#include "game/app/ProgramCommands.h"

#include "engine/Engine.h"
#include "engine/Facts.h"
#include "engine/files/Settings.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/core/state/AppSettingsData.h"
#include "game/services/support/AddressNotice.h"
#include "game/services/support/UserReportWindowOptions.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowTypes.h"
#include "platform/system/Links.h"

namespace Quillfen::Liftora {

void QuitCommand::Execute() {
    Engine::Current().Quit(); // with the next frame, whatever becomes of the report
    analytics->GameEvent("Quit", {{"IsCriticalError", criticalError() ? 1 : 0}});
}

Task<> ContactSupportCommand::ExecuteAsync() {
    const std::string& address = SettingsOf<AppSettingsData>().supportEmail;
    co_await (address.empty() ? WriteReport() : WriteMail(address));
    if (supportRequest().action) supportRequest().action();
}

Task<> ContactSupportCommand::WriteReport() {
    // Without a GUIRoot this ends at once, and the request's action still runs.
    if (!GUIRoot::Instance()) co_return;
    const auto options = std::make_shared<UserReportWindowOptions>();
    options->AdditionalInformation = supportRequest().topic;
    GUIRoot::Instance()->ShowWindowWithOptions(WindowTypes::UserReportWindowType(), options);
    co_await options->Closed();
}

// The address is taken by value, so the coroutine keeps its own copy while it is suspended.
Task<> ContactSupportCommand::WriteMail(std::string address) {
    const SupportRequest& request = supportRequest();
    std::string subject = request.topic;
    // The topic "Refund" with both flags set gives "Refund; Profile ID: 42; v.1.0" for the id 42
    // and the version 1.0.
    if (request.includeProfileId) subject += "; Profile ID: " + locallySavedData->ProfileId();
    if (request.includeApplicationVersion) subject += "; v." + Facts::Current().version;
    if (!OpenMail(address, subject, request.message)) co_await ShowAddress(*messages, address);
}

void SetGameObjectActiveStateByTagCommand::Execute() {
    for (SceneObject* const object : World::FindWithTag(request().tag)) object->SetActive(request().activationState);
}

}
