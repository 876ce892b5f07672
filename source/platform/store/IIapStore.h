/*  The store in which things are bought for real money.  */
#pragma once

#include "engine/objects/Event.h"
#include "engine/time/Task.h"
#include "platform/Common.h"

#include <string>

namespace platform {

class IIapStore {
public:
    virtual ~IIapStore() = default;

    /*  Begins to connect, once.  */
    virtual void Init() = 0;
    /*  That is over, well or not.  */
    virtual bool CompletedInit() const = 0;

    Event<bool> initializeComplete; /* true: it sells */
};

/*  What the store stands on; it is started first.  */
class IOnlineServices {
public:
    virtual ~IOnlineServices() = default;

    virtual Task<> InitializeAsync(std::string environment) = 0;
};

class IStoreOpener {
public:
    virtual ~IStoreOpener() = default;

    /*  The page on which the player gets a newer version of the game.  */
    virtual void OpenStore() = 0;
};

}
