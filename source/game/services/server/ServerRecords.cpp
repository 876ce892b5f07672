/*
 * Pairs each key in the server's answers with the member that takes its value, one Describe for
 * each record. The strings are the server's spelling, so a member can be renamed freely, while a
 * changed key would leave its member at the default. SkipBroken stands on lists of typed items.
 */
#include "game/services/server/ServerRecords.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

// Session::Login refuses an answer whose profile_id stays empty, and for a new client it
// overwrites both cids with the device's own id.
void LoginData::Describe(RecordType& record) {
    record.Field("active_cid", &LoginData::activeClientId);
    record.Field("experience", &LoginData::experience);
    record.Field("last_cid", &LoginData::lastClientId);
    record.Field("level", &LoginData::level);
    record.Field("link_saved", &LoginData::linkSaved);
    record.Field("profile_id", &LoginData::profileId);
    record.Field("profile_saved", &LoginData::profileSaved);
}

void GetClientIdResponseData::Describe(RecordType& record) { record.Field("cid", &GetClientIdResponseData::cid); }

// ReplyingServerSaveWorker::Read takes an empty save as no copy, so a missing key counts the same.
void GetProfileResponseData::Describe(RecordType& record) {
    record.Field("save", &GetProfileResponseData::save);
    record.Field("client_time", &GetProfileResponseData::clientTime);
    record.Field("profile_saved", &GetProfileResponseData::profileSaved);
}

void ProfileApiPostResponseData::Describe(RecordType& record) {
    record.Field("profile_saved", &ProfileApiPostResponseData::profileSaved);
}

void FriendsApiGetResponseData::Describe(RecordType& record) {
    record.Field("friends", &FriendsApiGetResponseData::friends).SkipBroken();
    record.Field("networks", &FriendsApiGetResponseData::networks).SkipBroken();
}

void PostFriendsResponseData::Describe(RecordType& record) {
    record.Field("conflicted_profile", &PostFriendsResponseData::conflictedSave);
}

void PossibleFriendsResponseData::Describe(RecordType& record) {
    record.Field("suggestions", &PossibleFriendsResponseData::records).SkipBroken();
    record.Field("expires_in", &PossibleFriendsResponseData::expiresIn);
    record.Field("seconds_till_expire", &PossibleFriendsResponseData::secondsTillExpire);
}

void LikesResponseData::Describe(RecordType& record) {
    record.Field("likes", &LikesResponseData::likes);
    record.Field("liked", &LikesResponseData::liked);
}

void LeaderboardResponseData::Describe(RecordType& record) {
    record.Field("records", &LeaderboardResponseData::records).SkipBroken();
    record.Field("myRecord", &LeaderboardResponseData::myRecord);
    record.Field("hasMoreRecords", &LeaderboardResponseData::hasMoreRecords);
}

// Keys are capitalised here, camelCase in the leaderboard and snake_case elsewhere; the spelling
// must stay as it is for each answer.
void GetSocialStatusResponseData::Describe(RecordType& record) {
    record.Field("IsLinked", &GetSocialStatusResponseData::isLinked);
    record.Field("Id", &GetSocialStatusResponseData::id);
    record.Field("RawSave", &GetSocialStatusResponseData::rawSave);
}

// No SkipBroken: the items are raw Json, so none is parsed into a type here.
void MessagesResponseData::Describe(RecordType& record) { record.Field("messages", &MessagesResponseData::messages); }

}
