#pragma once

#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

/*  What money was spent on, or earned with, for reports: {"Shop", "treadmill"}.  */
struct SpendingInfo {
    std::string itemType, itemId;
    static void Describe(RecordType& record);

    bool IsValid() const { return !itemType.empty() && !itemId.empty(); }
    bool operator==(const SpendingInfo&) const = default;
};

}
