/*
 * Reads the track of rewards from a resource and returns it as rows sorted by level. LoadTrackFile
 * deals with a file that is absent or blank, ReadTrackRow turns one element into a reward or
 * throws, and the public method gathers the rows that pass.
 */
#include "game/shop/growthfund/GrowthFundData.h"

#include "engine/files/Resources.h"
#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

namespace {
/*  The names of classes in the file are not looked at: "RewardType" says the same.  */
GrowthFundData ReadTrackRow(const Json& row) {
    GrowthFundData read;
    ReadJson(row["Id"], read.id);
    ReadJson(row["Requirement"]["Value"], read.level);
    const Json& reward = row["Reward"];
    ReadJson(reward["RewardType"], read.reward.rewardType);
    ReadJson(reward["Amount"], read.reward.amount);
    read.reward.spritePath = reward["SpritePath"].Text();
    // A row may leave this out, and the reward then stays in the regular line.
    if (!reward["IsPremium"].IsNull()) ReadJson(reward["IsPremium"], read.reward.isPremium);
    // Calling Money here also weeds out the kinds it throws for, so later callers can use it on
    // any row of the track.
    if (read.reward.Money().amount <= 0) throw JsonError("it gives nothing");
    return read;
}

Json LoadTrackFile() {
    // Loaded as plain text first, to tell a missing file from a blank one before it is parsed.
    const Shared<std::string> text = Resources::Load<std::string>("GrowthFund/GrowthFundData");
    if (!text)
        Debug::LogWarning("Battle Pass JSON does not exist in Resources");
    else if (text->find_first_not_of(" \t\r\n") == std::string::npos)
        Debug::LogWarning("Battle Pass JSON is empty. Will create a new one");
    else if (const Shared<Json> file = Resources::Load<Json>("GrowthFund/GrowthFundData"))
        return *file;
    return {};
}
}

std::vector<GrowthFundData> GrowthFundDataBase::GetBattlePassFromDataBase() {
    const Json file = LoadTrackFile();
    std::vector<GrowthFundData> track;
    for (const Json& row : file.Elements()) {
        try {
            GrowthFundData read = ReadTrackRow(row);
            // Of two rows with one id, the earlier in the file stays. Claims are saved by id, so
            // taking one would otherwise mark both as collected.
            if (std::ranges::count(track, read.id, &GrowthFundData::id) > 0) throw JsonError("its id is taken");
            track.push_back(std::move(read));
        } catch (const JsonError& error) {
            Debug::LogWarning("[GrowthFund] The reward {0} is left out: {1}", row["Id"].Write(), error.what());
        }
    }
    // Stable, so rows of the same level keep the order of the file.
    std::ranges::stable_sort(track, {}, &GrowthFundData::level);
    return track;
}

}
