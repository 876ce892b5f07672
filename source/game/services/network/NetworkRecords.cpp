/*
 * Cleans names that other players have chosen, and ties the fields of the player records to the
 * keys the server uses. CleanName goes through a name once, character by character, and sorts each
 * into one of four kinds: dropped, turned into a space, kept but not visible alone, or visible.
 */
#include "game/services/network/NetworkRecords.h"

#include "engine/records/RecordType.h"
#include "engine/values/Texts.h"

#include <algorithm>
#include <span>

namespace Quillfen::Liftora {

namespace {
using Letters = std::pair<char32_t, char32_t>; // the first and the last

/*  Letters that a name is better without: control characters, and what takes no ink.  */
constexpr Letters controls[] = {{0x00, 0x1F},     {0x7F, 0x9F},     {0xAD, 0xAD},     {0x034F, 0x034F},
                                {0x061C, 0x061C}, {0x115F, 0x1160}, {0x17B4, 0x17B5}, {0x180E, 0x180E},
                                {0x200B, 0x200B}, {0x200E, 0x200F}, {0x2028, 0x202E}, {0x2060, 0x2069},
                                {0x3164, 0x3164}, {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}};
// Each of these becomes a plain space, so that a name made of them alone is recognised as empty.
constexpr Letters blanks[] = {{0x20, 0x20},     {0xA0, 0xA0},     {0x1680, 0x1680}, {0x2000, 0x200A},
                              {0x202F, 0x202F}, {0x205F, 0x205F}, {0x2800, 0x2800}, {0x3000, 0x3000}};
/*  These change the letter before them, and are nothing without one.  */
constexpr Letters joiners[] = {{0x200C, 0x200D}, {0xFE00, 0xFE0F}, {0xE0000, 0xE0FFF}};

bool IsAmong(std::span<const Letters> ranges, char32_t letter) {
    // Both ends belong to a range, which is why a single letter is written twice, as in {0xAD,
    // 0xAD}.
    return std::ranges::any_of(ranges,
                               [letter](Letters each) { return letter >= each.first && letter <= each.second; });
}
}

std::string CleanName(std::string_view name) {
    constexpr int longest = 40;
    std::string clean;
    bool isSeen = false;
    // Counts the characters kept, not bytes or characters read, so dropped ones use up none of the
    // 40. Blanks do count, even those trimmed later: 3 spaces before 50 letters leave 37 letters.
    for (int count = 0; count < longest && !name.empty();) {
        const char32_t letter = TakeCharacter(name);
        if (IsAmong(controls, letter)) continue;
        const bool isBlank = IsAmong(blanks, letter);
        AppendCharacter(clean, isBlank ? U' ' : letter);
        // One visible character is enough. Blanks and joiners are kept in the text but do not set
        // this, so a name of only those comes out empty.
        isSeen |= !isBlank && !IsAmong(joiners, letter);
        ++count;
    }
    return isSeen ? std::string(Trimmed(clean)) : "";
}

void NetworkInfo::Describe(RecordType& record) {
    record.Field("name", &NetworkInfo::name);
    record.Field("id_network", &NetworkInfo::networkId);
    record.Field("title_network", &NetworkInfo::socialNetwork);
}

void FriendInfo::Describe(RecordType& record) {
    // Takes over the three fields of NetworkInfo, so a key changed there changes for friends too.
    record.Extend<NetworkInfo>();
    record.Field("profile_id", &FriendInfo::profileId);
    record.Field("level", &FriendInfo::level);
    record.Field("is_friend", &FriendInfo::isFriend);
    record.Field("is_followee", &FriendInfo::isFollowee);
    record.Field("need_help", &FriendInfo::needHelp);
}

// Has keys of its own, not those of NetworkInfo: the network id is "networkId" here and
// "id_network" there. The capital in "SocialNetwork" is part of the key.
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
