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
    static void Describe(RecordType& record);
};

}
