/*
 * Tells the record system under which field names offers, their contents, their saved states,
 * remote windows and offer walls are read and written; these names may differ from those of the
 * members. A row can name a single product by the short forms "inapp" and "content", or several by
 * "inapps" and "contents". After reading, TakeSingleOnes moves the short forms into the lists, so
 * other code deals with the lists alone.
 */
#include "game/shop/offers/SpecialOfferInfo.h"

#include "engine/records/RecordType.h"

#include <algorithm>

namespace Quillfen::Liftora {

void SpecialOfferContent::Describe(RecordType& record) {
    record.Field("coins", &SpecialOfferContent::coins);
    record.Field("bucks", &SpecialOfferContent::bucks);
    record.Field("resources", &SpecialOfferContent::resources);
}

void SpecialOfferInfo::Describe(RecordType& record) {
    record.Field("localisationHeaderKey", &SpecialOfferInfo::localisationHeaderKey);
    record.Field("oldPriceId", &SpecialOfferInfo::oldPriceId);
    record.Field("content", &SpecialOfferInfo::content_);
    record.Field("inapps", &SpecialOfferInfo::inAppIds);
    record.Field("inapp", &SpecialOfferInfo::inAppId_);
    record.Field("price", &SpecialOfferInfo::priceConfig);
    record.Field("MultiOfferId", &SpecialOfferInfo::multiOfferId);
    record.Field("placement", &SpecialOfferInfo::placement).OmitWhen();
    // False is also the member's own default, so a row without the field means the same.
    record.Field("RepeatOfferOnTimeLimit", &SpecialOfferInfo::repeatOfferOnTimeLimit).OmitWhen(false);
    record.Field("contents", &SpecialOfferInfo::contents);
    record.Field("id", &SpecialOfferInfo::id);
    record.Field("type", &SpecialOfferInfo::type);
    record.Field("view", &SpecialOfferInfo::viewId);
    record.Field("priority", &SpecialOfferInfo::priority);
    record.Field("triggers", &SpecialOfferInfo::conditions);
    record.Field("limit", &SpecialOfferInfo::limit);
    record.Field("cooldown", &SpecialOfferInfo::cooldown);
    record.Field("minVersion", &SpecialOfferInfo::minVersion);
    record.Field("maxVersion", &SpecialOfferInfo::maxVersion);
    record.AfterReading(&SpecialOfferInfo::TakeSingleOnes);
}

void SpecialOfferInfo::TakeSingleOnes() {
    // A product that is listed already is not added again: "a" with the list "a, b" changes
    // nothing, while with the list "b" it gives "b, a".
    if (inAppId_ && std::ranges::find(inAppIds, *inAppId_) == inAppIds.end()) inAppIds.push_back(*inAppId_);
    if (content_) contents.push_back(*content_);
    // Cleared so that a row that is written and read again, as OwnCopyOf does, does not add the
    // same content a second time.
    inAppId_.reset();
    content_.reset();
}

void SpecialOfferSaveData::Describe(RecordType& record) {
    record.Field("info", &SpecialOfferSaveData::offerInfo);
    record.Field("state", &SpecialOfferSaveData::state);
    record.Field("pending", &SpecialOfferSaveData::pendingIap);
}

void RemoteSpecialOfferStorage::Describe(RecordType& record) {
    record.Field("view", &RemoteSpecialOfferStorage::offerId);
    record.Field("object_name", &RemoteSpecialOfferStorage::windowName);
    record.Field("ios_link", &RemoteSpecialOfferStorage::remoteStorageLinkIos);
    record.Field("android_link", &RemoteSpecialOfferStorage::remoteStorageLinkAndroid);
    record.Field("ios_version", &RemoteSpecialOfferStorage::offerIosVersion);
    record.Field("android_version", &RemoteSpecialOfferStorage::offerAndroidVersion);
}

void OfferWallConfig::Describe(RecordType& record) {
    record.Field("placement", &OfferWallConfig::placement);
    record.Field("enabled", &OfferWallConfig::enabled);
    record.Field("conditions", &OfferWallConfig::conditions);
}

}
