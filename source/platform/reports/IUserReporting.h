/*  Reports of problems, which players write and send.  */
#pragma once

#include "engine/values/Codings.h"
#include "platform/Common.h"

#include <functional>

namespace platform {

class IUserReporting {
public:
    virtual ~IUserReporting() = default;

    virtual void Configure() = 0;
    /*  Every frame.  */
    virtual void Update() = 0;

    /*  Gives the game that is attached to a report.  */
    std::function<Bytes()> saveProvider;
};

}
