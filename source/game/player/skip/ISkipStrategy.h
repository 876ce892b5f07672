/*  Decides whether and for what a wait can be skipped, and takes the payment. Times are seconds.  */
#pragma once

#include "game/player/skip/ISkippable.h"

namespace Quillfen::Liftora {

class ISkipStrategy {
public:
    virtual ~ISkipStrategy() = default;

    virtual SkipMode GetSkipMode(const ISkipSettings& settings, float timeLeft) const = 0;
    /*  None when the skip is free or impossible.  */
    virtual std::optional<ItemPrice> GetSkipCost(const ISkipSettings& settings, float timeLeft) const = 0;
    /*  The task is done at once, unless a video is shown. Nothing has been paid when it fails.  */
    virtual Task<SkipResult> TrySkipAsync(SharedSkipSettings settings, float timeLeft, std::string contextTag) = 0;
};

}
