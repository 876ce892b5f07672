/*  Measures how long the player looks at the loading screen.  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/time/Clock.h"
#include "game/core/framework/Debug.h"

#include <optional>

namespace Quillfen::Liftora {

/* Keeps a begin and an end in seconds and gives the span in milliseconds: 2.0 to 5.5 yields 3500.
   Without Start it yields 0, and while running it counts up to now. */
class StartupWatch : public Object {
public:
    void Start() {
        begin_ = Clock::Current().RealTime();
        end_.reset();
    }
    void Stop() {
        /* A second Stop keeps the first end; only Start clears it. */
        if (!end_) end_ = Clock::Current().RealTime();
        Debug::Log("All startup flow completed after {0} ms", ElapsedMilliseconds());
    }
    int64_t ElapsedMilliseconds() const {
        return begin_ ? static_cast<int64_t>((end_.value_or(Clock::Current().RealTime()) - *begin_) * 1000) : 0;
    }

private:
    std::optional<double> begin_, end_;
};

}
