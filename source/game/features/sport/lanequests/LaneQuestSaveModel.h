/*  The quest board, as it is saved.  */
#pragma once

#include "game/features/sport/lanequests/SportQuestData.h"

namespace Quillfen::Liftora {

enum class LaneQuestState {
    Tutorial,             /* the one quest of the lesson */
    ProgressAccumulation, /* a series is open, and its time runs */
    WaitForNewQuests,     /* the cooldown, in which the next series is known already */
};
inline void Describe(Enumeration& names, LaneQuestState) { names.Otherwise(LaneQuestState::Tutorial); }

struct LaneQuestSaveModel {
    static constexpr std::string_view SaveComponent = "LaneQuestPersistentData";

    bool firstEnter = true; /* no series has been drawn yet */
    std::vector<Shared<SportLaneQuestData>> questDatas;
    std::vector<std::vector<SportObjectiveData>> objectiveDatas; /* of the quest at the same place */
    LaneQuestState questState = LaneQuestState::Tutorial;
    TimerFloat questStateTimer;
    bool isLastProgressAccumulationFailed = false; /* the last series ran out of time */
    static void Describe(RecordType& record);
};

}
