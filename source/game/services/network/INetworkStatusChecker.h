/*  Whether the game server can be reached. Changes are announced by NetworkStatusChanged.  */
#pragma once

#include "game/services/network/NetworkSignals.h"
#include "game/services/network/NetworkStatus.h"

namespace Quillfen::Liftora {

class INetworkStatusChecker {
public:
    virtual ~INetworkStatusChecker() = default;

    /*  Asks the device whether it has a network at all.  */
    virtual GenericNetworkStatus CurrentStatus() = 0;
    /*  How the last request has ended.  */
    virtual GenericNetworkStatus CachedStatus() const = 0;
};

/*  Tells whether the network can be used. If it cannot, the player is told why.  */
inline bool IsNetworkUp(INetworkStatusChecker& checker, Signals::ReportNetworkStatus& report) {
    const GenericNetworkStatus status = checker.CurrentStatus();
    if (status != GenericNetworkStatus::OK) report.Dispatch(status);
    return status == GenericNetworkStatus::OK;
}

}
