/*
 * Builds one kind of Player out of three sources: friend records, leaderboard records and the
 * template of the friend who ships with the game. Both server records pass through PlayerOfRecord,
 * which makes their values fit to show, while the template's values are taken as they stand.
 * IsZida recognises her later by the same setting that gave her the id.
 */
#include "game/services/network/Player.h"

#include "engine/files/Settings.h"
#include "game/core/localization/Loc.h"
#include "game/services/network/NetworkCoreSettings.h"

namespace Quillfen::Liftora {

namespace {
constexpr int highestLevel = 99; // its digits fill the badge

template <class Record> Player PlayerOfRecord(const Record& record) {
    using enum PlayerType;
    // A name that is empty once cleaned gives way to a localized one, so a row does not lose its
    // label.
    const std::string name = CleanName(record.name);
    // Followee is tested first, so somebody who is both followee and friend becomes Followee. A
    // level of 120 becomes 99, and -3 becomes 0.
    return {.profileId = record.profileId,
            .level = std::clamp(record.level, 0, highestLevel),
            .type = record.isFollowee ? Followee
                    : record.isFriend ? Friend
                                      : Stranger,
            .name = name.empty() ? Loc::Get("Friends.Nameless") : name,
            .socialNetwork = record.socialNetwork,
            .networkId = record.networkId};
}
}

void PlayerDescriptor::Describe(RecordType& record) {
    record.Field("level", &PlayerDescriptor::level);
    record.Field("name", &PlayerDescriptor::name);
    record.Field("gender", &PlayerDescriptor::gender);
    record.Field("avatar", &PlayerDescriptor::avatar);
}

Player Player::From(const FriendInfo& info) {
    Player player = PlayerOfRecord(info);
    player.needHelp = info.needHelp;
    return player;
}

Player Player::From(const LeaderboardRecord& record) { return PlayerOfRecord(record); }

Player Player::From(const PlayerDescriptor& zida) {
    return {.profileId = SettingsOf<NetworkCoreSettings>().zidaProfileId,
            .level = zida.level,
            .type = PlayerType::Friend,
            .name = zida.name,
            .socialNetwork = SocialNetworkType::Facebook,
            .networkId = "Premade Character",
            .gender = zida.gender,
            .avatar = zida.avatar};
}

bool Player::IsZida() const { return profileId == SettingsOf<NetworkCoreSettings>().zidaProfileId; }

}
