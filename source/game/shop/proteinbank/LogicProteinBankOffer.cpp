/*
 * Holds the saved state of the piggy bank and the few steps that change it. SetState schedules a
 * save itself, while ResetSaveData and Deserialize only replace the data in memory.
 */
#include "game/shop/proteinbank/LogicProteinBankOffer.h"

#include "game/shop/proteinbank/ProteinBankSignals.h"

namespace Quillfen::Liftora {

void ProteinBankOfferSaveData::Describe(RecordType& record) {
    record.Field("CurrentCurrencyAmount", &ProteinBankOfferSaveData::currentCurrencyAmount);
    record.Field("OfferEndTime", &ProteinBankOfferSaveData::offerEndTime);
    record.Field("ReachedMilestones", &ProteinBankOfferSaveData::reachedMilestones);
    // Stored as a number, InProgress being 2, so the order of the enumeration must not change.
    record.Field("OfferState", &ProteinBankOfferSaveData::offerState).As<AsNumber>();
    record.Field("TemplatesCooldownAfterCompletion", &ProteinBankOfferSaveData::templatesCooldownAfterCompletion);
    record.Field("Id", &ProteinBankOfferSaveData::id);
    record.Field("Number", &ProteinBankOfferSaveData::number).OmitWhen();
}

void ProteinBankOfferSaveModel::Describe(RecordType& record) {
    record.Field("SaveData", &ProteinBankOfferSaveModel::saveData);
    record.Field("Template", &ProteinBankOfferSaveModel::offerTemplate);
}

void LogicProteinBankOffer::SetState(ProteinBankOfferState state) {
    data.saveData.offerState = state;
    Save();
}

void LogicProteinBankOffer::PlayerSeenOffer() {
    // Seeing the offer again must not announce the start a second time.
    if (State() == ProteinBankOfferState::InProgress) return;
    SetState(ProteinBankOfferState::InProgress);
    onEventStarted->Dispatch();
}

void LogicProteinBankOffer::ResetSaveData() {
    // The right side is built completely before it is assigned, so it still reads the old number,
    // state and cooldowns. What is not named falls back to its default: points, end time,
    // milestones, id and template.
    data = {.saveData = {.number = data.saveData.number + 1,
                         .offerState = State(),
                         .templatesCooldownAfterCompletion = Cooldowns()}};
}

bool LogicProteinBankOffer::Deserialize(ProteinBankOfferSaveModel save) {
    data = std::move(save);
    return true;
}

}
