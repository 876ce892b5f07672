/*  What is saved of the bar's guests and their orders. A guest and his quest are saved in different places and refer to
    the same record; objectives find their quest by the id of its guest.  */
#pragma once

#include "game/gym/persons/PersonData.h"

#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

struct JuiceQuestData : BaseQuestData {
    int juicerId = 0;

    explicit JuiceQuestData(int juicerId = 0)
        : BaseQuestData(QuestType::Juice)
        , juicerId(juicerId) {}
    static void Describe(RecordType& record);
};

struct JuiceQuestObjectiveData : BaseQuestObjectiveData {
    CommodityType juiceId;
    int amount = 0;
    static void Describe(RecordType& record);
};

struct JuiceQuestsSaveModel {
    static constexpr std::string_view SaveComponent = "JuiceQuests";

    struct JuiceQuestObjectiveDataWrapper {
        int juicerId = 0;
        JuiceQuestObjectiveData data;
        static void Describe(RecordType& record);
    };

    std::vector<Shared<JuiceQuestData>> questsData;
    std::vector<JuiceQuestObjectiveDataWrapper> questsObjectiveData;
    static void Describe(RecordType& record);
};

struct PersonJuicerData : PersonData {
    Shared<JuiceQuestData> juiceQuestData; /* none once he has paid or has been sent away */

    using PersonData::PersonData;
    static void Describe(RecordType& record);
    void CopyFrom(const PersonData& other) override;
};

}
