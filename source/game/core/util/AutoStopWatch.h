/*
 * Notes the device's time when it is made and logs the difference in its destructor, so a local
 * variable measures the rest of its block.
 */
#pragma once

#include "engine/time/Clock.h"
#include "game/core/framework/Debug.h"

#include <string>

namespace Quillfen::Liftora {

/*  Logs how long it has lived.  */
class AutoStopWatch {
public:
    explicit AutoStopWatch(std::string key)
        : key_(std::move(key)) {}
    /* A copy would log the same span twice. */
    AutoStopWatch(const AutoStopWatch&) = delete;
    ~AutoStopWatch() {
        const double milliseconds = (DeviceTime().Seconds() - begin_) * 1000;
        Debug::Log("{0} (AutoStopWatch): {1}", key_, static_cast<int64_t>(milliseconds));
    }

private:
    std::string key_;
    double begin_ = DeviceTime().Seconds();
};

}
