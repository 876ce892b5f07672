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
    /*  Delivers again what the player has bought for good, where the store keeps that for him.  */
    virtual bool CanRestorePurchases() const = 0;
    virtual void RestorePurchases() = 0;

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

    /*  The page on which the player rates the game or gets a newer version. Empty if this build has none.  */
    virtual std::string StoreUrl() const = 0;
    /*  False if that page could not be opened.  */
    virtual bool OpenStore() = 0;
};

}
