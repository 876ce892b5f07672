/*
 * Takes a request through its checks, sends it or answers it from the cache, and turns the result
 * into a status. InternalSendAsync is the outer shell that catches exceptions, notices
 * cancellation and records the status; ExecuteRequestAsync makes the checks in order;
 * GetOrExecuteRequest does the sending. The boot document goes through that last step too, so it
 * shares the cache and the retry. Its content stays in netBootData_, from which the address for
 * later requests is taken.
 */
#include "game/services/network/XNetworkCore.h"

#include "engine/Facts.h"
#include "engine/files/Settings.h"
#include "game/core/framework/Debug.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/services/network/NetworkCoreSettings.h"
#include "game/services/network/NetworkSignals.h"
#include "game/services/server/Session.h"

namespace Quillfen::Liftora {

namespace {
const NetworkCoreSettings& CoreSettings() { return SettingsOf<NetworkCoreSettings>(); }
// Without a server this is false and the list of hosts is not touched. Only the first host is
// asked about, the one that also serves the boot document.
bool IsDeviceOffline() { return CoreSettings().HasServer() && !HasNetworkFor(CoreSettings().hosts.front()); }

// Caching is on because FetchBootData runs before each request that needs the boot document; until
// the entry expires these runs cost no traffic. The debug document takes both the setting and a
// debug build.
ApiRequest BootRequest(std::optional<float> connectTimeout, std::optional<float> timeout) {
    const NetworkCoreSettings& settings = CoreSettings();
    const bool isDebug = settings.useDebugBootDocument && Facts::Current().isDebugBuild;
    return {.name = "BootRequest",
            .path = settings.bootHostURLPath + (isDebug ? "/liftora-debug-boot.json" : "/liftora-boot.json"),
            .statusHandling = {{404, GenericNetworkStatus::OutdatedVersion}},
            .connectionTimeout = connectTimeout,
            .timeout = timeout,
            .caching = {.enabled = true, .expirationSeconds = static_cast<int>(settings.networkStatusCacheTimeout)}};
}
}

// Coming back from a pause empties the cache, so the next request that needs the boot document
// downloads it again instead of trusting one from before the pause.
void XNetworkCore::OnInjected() {
    applicationPaused->AddListener(this, [this](bool isPaused) {
        if (!isPaused) cache_.ResetCache();
    });
}

// A lost network replaces only a stored OK; a stored fault is returned as it is. Asking neither
// changes cachedStatus_ nor dispatches the signal.
GenericNetworkStatus XNetworkCore::CurrentStatus() {
    if (cachedStatus_ == GenericNetworkStatus::OK && IsDeviceOffline()) return GenericNetworkStatus::NetworkUnavailable;
    return cachedStatus_;
}

Task<BootResponse> XNetworkCore::BootAsync(float connectTimeout, float timeout) {
    if (!CoreSettings().HasServer()) co_return BootResponse();
    BootResponse response{GenericNetworkStatus::NetworkUnavailable};
    if (!IsDeviceOffline()) response = co_await FetchBootData(connectTimeout, timeout);
    UpdateNetworkStatus(response.Outcome());
    co_return response;
}

Task<ApiRequest::Outcome> XNetworkCore::InternalSendAsync(ApiRequest request, ApiRequest::Reader read) {
    if (!CoreSettings().HasServer()) co_return ApiRequest::Outcome();
    // GetOrExecuteRequest later takes the value of this same Uri without asking, so a request that
    // has none must be stopped here.
    if (!request.Uri(locallySavedData->ClientId())) { // says nothing about the network, so the status stays
        Debug::LogWarning("[Server] {0} is not sent: one of its ids cannot stand in a path", request.name);
        co_return ApiRequest::Outcome{GenericNetworkStatus::InvalidRequest};
    }
    // Cancelling does not stop a transfer, it only raises the counter. If it was 3 here and is 4
    // after the await, the outcome is thrown away, even a good one.
    const int cancellationsBefore = cancellations_;
    // This is what remains if an exception leaves the call below. The request is passed on as a
    // copy, because its name and address are still needed for the log.
    ApiRequest::Outcome outcome{GenericNetworkStatus::ConnectionFailed};
    try {
        outcome = co_await ExecuteRequestAsync(request, std::move(read));
    } catch (const std::exception& error) {
        Debug::LogError("Exception during call to {0}: {1}", request.MaskedUri(), error.what());
    }
    if (cancellations_ != cancellationsBefore) {
        Debug::LogWarning("Call to {0} was cancelled (probably due to scene reload)", request.MaskedUri());
        outcome = {};
    }
    UpdateNetworkStatus(outcome.genericStatus);
    co_return outcome;
}

Task<ApiRequest::Outcome> XNetworkCore::ExecuteRequestAsync(ApiRequest request, ApiRequest::Reader read) {
    using enum GenericNetworkStatus;
    // The checks that need no traffic come first, so a request refused offline or in read-only
    // mode causes neither a boot nor a login.
    if (IsDeviceOffline()) co_return ApiRequest::Outcome{NetworkUnavailable};
    if (game->IsReadOnly() && !request.isAllowedInReadOnly) {
        Debug::LogWarning("Executing Quillfen.Liftora.Network.{0} is forbidden in readonly mode", request.name);
        co_return ApiRequest::Outcome{ForbiddenInReadOnly};
    }
    if (request.needBootRequest) {
        const BootResponse boot = co_await FetchBootData(request.connectionTimeout, request.timeout);
        if (boot.Outcome() != OK) {
            Debug::Log("Returning Boot Status {0}", NameOf(boot.Outcome()));
            co_return ApiRequest::Outcome{boot.Outcome()};
        }
    }
    // This has to follow the boot, which may have just replaced netBootData_. A request that skips
    // the boot uses whatever document was stored last.
    std::string server = netBootData_.ServerAddress(Facts::Current().version);
    if (request.needLogin) {
        const LoginStatus login = co_await session->RefreshLogin();
        // The cast carries the bare number over, so a failed LoginStatus must have the same number
        // as the GenericNetworkStatus it stands for.
        if (login != LoginStatus::OK) co_return ApiRequest::Outcome{static_cast<GenericNetworkStatus>(login)};
    }
    co_return co_await GetOrExecuteRequest(std::move(request), std::move(server), std::move(read));
}

/*  It leaves the network's status alone: a boot from the cache must not make it OK between two requests that fail.  */
Task<BootResponse> XNetworkCore::FetchBootData(std::optional<float> connectTimeout, std::optional<float> timeout) {
    const auto document = std::make_shared<std::optional<BootData>>();
    const ApiRequest::Outcome outcome = co_await GetOrExecuteRequest(
        BootRequest(connectTimeout, timeout), CoreSettings().hosts.front(), ReaderInto(document));
    if (outcome.HasGenericErrors()) co_return BootResponse{outcome.genericStatus};
    if (!outcome.IsOk()) co_return BootResponse{.status = GenericNetworkStatus::OutdatedVersion};

    // The document is kept before it is judged, so netBootData_ also holds one that the judgement
    // then turns down.
    netBootData_ = document->value();
    try {
        co_return netBootData_.Judge(Facts::Current().version);
    } catch (const std::runtime_error& error) { Debug::LogError("Exception during call to boot: {0}", error.what()); }
    // GetOrExecuteRequest has already stored the document that could not be judged. Left there, it
    // would be found again and fail again until it expired. The other entries go with it.
    cache_.ResetCache(); // so that trying again can help
    co_return BootResponse{GenericNetworkStatus::ConnectionFailed};
}

Task<ApiRequest::Outcome> XNetworkCore::GetOrExecuteRequest(ApiRequest request, std::string server,
                                                            ApiRequest::Reader read) {
    // The full address is the only key of the cache; method and body are no part of it. Caching
    // therefore suits only requests whose answer depends on the address alone.
    const std::string fullUri = server + "/" + request.Uri(locallySavedData->ClientId()).value();
    if (request.caching.enabled)
        if (const std::optional<HttpAnswer> kept = cache_.Find(fullUri)) co_return request.ProcessResponse(*kept, read);

    Log::Info("xNet:ApiRequests: {0} {1}", NameOf(request.method), request.MaskedUri());
    const HttpRequest sent = request.ToHttp(fullUri, CoreSettings().timeout);
    HttpAnswer answer = co_await http->Send(sent);
    // A Get is sent once more, at once, after a transport error; the second answer counts whatever
    // it is. Other methods are not repeated, since the server may already have acted on the first.
    const bool mayRetry = !CoreSettings().disableRetry && request.method == HttpMethod::Get;
    if (mayRetry && answer.state == HttpState::Error) answer = co_await http->Send(sent);

    // The answer is read before it is stored, because storing moves it away. The cache keeps it
    // raw, so a later hit goes through the reader of the request that asks.
    const ApiRequest::Outcome outcome = request.ProcessResponse(answer, read);
    if (request.caching.enabled && !outcome.HasGenericErrors())
        cache_.Store(fullUri, std::move(answer), request.caching.expirationSeconds);
    co_return outcome;
}

void XNetworkCore::UpdateNetworkStatus(GenericNetworkStatus status) {
    using enum GenericNetworkStatus;
    // This relies on the order of the enum: values below NotInitialized are faults.
    // ForbiddenInReadOnly is left out because it speaks of the game's state and not of the
    // network.
    const bool isFault = status < NotInitialized && status != ForbiddenInReadOnly;
    const GenericNetworkStatus next = isFault ? status : OK;
    // The new status is in place before listeners hear of it, and they hear only of changes: OK,
    // ConnectionFailed, ConnectionFailed, OK gives two signals.
    if (std::exchange(cachedStatus_, next) != next)
        Guard("[Server] telling the network's status", [&] { networkStatusChanged->Dispatch(next); });
}

}
