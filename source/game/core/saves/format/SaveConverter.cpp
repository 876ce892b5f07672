/*
 * Brings a document up to a wanted version by going once through a table of steps, each of which
 * edits the tree in place. FindPath serves parts that a save may lack, while NeedPath and
 * NeedValue throw for parts a step cannot do without. Steps build on each other: the wallet, the
 * shopping data and the block indices made by early steps are changed or read by later ones, so
 * their order matters. ConvertTo works on its own document, and a step that throws yields no
 * half-converted result.
 */
#include "game/core/saves/format/SaveConverter.h"

#include "engine/records/Convert.h"
#include "game/gym/grid/SpiralBlockIndex.h"

#include <algorithm>
#include <limits>

namespace Quillfen::Liftora {

namespace {
using MemberPath = std::initializer_list<std::string_view>;

/*  Null if a member on the way is missing or null.  */
Json* FindPath(Json& from, MemberPath path) {
    Json* found = &from;
    for (const std::string_view name : path)
        if (found) found = found->Find(name);
    return found && !found->IsNull() ? found : nullptr;
}

Json& NeedPath(Json& from, MemberPath path) {
    Json* const found = FindPath(from, path);
    // Names the last part of the path even when an earlier one is missing: without "Rooms", Club()
    // reports "Club". The path must not be empty.
    if (!found) throw JsonError(Format("\"{0}\" is missing", *std::rbegin(path)));
    return *found;
}

template <class T> T NeedValue(Json& from, MemberPath path) {
    T value{};
    ReadJson(NeedPath(from, path), value);
    return value;
}

Json& Club(Json& document) { return NeedPath(document, {"Rooms", "roomsData", "Club"}); }
Json* FindClubBlocks(Json& document) { return FindPath(document, {"Rooms", "roomsData", "Club", "blocks"}); }

Json Account(std::string_view currency, int amount) { return Json::Map({{"currency", currency}, {"amount", amount}}); }

// ----------------------------------------------------------------------------------------------------------- the steps

void KeepOnlyHeader(Json& document) {
    // The header stays because it holds the version, which ConvertTo has by then set to
    // newerVersion.
    std::erase_if(document.Members(), [](const Json::Pair& member) { return member.first != "header"; });
}

void ExtractWallet(Json& document) {
    if (document.Has("Wallet")) throw JsonError("\"Wallet\" is there already");
    Json& profile = NeedPath(document, {"PlayerProfile", "data"});
    // Coins has to come first, since ExtractPlatinum later inserts its account right behind the
    // first one.
    const Json accounts = Json::List({Account("Coins", NeedValue<int>(profile, {"coins"})),
                                      Account("RavUrora", NeedValue<int>(profile, {"ravUrora"}))});
    document.Set("Wallet", Json::Map({{"accounts", accounts}}));
}

void DivideShop(Json& document) {
    if (!document.Has("Shop")) return;
    // Copied before the rename takes the name "Shop" away. The renamed member keeps its whole
    // content, including the purchase history, and only the copy loses the history.
    Json shopping = document["Shop"];
    shopping.Remove("purchaseHistory");
    if (!document.Rename("Shop", "InAppPurchases")) throw JsonError("\"InAppPurchases\" is there already");
    document.Set("Shopping", std::move(shopping));
}

void GiveBlocksFloorsAndIndices(Json& document) {
    constexpr size_t tilesOfBlock = 25;
    Json* const blocks = FindClubBlocks(document);
    if (!blocks) return;
    const Json floorTiles = Json::List(Json::Items(tilesOfBlock, NeedValue<int>(Club(document), {"floorId"})));
    Json::Items unlocked;
    // The index counts locked blocks too, although they are dropped, because it records the place
    // in the old list. With the second of three blocks locked, the two that remain get 0 and 2.
    // ReplaceSpiralIndices later turns these numbers into coordinates.
    for (int index = 0; Json & block : blocks->Elements()) {
        if (NeedValue<bool>(block, {"unlocked"})) {
            block.Set("floorTiles", floorTiles);
            block.Set("index", index);
            unlocked.push_back(std::move(block));
        }
        ++index;
    }
    blocks->Elements() = std::move(unlocked);
}

void SplitPaints(Json& document) {
    constexpr int paintWithSecondFloor = 35, secondFloor = 29;
    Json* const shopping = FindPath(document, {"Shopping"});
    if (!shopping) return;
    auto paints = NeedValue<std::vector<int>>(*shopping, {"purchasedPaints"});
    shopping->Set("purchasedWalls", WriteJson(paints));
    // The walls are stored before this addition, so only the floors get the extra entry: paints 3
    // and 35 give walls 3, 35 and floors 3, 35, 29.
    if (std::ranges::count(paints, paintWithSecondFloor) > 0) paints.push_back(secondFloor);
    shopping->Set("purchasedFloors", WriteJson(paints));
}

// The two halves are independent: a save without club blocks still gets its paints split.
void ConvertRoomBlocks(Json& document) {
    GiveBlocksFloorsAndIndices(document);
    SplitPaints(document);
}

void AddDefaultWalls(Json& document) {
    Json* const blocks = FindClubBlocks(document);
    if (!blocks) return;
    // Read only once there are blocks, so a save without them needs no "wallId".
    const int wallId = NeedValue<int>(Club(document), {"wallId"});
    for (Json& block : blocks->Elements()) block.Set("defaultWall", wallId);
}

// Takes Platinum out of the stored resources and makes it an account of the wallet, with 0 if
// there was none. Quest rewards that gave it as a resource get it as their reward type, and keep
// their "itemId".
void ExtractPlatinum(Json& document) {
    int amount = 0;
    if (Json* const resources = FindPath(document, {"PlayerProfile", "storageData", "resources"})) {
        if (resources->Has("Platinum")) amount = NeedValue<int>(*resources, {"Platinum"});
        resources->Remove("Platinum");
    }
    if (Json* const accounts = FindPath(document, {"Wallet", "accounts"}); accounts && accounts->IsList()) {
        if (accounts->Size() == 0) throw JsonError("\"accounts\" is empty");
        // Inserting at the second place needs at least one account, hence the check. Coins,
        // RavUrora becomes Coins, Platinum, RavUrora.
        accounts->Elements().insert(accounts->Elements().begin() + 1, Account("Platinum", amount));
    }
    Json* const quests = FindPath(document, {"LaneQuestPersistentData", "questDatas"});
    if (!quests) return;
    for (Json& quest : quests->Elements())
        for (Json& reward : NeedPath(quest, {"rewards"}).Elements())
            if (NeedPath(reward, {"rewardType"}).Text() == "Resource" && reward["itemId"].Text() == "Platinum")
                reward.Set("rewardType", "Platinum");
}

// Copies the storage and leaves the original in the profile. As ExtractPlatinum has run before,
// the copy has no Platinum among its resources.
void ExtractStorage(Json& document) {
    if (const Json* const storage = FindPath(document, {"PlayerProfile", "storageData"}))
        document.Set("Storage", *storage);
}

// Inverts ToSpiralBlockIndex by trying all 60 places of the 6 by 10 grid, and throws for an index
// that none of them has.
RoomCoordinates BlockAtSpiralIndex(int index) {
    constexpr RoomCoordinates clubBlocks{6, 10};
    for (int x = 0; x < clubBlocks.x; ++x)
        for (int y = 0; y < clubBlocks.y; ++y)
            if (ToSpiralBlockIndex({x, y}, clubBlocks) == index) return {x, y};
    throw JsonError(Format("no block has the index {0}", index));
}

void ReplaceSpiralIndices(Json& document) {
    Json* const blocks = FindClubBlocks(document);
    if (!blocks) return;
    for (Json& block : blocks->Elements()) {
        // Relies on the "index" that GiveBlocksFloorsAndIndices or the save itself supplied. It
        // stays in the block beside the coordinates.
        const RoomCoordinates place = BlockAtSpiralIndex(NeedValue<int>(block, {"index"}));
        block.Set("coordinates", Json::Map({{"x", place.x}, {"y", place.y}}));
    }
}

/*  The progress within the level, by the table of levels that the game had up to version 26.  */
float OldExpRatio(int exp, int level) {
    // Total experience in ascending order, as upper_bound needs. Level n begins at entry n - 1.
    constexpr int thresholds[] = {
        0,       2,       9,       18,      54,      106,     186,     346,     606,     986,     1506,    2226,
        3426,    5026,    7226,    10226,   14226,   19426,   26026,   34026,   44026,   56026,   70026,   87026,
        107026,  131026,  159026,  192026,  230026,  274026,  325026,  384026,  452026,  530026,  619026,  720026,
        834026,  962026,  1105026, 1264026, 1440026, 1634026, 1847026, 2080026, 2334026, 2610026, 2909026, 3232026,
        3580026, 3954026, 4355026, 4784026, 5242026, 5730026, 6249026, 6800026, 7384026, 8002026, 8655026, 9344026};
    // From level 60 on the table has no further threshold, so the level counts as full.
    if (level >= std::ssize(thresholds)) return 1;
    const int64_t previous = level > 0 ? thresholds[level - 1] : 0;
    // The next threshold is found by experience, not by level. Experience 12 at level 3 lies
    // between 9 and 18 and gives 3/9. Experience 5 at level 3 finds 9, which is not above the
    // level's start at 9, and gives 0. The result therefore stays from 0 up to, but not including,
    // 1.
    const int* const next = std::ranges::upper_bound(thresholds, exp);
    if (next == std::end(thresholds) || *next <= previous) return 0; // the level then begins anew
    return static_cast<float>(exp - previous) / static_cast<float>(*next - previous);
}

void AddExperienceFraction(Json& document) {
    Json* const profile = FindPath(document, {"PlayerProfile", "data"});
    if (!profile || !profile->Has("experience") || !profile->Has("level")) return;
    profile->Set("experienceFract",
                 OldExpRatio(NeedValue<int>(*profile, {"experience"}), NeedValue<int>(*profile, {"level"})));
}

void ConvertDailyQuests(Json& document) {
    constexpr std::string_view oldType = "DailyQuest", newType = "BackPack";
    Json* const lastClaimed = FindPath(document, {"DailyQuests", "lastClaimed"});
    if (lastClaimed && lastClaimed->Has(oldType) && !lastClaimed->Rename(oldType, newType))
        throw JsonError("\"lastClaimed\" has both names of the backpack");

    Json* const quests = FindPath(document, {"DailyQuests", "questsData"});
    if (!quests || !quests->IsList()) return;
    for (Json& quest : quests->Elements()) {
        if (NeedPath(quest, {"dailyQuestType"}).Text() == oldType) quest.Set("dailyQuestType", newType);
        if (!quest.Has("rewardResource")) throw JsonError("\"rewardResource\" is missing");
        std::string resource;
        ReadJson(quest["rewardResource"], resource);
        // A resource name becomes a map with the amount 1, so "Coins" turns into {"Coins": 1}. An
        // empty name becomes an empty map.
        quest.Set("rewardResource", resource.empty() ? Json::Map() : Json::Map({{resource, 1}}));
    }
}

struct ConversionStep {
    // Both ends are included.
    int firstVersion, lastVersion; /* of the documents that it converts */
    int goalVersion;
    void (*convert)(Json& document); /* null where a version only brought new content */
};

constexpr int newerVersion = Serialization::CurrentVersion + 1;
// The rows are visited once from top to bottom, so the goal of a row has to lie in the range of
// the row after it. The first row is the exception: its goal is above all later ranges, and a
// document reduced to its header meets no further step.
constexpr ConversionStep conversionSteps[] = {
    {newerVersion, std::numeric_limits<int>::max(), newerVersion, KeepOnlyHeader},
    {std::numeric_limits<int>::min(), 17, 18, ExtractWallet},
    {18, 18, 19, DivideShop},
    {19, 19, 20, nullptr},
    {20, 20, 21, ConvertRoomBlocks},
    {21, 21, 22, AddDefaultWalls},
    {22, 22, 23, ExtractPlatinum},
    {23, 23, 24, ExtractStorage},
    {24, 24, 25, ReplaceSpiralIndices},
    {25, 25, 26, nullptr},
    {26, 26, 27, AddExperienceFraction},
    {27, 27, 28, ConvertDailyQuests},
};
// Raising CurrentVersion without adding a row for it does not compile.
static_assert(std::rbegin(conversionSteps)->goalVersion == Serialization::CurrentVersion);
}

// The target is one above the current version because ConvertTo skips rows whose goal exceeds the
// target, and the row for newer documents has exactly this goal. Older documents still end at
// CurrentVersion, the goal of the last row.
Json SaveConverter::ConvertToLatest(Json document) const { return ConvertTo(newerVersion, std::move(document)); }

Json SaveConverter::ConvertTo(int version, Json document) const {
    int present = NeedValue<int>(document, {"header", "serializationVersion"});
    for (const ConversionStep& step : conversionSteps) {
        // With target 20, a document of version 17 goes through 18, 19 and 20, and the row for 21
        // is skipped. A document already at or above the target comes back unchanged, as all rows
        // that would fit it have higher goals.
        if (step.goalVersion > version || present < step.firstVersion || present > step.lastVersion) continue;
        // Raised before the step runs, so that an error names the version being converted to and
        // the next row is matched against it.
        present = step.goalVersion;
        NeedPath(document, {"header"}).Set("serializationVersion", std::to_string(present));
        try {
            if (step.convert) step.convert(document);
        } catch (const JsonError& error) {
            throw JsonError(Format("converting to version {0}: {1}", present, error.what()));
        }
    }
    return document;
}

}
