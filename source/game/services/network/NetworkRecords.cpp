#include "game/services/network/NetworkRecords.h"

#include "engine/records/RecordType.h"
#include "engine/values/Texts.h"

namespace Quillfen::Liftora {

std::string CleanName(std::string_view name) {
    constexpr int longest = 40;
    constexpr std::pair<char32_t, char32_t> controls[] = {
        {0x00, 0x1F},     {0x7F, 0x9F},     {0x061C, 0x061C}, {0x200B, 0x200B}, {0x200E, 0x200F},
        {0x2028, 0x202E}, {0x2060, 0x2069}, {0x3164, 0x3164}, {0xFEFF, 0xFEFF}}; // also letters that take no ink

    std::string clean;
    for (int count = 0; count < longest && !name.empty();) {
        const char32_t letter = TakeCharacter(name);
        const auto holds = [letter](const auto& range) { return letter >= range.first && letter <= range.second; };
        if (std::ranges::any_of(controls, holds)) continue;
        AppendCharacter(clean, letter);
        ++count;
    }
    return std::string(Trimmed(clean));
}

void NetworkInfo::Describe(RecordType& record) {
    record.Field("name", &NetworkInfo::name);
    record.Field("id_network", &NetworkInfo::networkId);
    record.Field("title_network", &NetworkInfo::socialNetwork);
}

void FriendInfo::Describe(RecordType& record) {
    record.Extend<NetworkInfo>();
    record.Field("profile_id", &FriendInfo::profileId);
    record.Field("level", &FriendInfo::level);
    record.Field("is_friend", &FriendInfo::isFriend);
    record.Field("is_followee", &FriendInfo::isFollowee);
    record.Field("need_help", &FriendInfo::needHelp);
}

void LeaderboardRecord::Describe(RecordType& record) {
    record.Field("index", &LeaderboardRecord::index);
    record.Field("isFollowee", &LeaderboardRecord::isFollowee);
    record.Field("isFriend", &LeaderboardRecord::isFriend);
    record.Field("level", &LeaderboardRecord::level);
    record.Field("name", &LeaderboardRecord::name);
    record.Field("networkId", &LeaderboardRecord::networkId).OmitWhen();
    record.Field("profileId", &LeaderboardRecord::profileId);
    record.Field("score", &LeaderboardRecord::score).OmitWhen();
    record.Field("SocialNetwork", &LeaderboardRecord::socialNetwork).OmitWhen();
}

}
