/*
 * Tells the record system which fields of the bar's quests and guests are kept, and under which
 * names; types with a base take in its description first.
 */
#include "game/features/juicebar/JuiceQuestData.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void JuiceQuestData::Describe(RecordType& record) {
    record.Extend<BaseQuestData>();
    record.Field("juicerId", &JuiceQuestData::juicerId);
}

void JuiceQuestObjectiveData::Describe(RecordType& record) {
    record.Extend<BaseQuestObjectiveData>();
    record.Field("juiceId", &JuiceQuestObjectiveData::juiceId);
    record.Field("amount", &JuiceQuestObjectiveData::amount);
}

void JuiceQuestsSaveModel::JuiceQuestObjectiveDataWrapper::Describe(RecordType& record) {
    record.Field("juicerId", &JuiceQuestObjectiveDataWrapper::juicerId);
    record.Field("data", &JuiceQuestObjectiveDataWrapper::data);
}

void JuiceQuestsSaveModel::Describe(RecordType& record) {
    record.Field("questsData", &JuiceQuestsSaveModel::questsData);
    record.Field("questsObjectiveData", &JuiceQuestsSaveModel::questsObjectiveData);
}

void PersonJuicerData::Describe(RecordType& record) {
    record.Extend<PersonData>();
    record.Field("juiceQuestData", &PersonJuicerData::juiceQuestData);
}

// A juicer hands over his quest too; from another kind of person only the base part comes and the
// quest here stays. PersonData::CopyFrom runs last, so it decides the base fields.
void PersonJuicerData::CopyFrom(const PersonData& other) {
    if (const auto* const juicer = dynamic_cast<const PersonJuicerData*>(&other)) *this = *juicer;
    PersonData::CopyFrom(other);
}

}
