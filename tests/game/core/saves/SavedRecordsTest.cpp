/*  The records of a gym, with the saved gym that every player can visit.  */
#include "engine/LogLines.h"
#include "game/core/config/Configured.h"
#include "game/core/config/DataTables.h"
#include "game/gym/equipment/EquipmentData.h"
#include "game/gym/persons/PersonData.h"
#include "game/gym/rooms/RoomData.h"
#include "game/shop/offers/SpecialOfferInfo.h"

#include <gtest/gtest.h>

namespace Quillfen::Liftora {

namespace {
// Takes the records of a gym to JSON and back, first those of the demo gym together and then some
// of them alone. Gym gathers them in one record because they refer to each other: read in one go,
// a quest in the list and the quest of a visitor are one object. Its fields are described in the
// same order as the members of `saved` in the first test, since the two are compared as text.
struct Gym {
    std::vector<Shared<VisitorQuestData>> visitorQuests;
    std::vector<VisitorQuestObjectiveData> objectives;
    Map<RoomType, RoomData> rooms;
    std::vector<EquipmentData> equipment;
    std::vector<Shared<PersonData>> persons;

    static void Describe(RecordType& record) {
        record.Field("quests", &Gym::visitorQuests);
        record.Field("objectives", &Gym::objectives);
        record.Field("rooms", &Gym::rooms);
        record.Field("equipment", &Gym::equipment);
        record.Field("persons", &Gym::persons);
    }
};

/*  Athletes and guests of the juice bar have records of their own.  */
bool IsOfTheClub(const Json& person) { return person["$type"].Text().starts_with("Quillfen.Liftora.Data.Person."); }
}

TEST(SavedRecords, OfAWholeGymComeBackAsTheyWere) {
    Configured configured;
    DataTables tables;
    configured.Fill(tables);
    RegisterPersonData();

    const auto save = Resources::Load<Json>("Saves/savegame_demo");
    Json persons = Json::List(), objectives = Json::List();
    for (const Json& person : (*save)["Characters"]["personsData"].Elements())
        if (IsOfTheClub(person)) persons.Add(person);
    for (const Json& objective : (*save)["VisitorQuests"]["questsObjectiveData"].Elements())
        objectives.Add(objective["data"]);
    const Json saved = Json::Map({{"quests", (*save)["VisitorQuests"]["questsData"]},
                                  {"objectives", objectives},
                                  {"rooms", (*save)["Rooms"]["roomsData"]},
                                  {"equipment", (*save)["Equipment"]["equipmentData"]},
                                  {"persons", persons}});

    LogLines log;
    Serializer saves(Rules::Save);
    saves.Give<IExerciseProvider>(tables).Give<IEstateTypeProvider>(tables);
    Gym gym;
    saves.Read(saved, gym);
    // The first line is asked for only when the check fails, so an empty log is not indexed.
    EXPECT_TRUE(log.lines.empty()) << log.lines[0];
    std::string written = saves.Write(gym).Write(1);
    constexpr std::string_view decimals = ".0000000"; // of seconds; the file was not written by the game
    // The search goes on from the place of the cut, where the rest of the text has moved up:
    // 12:00:00.0000000Z is 12:00:00Z by then.
    for (size_t at = 0; (at = written.find(decimals, at)) != std::string::npos;) written.erase(at, decimals.size());
    EXPECT_EQ(written, saved.Write(1));

    const auto guest = std::ranges::find_if(
        gym.persons, [](const auto& person) { return dynamic_cast<PersonVisitorData*>(person.get()); });
    // Pointers are compared, so this must be the quest from the list and not an equal copy. It
    // relies on the demo gym: there must be a visitor, and the first one must have the first
    // quest.
    EXPECT_EQ(dynamic_cast<PersonVisitorData&>(**guest).visitorQuestData, gym.visitorQuests[0]);
}

TEST(EquipmentData, SavesOnlyWhatIsUnusual) {
    EquipmentData piece;
    piece.id = 5;
    piece.roomName = RoomType::Club;
    // The estateType, the placement and the health of 80 are written although they were not set
    // here. Members such as state and editable are left out while they have their default.
    EXPECT_EQ(
        WriteJson(piece).Write(),
        R"({"id":5,"estateType":null,"placement":{"Position":{"x":0,"y":0},"Heading":0},"roomName":"Club","health":80})");
}

TEST(RoomBlock, KeepsItsPaint) {
    const RoomCoordinates size{3, 2};
    RoomBlock block({.coordinates = {1, 0}}, size);
    block.PaintFloor({2, 1}, 7);
    block.PaintWall(25, 3);
    block.PaintWall(25, 4);
    const RoomBlock again(block.Serialize(), size);
    // Tiles are stored row by row: in a room of 3 by 2 the tile (2, 1) is number 1 * 3 + 2 = 5.
    EXPECT_EQ(block.Serialize().floorTiles[5], 7);
    EXPECT_EQ(again.FloorAt({2, 1}), 7);
    EXPECT_EQ(again.WallAt(25), 4);
    EXPECT_EQ(again.WallAt(57), 0);
    // Here x goes from 0 to 2. Counted row by row, (3, 0) would be number 3, a real tile of the
    // next row, so the coordinate itself has to be checked.
    EXPECT_THROW(again.FloorAt({3, 0}), std::out_of_range);

    LogLines log;
    // Six saved tiles do not fit a room of 2 by 2, so the tile is 0 again, and one line is logged.
    EXPECT_EQ(RoomBlock(block.Serialize(), {2, 2}).FloorAt({1, 1}), 0) << "a floor of another size is laid anew";
    EXPECT_EQ(log.lines.size(), 1u);
}

TEST(PersonData, GoesOnAsAnotherKind) {
    PersonVisitorData guest(3, 100, RoomType::Club, DateTime(2026, 1, 1));
    guest.exerciseInitiator = ExerciseInitiator::Trainer;
    guest.visitorQuestData = std::make_shared<VisitorQuestData>(3);
    PersonTrainerClientData client;
    // The client takes over the very same quest, but not who began the exercise: Trainer is Player
    // again. The trainer takes the id, and his four places for clients stay at -1.
    client.CopyFrom(guest);
    EXPECT_EQ(client.visitorQuestData, guest.visitorQuestData);
    EXPECT_EQ(client.exerciseInitiator, ExerciseInitiator::Player);
    PersonTrainerData trainer;
    trainer.CopyFrom(guest);
    EXPECT_EQ(trainer.id, 3);
    EXPECT_EQ(trainer.clientIds, std::vector<int>(4, -1));
}

/*  What stands in short forms is taken over once, not again with each reading.  */
TEST(SpecialOfferSaveData, KeepsItsRow) {
    RegisterTriggers();
    const Json offer = Json::Parse(R"({"info": {"id": "spring", "inapp": "pack", "content": {"coins": 5}, "triggers": [
        {"$type": "Quillfen.Liftora.Common.Triggers.LevelTrigger, Liftora", "only_level_up": true}]}, "state": 3})");
    const Serializer saves(Rules::Save);
    SpecialOfferSaveData read, again;
    saves.Read(offer, read);
    // "inapp" and "content" were short forms for lists with one entry. If the written text had the
    // short form beside the list, the second reading would add the same entry again, and the sizes
    // below would be 2.
    const Json written = saves.Write(read);
    saves.Read(written, again);
    EXPECT_EQ(written["state"], Json("Outdated")) << "older files have the number";
    EXPECT_EQ(again.state, SpecialOfferState::Outdated);
    EXPECT_EQ(again.offerInfo.inAppIds, std::vector<std::string>{"pack"});
    ASSERT_EQ(again.offerInfo.contents.size(), 1u);
    EXPECT_EQ(again.offerInfo.contents[0].coins, 5);
    ASSERT_EQ(again.offerInfo.conditions.size(), 1u);
    EXPECT_TRUE(dynamic_cast<const LevelTrigger&>(*again.offerInfo.conditions[0]).onlyLevelUp);
}

}
