/*  Where the game stood, for the report of a crash: the latest text under each name.  */
#pragma once

#include "engine/values/Collections.h"
#include "platform/Common.h"

#include <string>
#include <string_view>

namespace platform {

class CrashMetadata {
public:
    static void Set(std::string_view name, std::string_view text) { texts_.Set(name, std::string(text)); }
    static const Map<std::string, std::string>& All() { return texts_; }

private:
    static inline Map<std::string, std::string> texts_;
};

}
