#include "game/gym/persons/PersonTables.h"

#include "engine/records/RecordType.h"
#include "game/core/localization/Loc.h"

namespace Quillfen::Liftora {

void PersonName::Describe(RecordType& record) {
    record.Field("id", &PersonName::id);
    record.Field("Name", &PersonName::name);
    record.Field("Male", &PersonName::male);
    record.Field("Female", &PersonName::female);
}

void TrainerName::Describe(RecordType& record) {
    record.Field("id", &TrainerName::id);
    record.Field("Name", &TrainerName::name);
}

void PersonPhrase::Describe(RecordType& record) {
    record.Field("locId", &PersonPhrase::locId);
    record.Field("phrase_text", &PersonPhrase::phraseText);
}

void Costume::Describe(RecordType& record) {
    record.Field("Any View Type", &Costume::anyViewType);
    record.Field("View Type", &Costume::viewType);
    record.Field("View Type Index", &Costume::viewTypeIndex);
    record.Field("Part Type", &Costume::partType);
    record.Field("Gender", &Costume::gender);
    record.Field("Any Race", &Costume::anyRace);
    record.Field("Race", &Costume::race);
    record.Field("Texture Id", &Costume::textureId);
    record.Field("Mesh Id", &Costume::meshId);
}

void TrainerLevels::Describe(RecordType& record) {
    record.Field("exp", &TrainerLevels::exp);
    record.Field("clients", &TrainerLevels::clients);
    record.Field("coinsBonus", &TrainerLevels::coinsBonus);
}

void TrainerUnlock::Describe(RecordType& record) {
    record.Field("level", &TrainerUnlock::level);
    record.Field("count", &TrainerUnlock::count);
    record.Field("hirePrice", &TrainerUnlock::hirePrice);
    record.Field("price_type", &TrainerUnlock::priceType);
}

void TrainerIdleReward::Describe(RecordType& record) {
    record.Field("minimumThresholdInSeconds", &TrainerIdleReward::minimumThresholdInSeconds);
    record.Field("ravUroraCost", &TrainerIdleReward::ravUroraCost);
    record.Field("coinsAmountPowerCoefficient", &TrainerIdleReward::coinsAmountPowerCoefficient);
    record.Field("coinsAmountCorrectionCoefficient", &TrainerIdleReward::coinsAmountCorrectionCoefficient);
    record.Field("hardLimitDurationInSeconds", &TrainerIdleReward::hardLimitDurationInSeconds);
    record.Field("multiplyCoefficient", &TrainerIdleReward::multiplyCoefficient);
}

std::string PersonPhrase::Text() const { return Loc::Exists(locId) ? Loc::Get(locId) : phraseText; }

}
