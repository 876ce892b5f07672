/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/services/server/IServerApi.h"

namespace Quillfen::Liftora {

/* Answers without any network: boot gives a default BootResponse, both help calls and the consent
   call report OK, and GetCidAsync finds no id. Calls not overridden here are left to what
   IServerApi itself provides. */
class ServerApi : public Object, public IServerApi {
public:
    Task<BootResponse> BootAsync(float, float) override { co_return BootResponse(); }
    Task<GenericNetworkStatus> AskForHelpAsync(int) override { co_return GenericNetworkStatus::OK; }
    Task<GenericNetworkStatus> ProvideHelpAsync(std::string, int) override { co_return GenericNetworkStatus::OK; }
    Task<std::optional<std::string>> GetCidAsync(std::string, std::string) override { co_return std::nullopt; }
    Task<GenericNetworkStatus> RevokePrivateDataCollectingConsent() override { co_return GenericNetworkStatus::OK; }
};

}
