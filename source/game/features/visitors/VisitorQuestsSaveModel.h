/*  The visitors' quests as the save has them. Objectives find their quest by the id of its visitor.  */
#pragma once

#include "engine/records/Unread.h"
#include "game/features/quests/QuestData.h"

namespace Quillfen::Liftora {

struct VisitorQuestsSaveModel {
    static constexpr std::string_view SaveComponent = "VisitorQuests";
    struct VisitorQuestObjectiveDataWrapper {
        int visitorId = 0;
        VisitorQuestObjectiveData data;
        static void Describe(RecordType& record);
    };

    std::vector<Shared<VisitorQuestData>> questsData;
    std::vector<VisitorQuestObjectiveDataWrapper> questsObjectiveData;
    Unread unread;
    static void Describe(RecordType& record);
};

}
