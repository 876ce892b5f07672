#pragma once

#include "platform/Common.h"

#include <string>

namespace engine {
class RecordType;
}

namespace platform {

/*  What money was spent on, or earned with, for reports: {"Shop", "treadmill"}. Events without both are dropped.  */
struct SpendingInfo {
    std::string itemType, itemId;
    static void Describe(RecordType& record);

    bool IsValid() const { return !itemType.empty() && !itemId.empty(); }
    bool operator==(const SpendingInfo&) const = default;
};

}
