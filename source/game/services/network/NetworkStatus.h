/*  How a request to the game server has ended.  */
#pragma once

#include "engine/records/Enumeration.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/* Failures are negative so that ApiResponse::ErrorCode can return them in one int with a request's
   own statuses, which count from 1: -3 is a failed connection, 2 a status of the request. */
enum class GenericNetworkStatus {
    ObsoleteVersion = -9, /* there is a newer one */
    ForbiddenInReadOnly = -8,
    ServerMaintenance = -7,
    OutdatedVersion = -6, /* the server takes it no more */
    NetworkUnavailable = -4,
    ConnectionFailed = -3,
    InvalidResponse = -2,
    InvalidRequest = -1,
    NotInitialized = 0,
    OK = 1,
};

inline void Describe(Enumeration& names, GenericNetworkStatus) {
    using enum GenericNetworkStatus;
    names.Add("ObsoleteVersion", ObsoleteVersion);
    names.Add("ForbiddenInReadOnly", ForbiddenInReadOnly);
    names.Add("ServerMaintenance", ServerMaintenance);
    names.Add("OutdatedVersion", OutdatedVersion);
    names.Add("NetworkUnavailable", NetworkUnavailable);
    names.Add("ConnectionFailed", ConnectionFailed);
    names.Add("InvalidResponse", InvalidResponse);
}

/* The shared names have the same numbers as in GenericNetworkStatus, so a code from there keeps
   its meaning when cast to this type; change them together. */
enum class LoginStatus {
    ObsoleteVersion = -9,
    ServerMaintenance = -7,
    OutdatedVersion = -6,
    NetworkUnavailable = -4,
    ConnectionFailed = -3,
    InvalidResponse = -2,
    InvalidRequest = -1,
    NotInitialized = 0,
    OK = 1,
    /* The login's own status, with no generic counterpart; 2 is also what an ApiResponse holds
       until a status is set. */
    Failed = 2,
};

}
