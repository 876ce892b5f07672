/*  The time that the player cannot set.  */
#pragma once

#include "engine/values/DateTime.h"
#include "platform/Common.h"

namespace platform {

enum class TrustedTimeResult { Success, Error };

class ITrustedTime {
public:
    virtual ~ITrustedTime() = default;

    /*  Begins to ask for it; Result tells later whether that went well.  */
    virtual void InitTrustedUtcTime() = 0;
    virtual DateTime GetTrustedUtcTime() const = 0;
    virtual TrustedTimeResult Result() const = 0;
};

}
