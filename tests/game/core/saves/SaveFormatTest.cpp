/*  The save as bytes and as a document: packing, older versions, type names.  */
#include "engine/Play.h"
#include "engine/files/TestFolder.h"
#include "engine/records/SavedTypes.h"
#include "game/app/wiring/Features.h"
#include "game/core/saves/SaveFiles.h"
#include "game/core/saves/format/ChunkStream.h"
#include "game/core/saves/format/ModularSerializationBinder.h"
#include "game/core/saves/format/SaveConverter.h"
#include "game/core/saves/format/SaveParser.h"
#include "game/gym/persons/PersonData.h"

namespace Quillfen::Liftora {
namespace {

using SaveFormatTest = PlayTest;

// Checks a save on the layers between its bytes and its document: packing against a Python script,
// chunks against handmade bytes, the conversion of older versions, and the names of types. Several
// tests are tables of cases, and ErrorOf lets one table hold success and failure alike: it runs a
// call and gives the text of the exception, or "none". The expected text is then looked for as a
// piece of the outcome.
template <class Call> std::string ErrorOf(const Call& call) {
    try {
        call();
        return "none";
    } catch (const std::exception& error) { return error.what(); }
}

TEST_F(SaveFormatTest, TheKeyNeverChanges) {
    EXPECT_EQ(ToHex(Cipher::Md5(ShippedSaveKey())), "cc03f86b6554f3b60d1eeeb1c055b4f9")
        << "no player could open his save any more";
}

TEST_F(SaveFormatTest, OtherToolsReadOurFilesAndWeTheirs) {
    const TestFolder folder;
    // The script has a relative path, so the test must run from the top folder of the sources. A
    // failed ASSERT leaves only this lambda, and the test goes on.
    const auto run = [&](std::string_view what, std::string_view from, std::string_view to) {
        const std::string command = Format("/usr/bin/python3 -B tests/game/core/saves/save_file.py {0} {1} {2}", what,
                                           (folder / from).string(), (folder / to).string());
        ASSERT_EQ(std::system(command.c_str()), 0);
    };
    Json save = UnpackSave(ReadBytes("content/Saves/savegame_demo.txt").value());
    // Values that are easily spoilt between tools: a number beyond 32 bits, letters of two and of
    // four bytes in UTF-8, and a text that makes the document longer than one chunk.
    save.Set("Long", Json::List({int64_t{1} << 40, "Zoë 🏋", std::string(ChunkStream::chunkSize, 'x')}));
    WriteSafely(folder / "ours.dat", PackSave(save));
    run("unpack", "ours.dat", "read.json");
    EXPECT_TRUE(Json::ReadFile(folder / "read.json") == save);

    run("pack", "read.json", "theirs.dat");
    const Json theirs = UnpackSave(ReadBytes(folder / "theirs.dat").value());
    EXPECT_EQ(theirs["header"]["saveDate"].Date(), DateTime::Parse(save["header"]["saveDate"].Text()));
    WriteSafely(folder / "again.dat", PackSave(theirs));
    run("unpack", "again.dat", "again.json");
    for (const char* const part : {"header", "Equipment", "Rooms", "Long"})
        EXPECT_TRUE(Json::ReadFile(folder / "again.json")[part] == save[part]) << part;
}

TEST_F(SaveFormatTest, ChunksAreCutAtAMebibyteAndStoredIfThatIsShorter) {
    const Bytes full = Cipher::RandomBytes(ChunkStream::chunkSize);
    Bytes more = full;
    more.push_back(7);
    // Random bytes do not shrink, so the chunk is stored. Its head is one byte of flags and the
    // length in groups of seven bits: 1048576 takes three bytes, 80 80 40, which makes four.
    EXPECT_EQ(ChunkStream::Write(full).size(), 4 + full.size());
    EXPECT_EQ(ToHex(ByteView(ChunkStream::Write(more)).last(3)), "000107");
    EXPECT_EQ(ChunkStream::Read(ChunkStream::Write(more)), more);
    // Two chunks of length 0, one stored and one compressed, then flags 02, length 1 and the byte
    // 09. Flag 2 changes nothing, so the last chunk is read as a stored one.
    EXPECT_EQ(ChunkStream::Read(*FromHex("0000"
                                         "010000"
                                         "020109")),
              Bytes{9})
        << "empty chunks, and the ignored flag";
}

TEST_F(SaveFormatTest, LengthsAreCheckedBeforeMemoryIsTaken) {
    // Five chunks of equal bytes compress to little, and 895 chunks of one byte follow. Unpacked
    // they would take 5243775 bytes, many times the input.
    std::string bomb;
    for (int chunk = 0; chunk < 900; ++chunk)
        bomb += ToHex(ChunkStream::Write(Bytes(chunk < 5 ? ChunkStream::chunkSize : 1)));
    // A chunk has flags, the unpacked length and, with flag 1, the packed length. In 0085 the
    // length breaks off, since 85 has the bit that promises another byte; 000301 promises three
    // bytes and has one. 05 is flag 1 with 4 added, which is refused for its passes. 81 80 40 is
    // 1048577, one more than a chunk may hold. The length of six bytes is refused for its digits.
    const std::pair<std::string, std::string_view> cases[] = {
        {"00", "Unexpected end of stream"},
        {"0085", "Unexpected end of stream"},
        {"000301", "Unexpected end of stream"},
        {"0101020000", "Unexpected end of stream"},
        {"05020100", "Chunks with multiple passes are not supported."},
        {"010901ff", "damaged"},
        {"018180400100", "too large"},
        {"00ffffffffff01", "too many digits"},
        {bomb, "too large"},
    };
    for (const auto& [hex, error] : cases)
        EXPECT_THAT(ErrorOf([bytes = *FromHex(hex)] { ChunkStream::Read(bytes); }), HasSubstr(error))
            << hex.substr(0, 20);
}

TEST_F(SaveFormatTest, WithoutItsKeyThePackerWritesNothing) {
    // Making a packer without a key does not throw, it only logs the missing resource. The refusal
    // comes with Pack and Unpack, so Pack gives no bytes that could replace a save.
    const SavePacker keyless;
    EXPECT_THAT(log.lines, testing::Contains(HasSubstr("encryption key file resource 'Keys/save'")));
    EXPECT_THROW(keyless.Pack(Json::Map()), std::runtime_error);
    EXPECT_THROW(keyless.Unpack(PackSave(Json::Map())), std::runtime_error);
}

TEST_F(SaveFormatTest, ErrorsOfADocumentNameComponentAndMember) {
    Features::RegisterClasses();
    const Json header = Json::Map({{"serializationVersion", "28"}});
    // A message names the path from the component down to the member. Both headers of the third
    // document must survive packing for the parser to see the duplicate. The last case shows that
    // a component with an unknown name is passed over, though it holds a text and not a map.
    const std::pair<Json, std::string_view> cases[] = {
        {Json::Parse(R"({"PlayerProfile": {"data": {"level": "high"}}})"), "PlayerProfile.data.level: a whole number"},
        {Json::Parse(R"({"PlayerProfile": null})"), "PlayerProfile: a map is expected"},
        {Json::Map({{"header", header}, {"header", header}}), "Duplicate header in save file"},
        {Json::Map({{"header", header}, {"OfAnotherBuild", "anything"}}), "none"},
    };
    for (const auto& each : cases)
        EXPECT_THAT(ErrorOf([&] { SaveParser().FromJson(UnpackSave(PackSave(each.first))); }), HasSubstr(each.second));
}

// ------------------------------------------------------------------------------------------------------ older versions

Json OfVersion(int version, std::string_view components) {
    Json document = Json::Parse(components);
    // The version goes in as a number, while the converter writes it as text. That shows in the
    // cases below whether a document was converted or left as it was.
    document.Insert(0, "header", Json::Map({{"serializationVersion", version}}));
    return document;
}

TEST_F(SaveFormatTest, ASaveOfEveryOlderVersionArrivesAtThePresentOne) {
    const Json oldest = OfVersion(17, R"({
        "PlayerProfile": {"data": {"coins": 70, "ravUrora": 8, "level": 3, "experience": 12},
                          "storageData": {"resources": {"Equip_01": 2, "Platinum": 40}}},
        "Shop": {"purchaseHistory": [], "purchasedPaints": [35]},
        "Rooms": {"roomsData": {"Club": {"floorId": 4, "wallId": 6, "blocks": [{"unlocked": false}, {"unlocked": true}]}}},
        "LaneQuestPersistentData": {"questDatas": [{"rewards": [{"rewardType": "Resource", "itemId": "Platinum"},
                                                                {"rewardType": "Resource", "itemId": "Equip_01"}]}]},
        "DailyQuests": {"lastClaimed": {"DailyQuest": 5, "Stats": 7}, "questsData": [
            {"dailyQuestType": "DailyQuest", "rewardResource": "Expand_01"}, {"dailyQuestType": 0, "rewardResource": null}]}})");
    // The locked block is dropped; the other gets its index 1, the coordinates (1, 0) and the
    // room's floorId 4 on 25 tiles. Coins and RavUrora are copied to the wallet and stay in the
    // profile, while Platinum leaves the resources. An experience of 12 at level 3 is a third of
    // the way, in single precision. "Expand_01" becomes a map with the amount 1 and null an empty
    // map, but the number 0 as dailyQuestType stays.
    Json expected = Json::Parse(R"({"header": {"serializationVersion": "28"},
        "PlayerProfile": {"data": {"coins": 70, "ravUrora": 8, "level": 3, "experience": 12, "experienceFract": 0.3333333432674408},
                          "storageData": {"resources": {"Equip_01": 2}}},
        "InAppPurchases": {"purchaseHistory": [], "purchasedPaints": [35]},
        "Rooms": {"roomsData": {"Club": {"floorId": 4, "wallId": 6, "blocks": [{"unlocked": true,
            "floorTiles": [4,4,4,4,4, 4,4,4,4,4, 4,4,4,4,4, 4,4,4,4,4, 4,4,4,4,4],
            "index": 1, "defaultWall": 6, "coordinates": {"x": 1, "y": 0}}]}}},
        "LaneQuestPersistentData": {"questDatas": [{"rewards": [{"rewardType": "Platinum", "itemId": "Platinum"},
                                                                {"rewardType": "Resource", "itemId": "Equip_01"}]}]},
        "DailyQuests": {"lastClaimed": {"BackPack": 5, "Stats": 7}, "questsData": [
            {"dailyQuestType": "BackPack", "rewardResource": {"Expand_01": 1}}, {"dailyQuestType": 0, "rewardResource": {}}]},
        "Wallet": {"accounts": [{"currency": "Coins", "amount": 70}, {"currency": "Platinum", "amount": 40},
                                {"currency": "RavUrora", "amount": 8}]},
        "Shopping": {"purchasedPaints": [35], "purchasedWalls": [35], "purchasedFloors": [35, 29]},
        "Storage": {"resources": {"Equip_01": 2}}})");
    const SaveConverter converter;
    // ConvertTo stops at each version on the way and ConvertToLatest goes on from there, so every
    // split of the way must end in the same document. The texts are compared, and with them the
    // order of members.
    for (int version = 17; version <= Serialization::CurrentVersion; ++version) {
        const Json old = converter.ConvertTo(version, oldest);
        EXPECT_EQ(SaveParser().FromJson(Json::Map({{"header", old["header"]}})).header.version, version);
        EXPECT_EQ(converter.ConvertToLatest(UnpackSave(PackSave(old))).Write(1), expected.Write(1)) << version;
    }
}

TEST_F(SaveFormatTest, ConversionsAtTheirEdges) {
    const auto profile = [](int level, int experience) {
        return Json::Map({{"PlayerProfile",
                           Json::Map({{"data", Json::Map({{"level", level}, {"experience", experience}})}})}})
            .Write();
    };
    // A save of version 35 loses its components and is marked 29, one above the present 28; a save
    // of 28 is not touched. Missing components are no error, as "{}" shows, but a missing member
    // such as coins can be one. Index 7 becomes (1, 2), as in rows of three: 7 = 2 * 3 + 1. An
    // error names the version that the failed step leads to, so 25 for a save of 24.
    const struct {
        int version;
        std::string components;
        std::string_view outcome;
    } cases[] = {
        {35, R"({"Wallet": 1})", R"({"header":{"serializationVersion":"29"}})"},
        {28, R"({"Wallet": 1})", R"({"header":{"serializationVersion":28},"Wallet":1})"},
        {18, "{}", R"({"header":{"serializationVersion":"28"}})"},
        {26, profile(60, 5), R"("experienceFract":1.0)"},
        {26, profile(4, 12), R"("experienceFract":0.0)"}, // less than its level needs
        {26, profile(59, 9999999), R"("experienceFract":0.0)"},
        {24, R"({"Rooms": {"roomsData": {"Club": {"blocks": [{"index": 7}]}}}})", R"("coordinates":{"x":1,"y":2})"},
        {24, R"({"Rooms": {"roomsData": {"Club": {"blocks": [{"index": 60}]}}}})",
         "version 25: no block has the index 60"},
        {17, profile(1, 0), R"(version 18: "coins" is missing)"},
        {22, R"({"Wallet": {"accounts": []}})", R"(version 23: "accounts" is empty)"},
        {27, R"({"DailyQuests": {"lastClaimed": {"DailyQuest": 1, "BackPack": 2}}})", "both names"},
    };
    for (const auto& each : cases) {
        // Stays empty if the conversion throws. Document and error are joined below, so an outcome
        // may be a piece of either; after a success "none" follows the document.
        std::string converted;
        const std::string error = ErrorOf(
            [&] { converted = SaveConverter().ConvertToLatest(OfVersion(each.version, each.components)).Write(); });
        EXPECT_THAT(converted + error, HasSubstr(each.outcome));
    }
}

// ---------------------------------------------------------------------------------------------------------- type names

TEST_F(SaveFormatTest, TypeNamesOfOlderBuildsAreRead) {
    Features::RegisterClasses();
    // A full name is the namespace and type, a comma and the assembly. Older names may lack the
    // first namespaces, have another assembly or none after the comma, or point to a namespace
    // that the type has left. A bare name without a comma is not completed.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"Data.Person.PersonVisitorData, Assembly-CSharp", "Quillfen.Liftora.Data.Person.PersonVisitorData, Liftora"},
        {"Quillfen.Liftora.Data.Person.PersonJuicerData, Liftora",
         "Quillfen.Liftora.JuiceBar.PersonJuicerData, Liftora"},
        {"NoAvailableOffersTrigger,", "Quillfen.Liftora.SpecialOffers.NoAvailableOffersTrigger, Liftora"},
        {"LevelTrigger", "LevelTrigger"},
        {"Quillfen.Liftora.Logic.Currencies.Coins, Liftora", "Quillfen.Liftora.Currencies.Coins, Liftora.Currencies"},
    };
    for (const auto& [written, current] : cases) EXPECT_EQ(SavedTypes::CurrentName(written), current);
    EXPECT_EQ(SavedTypes::Find(cases[0].first), &objectType<PersonVisitorData>);
}

TEST_F(SaveFormatTest, AFamilyOfTypesHasNamesOfItsOwn) {
    Features::RegisterClasses();
    ModularSaveDataResolver<PersonData> family("Person");
    family.Register<PersonTrainerData>("Trainer");
    ModularSerializationBinder binder;
    binder.Register(family);
    EXPECT_EQ(binder.BindToName(objectType<PersonTrainerData>), "Person.Trainer");
    EXPECT_EQ(binder.BindToName(objectType<PersonData>), "Quillfen.Liftora.Data.Person.PersonData, Liftora");
    // A third part of the name is ignored. The names in the loop fail for different reasons: an
    // assembly is added, the second part is missing, Guest is not registered, and there is no
    // family Item.
    EXPECT_EQ(&binder.BindToType("Person.Trainer.More"), &objectType<PersonTrainerData>);
    for (const char* const name : {"Person.Trainer, Liftora", "Person", "Person.Guest", "Item.Trainer"})
        EXPECT_THROW(binder.BindToType(name), JsonError) << name;
    // Within a family, names and types go together one to one: a second name for a type is
    // refused, and so is a second type for a name. The binder likewise takes a family only once.
    EXPECT_THAT(ErrorOf([&] { family.Register<PersonTrainerData>("Coach"); }), HasSubstr("by name 'Trainer'"));
    EXPECT_THAT(ErrorOf([&] { family.Register<PersonVisitorData>("Trainer"); }), HasSubstr("Name 'Trainer' already"));
    EXPECT_THROW(binder.Register(family), std::invalid_argument);
}

}
}
