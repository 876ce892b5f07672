/*  What differs between the systems that the game is built for: its store and its page there, its social networks,
    and the keys of the ad services.  */
#pragma once

#include "engine/files/Files.h"
#include "platform/store/IIapStore.h"

namespace platform {

class IAPManager;

class IAdsKeysProvider {
public:
    virtual ~IAdsKeysProvider() = default;
    virtual std::string GameId() const = 0;          /* Nothing shipped uses it yet. */
    virtual std::string MediationAppKey() const = 0; /* Nothing shipped uses it yet. */
};

class IOfferWallKeyProvider {
public:
    virtual ~IOfferWallKeyProvider() = default;
    virtual std::string OfferWallKey() const = 0; /* Nothing shipped uses it yet. */
};

class ISocialNetworksProvider {
public:
    virtual ~ISocialNetworksProvider() = default;
    /*  The names of those with which a player can sign in; the game has a client for each.  */
    virtual std::vector<std::string> Networks() const = 0;
};

class Platform : public Object,
                 public IStoreOpener,
                 public ISocialNetworksProvider,
                 public IAdsKeysProvider,
                 public IOfferWallKeyProvider {
public:
    bool OpenStore() override;
    std::vector<std::string> Networks() const override { return {}; }
    /*  Makes a new one with each call.  */
    virtual Owned<IAPManager> CreateInAppManager() const = 0;
    /*  Keeps a file out of the system's own backups, where the system makes any.  */
    virtual void MarkFileAsNonBackUpable(const FilePath&) {}
};

/*  Takes all its values from the ServiceSettings.  */
class DesktopPlatform : public Platform {
public:
    std::string StoreUrl() const override;
    Owned<IAPManager> CreateInAppManager() const override;
    std::vector<std::string> Networks() const override;
    std::string GameId() const override;
    std::string MediationAppKey() const override;
    std::string OfferWallKey() const override;
};

}
