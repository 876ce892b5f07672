/*  Whether the game server can be reached. Changes are announced by NetworkStatusChanged.  */
#pragma once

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

}
