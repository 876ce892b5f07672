/*  The service that brings videos from the networks that sell them.  */
#pragma once

#include "engine/time/Task.h"
#include "platform/Common.h"

#include <optional>

namespace platform {

class IAdsMediation {
public:
    virtual ~IAdsMediation() = default;

    virtual Task<> Initialize() = 0;
    /*  Whether the player lets a vendor of the consent framework use his data; none when he was never asked.  */
    virtual std::optional<bool> GetTcfConsent(int vendorId) const = 0;
};

}
