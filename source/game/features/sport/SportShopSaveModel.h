/*  The sport shop's component of older saves. Nothing runs it any more; a save that has it keeps it.  */
#pragma once

#include "engine/values/Collections.h"
#include "game/core/util/TimerFloat.h"

#include <string_view>

namespace Quillfen::Liftora {

struct CooldownStackInfo {
    int count = 0;
    int stackSize = 0;
    static void Describe(RecordType& record);
};

struct SportShopSaveModel {
    static constexpr std::string_view SaveComponent = "SportShopSaveData";
    Map<int, TimerFloat> cooldownTimers;
    Map<int, CooldownStackInfo> stackInfosData;
    static void Describe(RecordType& record);
};

}
