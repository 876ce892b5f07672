/*  The tutorials' component of a save.  */
#pragma once

#include "game/Common.h"

#include <string>
#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

struct TutorialSaveModel {
    static constexpr std::string_view SaveComponent = "TutorialSave";
    std::vector<std::string> finishedTutorials; /* ids, as "TutorBuyEquipQuest" */
    /*  What unfinished tutorials have given already, as "EquipTutorialSequence/Prepare/Coins". A
        reload saves in the middle of one.  */
    std::vector<std::string> paidGifts;
    static void Describe(RecordType& record);
};

}
