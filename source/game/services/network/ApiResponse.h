/*  What has come of a request to the game server. The generic status tells whether the exchange has worked and ended
    with a code that the request knows; its own status, which counts from 1 for success, tells what that code means.  */
#pragma once

#include "game/services/network/NetworkStatus.h"

#include <optional>
#include <variant>

namespace Quillfen::Liftora {

enum class GenericResponseStatus { Ok = 1, Error = 2 };

template <class TStatus, class TResult = std::monostate> struct ApiResponse {
    GenericNetworkStatus genericStatus = GenericNetworkStatus::NotInitialized;
    TStatus status = static_cast<TStatus>(2);
    std::optional<TResult> result = {};

    bool HasGenericErrors() const { return genericStatus != GenericNetworkStatus::OK; }
    bool IsOk() const { return ErrorCode() == 1; }
    int ErrorCode() const { return HasGenericErrors() ? static_cast<int>(genericStatus) : static_cast<int>(status); }
};

}
