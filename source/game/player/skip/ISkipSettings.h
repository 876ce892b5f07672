/*  The rules for skipping one kind of wait. Times are seconds. The kinds are in SkipSettings.h.  */
#pragma once

#include "game/player/economy/ItemPrice.h"

#include <functional>
#include <memory>
#include <optional>

namespace Quillfen::Liftora {

class ISkipSettings {
public:
    virtual ~ISkipSettings() = default;

    /*  With no more than this left, a skip is free.  */
    virtual float FreeSkipThreshold() const = 0;
    /*  The share of the time left that one skip removes; 0 forbids skipping.  */
    virtual float SkipRatio() const = 0;
    /*  None is free.  */
    virtual std::optional<ItemPrice> CalculateCostForTime(float time) const = 0;

    virtual bool AllowSkipForAdvertisement() const { return false; }
    /*  With no more than this left, a video may pay for it.  */
    virtual float AdvertisementSkipThreshold() const { return 0; }
    virtual std::string AdvertisementPlacement() const { return {}; }
    virtual int MinLevelForAdSkip() const { return 0; }

    bool forBucksOnly = false;               /* a skip takes RavUrora, even where a video would do */
    std::function<bool()> allowAdsPredicate; /* if set, it has a say in whether a video may pay now */
    std::function<void()> skipForAdCallback; /* after every video, watched to its end or not */
};
using SharedSkipSettings = std::shared_ptr<const ISkipSettings>;

}
