/*  The way of every request to the game server: is there a network, is the request allowed, what does the boot document
    say, is the player logged in; then it is sent. Whatever happens, the caller gets a status and never an error.
        const auto response = co_await networkCore->SendAsync<GenericResponseStatus, LikesResponseData>(request);
    In a game without a server every request ends at once as NotInitialized, and the status stays OK.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/services/network/ApiRequest.h"
#include "game/services/network/BootData.h"
#include "game/services/network/INetworkStatusChecker.h"
#include "game/services/network/RequestCache.h"

namespace Quillfen::Liftora {

class Game;
class LocallySavedData;
class Session;
namespace Signals {
class ApplicationPausedSignal;
class NetworkStatusChanged;
}

class XNetworkCore : public Object, public INetworkStatusChecker {
public:
    GenericNetworkStatus CurrentStatus() override;
    GenericNetworkStatus CachedStatus() const override { return cachedStatus_; }

    /*  Both limits are in seconds.  */
    Task<BootResponse> BootAsync(float connectTimeout, float timeout);

    template <class TStatus, class TResult = std::monostate>
    Task<ApiResponse<TStatus, TResult>> SendAsync(ApiRequest request) {
        const auto result = std::make_shared<std::optional<TResult>>();
        const ApiRequest::Outcome outcome = co_await InternalSendAsync(std::move(request), ReaderInto(result));
        co_return ApiResponse<TStatus, TResult>{outcome.genericStatus, static_cast<TStatus>(outcome.status),
                                                outcome.HasGenericErrors() ? std::nullopt : std::move(*result)};
    }

    /*  Whatever is under way ends as NotInitialized when its answer comes.  */
    void CancelAllRequests() { ++cancellations_; }

private:
    template <class TResult> static ApiRequest::Reader ReaderInto(std::shared_ptr<std::optional<TResult>> result) {
        if constexpr (std::same_as<TResult, std::monostate>)
            return {};
        else
            return [result](const std::string& body) { *result = ParseResponseData<TResult>(body); };
    }

    void OnInjected() override;
    Task<ApiRequest::Outcome> InternalSendAsync(ApiRequest request, ApiRequest::Reader read);
    Task<ApiRequest::Outcome> ExecuteRequestAsync(ApiRequest request, ApiRequest::Reader read);
    Task<BootResponse> FetchBootData(std::optional<float> connectTimeout, std::optional<float> timeout);
    Task<ApiRequest::Outcome> GetOrExecuteRequest(ApiRequest request, std::string server, ApiRequest::Reader read);
    void UpdateNetworkStatus(GenericNetworkStatus status);

    Inject<HttpClient> http{this};
    Inject<Session> session{this};
    Inject<Game> game{this};
    Inject<LocallySavedData> locallySavedData{this};
    Inject<Signals::NetworkStatusChanged> networkStatusChanged{this};
    Inject<Signals::ApplicationPausedSignal> applicationPaused{this};

    RequestCache cache_;
    BootData netBootData_;
    GenericNetworkStatus cachedStatus_ = GenericNetworkStatus::OK;
    int cancellations_ = 0;
};

}
