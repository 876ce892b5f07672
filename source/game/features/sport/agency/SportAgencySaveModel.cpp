/*
 * Binds the fields of the slots and boards to the keys they are stored under. The keys are part of
 * the save format, so a member can be renamed freely, but a changed key no longer matches older
 * saves.
 */
#include "game/features/sport/agency/SportAgencySaveModel.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void SportAgencySellSlot::Describe(RecordType& record) {
    record.Field("_sportsmanId", &SportAgencySellSlot::sportsmanId);
    record.Field("state", &SportAgencySellSlot::state);
    record.Field("sportsmanType", &SportAgencySellSlot::sportsmanType);
    record.Field("name", &SportAgencySellSlot::name);
    // State, timer and complete together tell the stage of a sale, so all three have to be stored.
    record.Field("timer", &SportAgencySellSlot::timer);
    record.Field("complete", &SportAgencySellSlot::complete);
}

void SportAgencyBuySlot::Describe(RecordType& record) {
    record.Field("type", &SportAgencyBuySlot::type);
    record.Field("name", &SportAgencyBuySlot::name);
    record.Field("gender", &SportAgencyBuySlot::gender);
    record.Field("cost", &SportAgencyBuySlot::cost);
    record.Field("isSold", &SportAgencyBuySlot::isSold);
}

void SportAgencySaveModel::Describe(RecordType& record) {
    record.Field("slotsSell", &SportAgencySaveModel::slotsSell);
    record.Field("slotsBuy", &SportAgencySaveModel::slotsBuy);
    record.Field("timerBuySlots", &SportAgencySaveModel::timerBuySlots);
}

}
