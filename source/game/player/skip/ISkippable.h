/*  A wait that the player may cut short: for nothing, for RavUrora or for a video. Nearly all are a SkippableWait.  */
#pragma once

#include "engine/time/Task.h"
#include "engine/values/DateTime.h"
#include "game/player/skip/ISkipSettings.h"

namespace Quillfen::Liftora {

enum class SkipMode { Disabled, CostOrFree, Advertisement };
enum class SkipResult { Failed, Skipped, TimeReduced };

class ITimedProcess {
public:
    virtual ~ITimedProcess() = default;

    virtual DateTime EndTime() const = 0; /* in UTC */
    /*  These two are in seconds.  */
    virtual float TotalTime() const = 0;
    virtual float TimeLeft() const = 0;
};

class ISkippable : public ITimedProcess {
public:
    /*  Names the kind of wait in reports: "Visitor", "FruitTree".  */
    virtual std::string SkipContextTag() const = 0;
    virtual SkipMode GetSkipMode() const = 0;
    virtual SharedSkipSettings SkipSettings() const = 0;
    /*  None when a skip is free or impossible.  */
    virtual std::optional<ItemPrice> SkipCost() const = 0;
    /*  Custom settings hold for this one skip.  */
    virtual Task<SkipResult> TrySkipAsync(SharedSkipSettings customSettings = nullptr) = 0;
};

struct SkipPerformedData {
    int durationSecondsLeft = 0;
    int skipCost = 0; /* in RavUrora */
};

}
