/*  The juice bar's component of a save.  */
#pragma once

#include "engine/records/Unread.h"
#include "engine/values/Collections.h"
#include "game/features/juicebar/JuiceBarData.h"

#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

struct JuiceBarSaveModel {
    static constexpr std::string_view SaveComponent = "JuiceBarData";
    static constexpr int DefaultSlotsCount = 2;
    int orderSlotsAvailable = DefaultSlotsCount;
    std::vector<JuiceOrder> orders;
    Map<std::string, FruitTree> fruitTrees; /* by the tree's name in the scene */
    Unread unread;                          /* juices that only another version of the game knows */
    static void Describe(RecordType& record);
};

}
