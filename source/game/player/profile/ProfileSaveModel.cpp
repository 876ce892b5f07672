/*
 * Pairs the members of the saved profile with their field names, the model's record holding the
 * two smaller ones.
 */
#include "game/player/profile/ProfileSaveModel.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

// The text is the name given to the record, so a member can be renamed in the code while its text
// stays.
void PlayerProfileData::Describe(RecordType& record) {
    record.Field("fitPoints", &PlayerProfileData::fitPoints);
    record.Field("level", &PlayerProfileData::level);
    record.Field("experience", &PlayerProfileData::experience);
    record.Field("experienceFract", &PlayerProfileData::experienceFract);
    record.Field("alreadyRateUs", &PlayerProfileData::alreadyRateUs);
    record.Field("alreadyShowAds", &PlayerProfileData::alreadyShowAds);
    record.Field("wasConnectToFacebook", &PlayerProfileData::wasConnectToFacebook);
}

void AdvertisementsData::Describe(RecordType& record) {
    record.Field("curPeriodTimeLeft", &AdvertisementsData::curPeriodTimeLeft);
    record.Field("videoWatchedCount", &AdvertisementsData::videoWatchedCount);
}

void ProfileSaveModel::Describe(RecordType& record) {
    record.Field("data", &ProfileSaveModel::data);
    // The spelling is part of the name and has to stay as it is.
    record.Field("adverticementsData", &ProfileSaveModel::adverticementsData);
}

}
