/*  The ad mediation service, which brings videos from the networks that sell them. It holds one ad of each kind, and
    sends all its notices on the main thread, in their order.  */
#pragma once

#include "engine/objects/Event.h"
#include "engine/time/Task.h"
#include "platform/Common.h"

#include <optional>
#include <string>

namespace platform {

enum class AdKind { Interstitial, Rewarded };

struct AdInfo {
    std::string adUnitId, placement, adFormat;
    std::string creativeId = {}, dspName = {}, networkName = {}, networkPlacement = {};
    double revenue = 0; /* in dollars */
};

struct AdNotices {
    Event<> loaded, clicked, hidden;
    Event<> receivedReward;               /* before or shortly after `hidden` */
    Event<int> loadFailed, displayFailed; /* with the service's error code */
    Event<const AdInfo&> displayed, revenuePaid;
};

class IAdsMediation {
public:
    virtual ~IAdsMediation() = default;

    virtual Task<> Initialize(std::string sdkKey, std::string userId) = 0;
    virtual void Load(AdKind kind, const std::string& adUnitId) = 0;
    virtual bool IsReady(AdKind kind) const = 0;
    virtual void Show(AdKind kind, const std::string& placement) = 0;
    AdNotices& Notices(AdKind kind) { return kind == AdKind::Rewarded ? rewarded_ : interstitial_; }
    virtual std::string CountryCode() const = 0;

    /*  Whether the player lets a vendor of the consent framework use his data; none when he was never asked.  */
    virtual std::optional<bool> GetTcfConsent(int vendorId) const = 0;
    /*  The service's own dialog, in which he changes that. It ends with an error message, or an empty text.  */
    virtual bool HasConsentDialog() const = 0;
    virtual Task<std::string> ShowCmpForExistingUser() = 0;

private:
    AdNotices interstitial_, rewarded_;
};

}
