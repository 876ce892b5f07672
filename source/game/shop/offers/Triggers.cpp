#include "game/shop/offers/Triggers.h"

#include "engine/records/RecordType.h"
#include "engine/records/SavedTypes.h"

namespace Quillfen::Liftora {

void TimeTrigger::Describe(RecordType& record) {
    record.Field("minutes", &TimeTrigger::minutes);
    record.Field("date", &TimeTrigger::deadline);
    record.Field("active_since", &TimeTrigger::activationTime);
}

void ConditionTrigger::Describe(RecordType& record) { record.Field("requirements", &ConditionTrigger::conditions); }

void LevelTrigger::Describe(RecordType& record) {
    record.Extend<ConditionTrigger>();
    record.Field("only_level_up", &LevelTrigger::onlyLevelUp);
}

void NoAvailableOffersTrigger::Describe(RecordType& record) { record.Extend<ConditionTrigger>(); }

void LevelTriggerCondition::Describe(RecordType& record) {
    record.Field("level", &LevelTriggerCondition::value);
    record.Field("allow_bigger_levels", &LevelTriggerCondition::allowBiggerLevels);
}

void MultiLevelTriggerCondition::Describe(RecordType& record) {
    record.Field("levels", &MultiLevelTriggerCondition::values);
}

void CoinsAmountTriggerCondition::Describe(RecordType& record) {
    record.Field("value", &CoinsAmountTriggerCondition::value);
}

void BucksAmountTriggerCondition::Describe(RecordType& record) {
    record.Field("value", &BucksAmountTriggerCondition::value);
}

void RegisterTriggers() {
    SavedTypes::Add<TimeTrigger>("Quillfen.Liftora.Common.Triggers.TimeTrigger");
    SavedTypes::Add<ConditionTrigger>("Quillfen.Liftora.Common.Triggers.ConditionTrigger");
    SavedTypes::Add<LevelTrigger>("Quillfen.Liftora.Common.Triggers.LevelTrigger");
    SavedTypes::Add<NoAvailableOffersTrigger>("Quillfen.Liftora.SpecialOffers.NoAvailableOffersTrigger");
    SavedTypes::Add<LevelTriggerCondition>("Quillfen.Liftora.Common.Triggers.LevelTriggerCondition");
    SavedTypes::Add<MultiLevelTriggerCondition>("Quillfen.Liftora.Common.Triggers.MultiLevelTriggerCondition");
    SavedTypes::Add<CoinsAmountTriggerCondition>("Quillfen.Liftora.Common.Triggers.CoinsAmountTriggerCondition");
    SavedTypes::Add<BucksAmountTriggerCondition>("Quillfen.Liftora.Common.Triggers.BucksAmountTriggerCondition");
}

}
