/*
 * Reads and writes a small save with a Serializer and checks that nothing in it gets lost, even
 * what cannot be read. "$type" is looked up in SavedTypes to choose which class to make, and "$id"
 * and "$ref" tie together the places that share one object. Parts that fail are logged, kept in
 * the save's Unread member and written again where they stood. The fixture lists the types once
 * and gives the exercises to the serializer before a test reads. The last test shows how the Rules
 * chosen for a Serializer change what null and broken values do.
 */
#include "engine/LogLines.h"
#include "engine/records/Bson.h"
#include "engine/records/RecordType.h"
#include "engine/records/SavedTypes.h"

#include <gtest/gtest.h>

namespace engine {

/*  A small gym with everything that a save may hold.  */
namespace gym {
enum class RoomKind { Club, JuiceBar };
enum class OfferState { Waiting, Active };

struct Exercise {
    int id = 0;
};
// Exercises are not part of a save: a visitor's is written as its id and looked up in this list
// when read.
struct Exercises {
    std::vector<Shared<const Exercise>> all{std::make_shared<Exercise>(7), std::make_shared<Exercise>(8)};
};

struct Quest {
    bool claimed = false;
    int done = 0;
    static void Describe(RecordType& record) {
        // An object with identity is written in full with "$id" at its first place and as "$ref"
        // after that. So a visitor's quest and the one in the save's list are still one object
        // after reading.
        record.HasIdentity();
        record.Field("claimed", &Quest::claimed);
        record.Field("done", &Quest::done);
    }
};

struct Humanoid {
    virtual ~Humanoid() = default;
    std::string name;
    static void Describe(RecordType& record) { record.Field("name", &Humanoid::name); }
};
struct Visitor : Humanoid {
    Shared<Quest> quest;
    Shared<const Exercise> exercise;
    static void Describe(RecordType& record) {
        record.Extend<Humanoid>();
        record.Field("quest", &Visitor::quest);
        record.Field("exercise", &Visitor::exercise);
    }
};
struct Trainer : Humanoid {
    float heading = 0;
    static void Describe(RecordType& record) {
        record.Extend<Humanoid>();
        record.Field("heading", &Trainer::heading).OmitWhen();
    }
};

// A Trigger cannot be made itself, so "$type" has to name a listed class derived from it. A
// Humanoid without "$type", such as "Somebody" below, is simply made as a Humanoid.
struct Trigger {
    virtual ~Trigger() = default;
    virtual bool Check() const = 0;
};
struct TimeTrigger : Trigger {
    int minutes = 0;
    bool Check() const override { return minutes > 0; }
    static void Describe(RecordType& record) { record.Field("minutes", &TimeTrigger::minutes); }
};

struct Room {
    int width = 0;
    std::optional<TimeSpan> opensIn;
    static void Describe(RecordType& record) {
        record.Field("width", &Room::width);
        record.Field("opensIn", &Room::opensIn);
    }
};

struct Save {
    DateTime date;
    OfferState offer = OfferState::Waiting;
    Map<RoomKind, Room> rooms;
    std::vector<Shared<Quest>> quests;
    std::vector<Shared<Humanoid>> persons;
    std::unique_ptr<Trigger> trigger;
    int slots = 2;
    Unread unread;
    Map<std::string, UnreadPart> others;

    // The total is not in the file: Count works it out once reading is done, when rooms and
    // persons are filled.
    int total = 0;
    void Count() { total = static_cast<int>(rooms.Size() + persons.size()); }

    static void Describe(RecordType& record) {
        record.Field("date", &Save::date);
        // Goes out as 1 and not as "Active".
        record.Field("offer", &Save::offer).As<AsNumber>();
        record.Field("rooms", &Save::rooms);
        // Quests stand before persons, so the list holds them in full and the visitors hold
        // references. The other way round, the first visitor with a quest would carry it whole and
        // the text would change.
        record.Field("quests", &Save::quests);
        record.Field("persons", &Save::persons);
        record.Field("trigger", &Save::trigger);
        record.Field("slots", &Save::slots);
        record.Field("others", &Save::others);
        record.Keep(&Save::unread);
        record.AfterReading(&Save::Count);
    }
};
}

template <> struct Converter<Shared<const gym::Exercise>> {
    static void Read(const Json& from, Shared<const gym::Exercise>& into, Reading& reading) {
        into = nullptr;
        // The id is compared as JSON, so a text or a list just matches no exercise. Null is a
        // visitor without exercise; whatever else finds nothing is an error, and the caller
        // decides what becomes of it.
        for (const auto& exercise : reading.Get<const gym::Exercises>().all)
            if (Json(exercise->id) == from) into = exercise;
        if (!into && !from.IsNull()) throw JsonError("there is no exercise " + from.Write());
    }
    static Json Write(const Shared<const gym::Exercise>& value, Writing&) { return value ? Json(value->id) : Json(); }
};

namespace {
using namespace gym;

class Saves : public testing::Test {
protected:
    // The list of types is shared by the whole program, so it is filled once for all tests of the
    // suite and not for each.
    static void SetUpTestSuite() {
        SavedTypes::Add<Visitor>("Gym.Visitor");
        SavedTypes::Add<Trainer>("Gym.Trainer");
        // The second text takes the place of the usual one after the comma in "$type".
        SavedTypes::Add<TimeTrigger>("Gym.TimeTrigger", "Gym.Offers");
        // An old "$type" is matched as a whole, comma and space included, and stands for the new
        // one.
        SavedTypes::AddLegacy("OldTrigger, ", "Gym.TimeTrigger, Gym.Offers");
        SavedTypes::AddLegacy("Old.Gym.Visitor, Assembly", "Gym.Visitor, Liftora");
    }
    // This has to come before the first Read: the Converter above asks the reading for these
    // Exercises.
    Saves() { saves.Give(exercises); }

    const Exercises exercises;
    Serializer saves{Rules::Save};
    LogLines log;
};

// The text is spelled as the serializer writes it, with ids counted from 1 in the order in which
// they appear, even inside unread parts, because the tests compare it letter by letter. The cellar
// stands between two good rooms and the robot between two visitors, so a kept part that moved
// would show.
constexpr std::string_view wholeSave =
    R"({"date":"2026-12-26T08:00:00.0000000Z","offer":1,)"
    R"("rooms":{"JuiceBar":{"width":3,"opensIn":"0d 0h 1m 0s"},"Cellar":{"width":1},"Club":{"width":9,"opensIn":null}},)"
    R"("quests":[{"$id":"1","claimed":true,"done":4},{"$id":"2","claimed":false,"done":0}],)"
    R"("persons":[{"$type":"Gym.Visitor, Liftora","name":"Zida","quest":{"$ref":"2"},"exercise":8},)"
    R"({"$type":"Gym.Robot, Liftora","name":"R2","quest":{"$ref":"2"},"parts":[{"$id":"3"},{"$ref":"3"}]},)"
    R"({"$type":"Gym.Visitor, Liftora","name":"Tom","quest":null,"exercise":99},)"
    R"({"$type":"Gym.Trainer, Liftora","name":"Mia","heading":90.0},{"name":"Somebody"}],)"
    R"("trigger":{"$type":"Gym.TimeTrigger, Gym.Offers","minutes":5},"slots":2,)"
    R"("others":{"News":{"last":{"$id":"4","seen":[{"$ref":"4"},{"$ref":"1"}]}}}})";

TEST_F(Saves, ComeBackWholeAsTextAndPacked) {
    const Json file = Json::Parse(wholeSave);
    Save save;
    saves.Read(file, save, "savegame");
    EXPECT_EQ(
        log.lines,
        (std::vector<std::string>{
            "[Records] savegame: rooms.Cellar: a member of RoomKind is expected, not \"Cellar\"; it is kept as it is",
            "[Records] savegame: persons[1]: \"Gym.Robot, Liftora\" is no saved type; it is kept as it is",
            "[Records] savegame: persons[2].exercise: there is no exercise 99; it is kept as it is"}));
    // Two rooms and three persons. Tom is not among them: Visitor has no place for unread parts,
    // so his unknown exercise leaves the whole entry unread, though the log names the member at
    // fault.
    EXPECT_EQ(save.total, 5);
    ASSERT_EQ(save.persons.size(), 3u);
    // Both must be the same object, not two with equal contents.
    EXPECT_EQ(static_cast<Visitor&>(*save.persons[0]).quest, save.quests[1]);
    EXPECT_EQ(saves.Write(save).Write(), wholeSave);

    Save unpacked;
    saves.Read(FromBson(ToBson(saves.Write(save))), unpacked);
    EXPECT_EQ(saves.Write(unpacked).Write(), wholeSave);
}

TEST_F(Saves, ReferencesInUnreadPartsFollowTheirObjects) {
    Save save;
    saves.Read(Json::Parse(wholeSave), save);
    // Nobody else holds the first quest, so it is gone. The ids are then counted anew: quest 2
    // becomes 1, the robot's part 3 becomes 2 and the news 4 becomes 3. References inside unread
    // parts have to follow, and the one to the lost quest becomes null.
    save.quests.erase(save.quests.begin());
    const Json written = saves.Write(save);
    EXPECT_EQ(written["persons"][1]["quest"].Write(), R"({"$ref":"1"})");
    EXPECT_EQ(written["persons"][1]["parts"].Write(), R"([{"$id":"2"},{"$ref":"2"}])");
    EXPECT_EQ(written["others"]["News"].Write(), R"({"last":{"$id":"3","seen":[{"$ref":"3"},null]}})")
        << "its quest is gone";
}

TEST_F(Saves, OnlyListedTypesThatFitAreMade) {
    // Each case has the kind of object to read into, the "$type" and the error expected, where an
    // empty text means that reading works. There is no Unread member around these objects, so a
    // failure is thrown and not kept.
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"trigger", "Gym.TimeTrigger, Gym.Offers", ""},
        {"trigger", "OldTrigger, ", ""},
        {"trigger", "TimeTrigger", "\"TimeTrigger\" is no saved type"},
        {"trigger", "Gym.TimeTrigger, Gym", "\"Gym.TimeTrigger, Gym\" is no saved type"},
        {"trigger", "Gym.Visitor, Liftora", "engine::gym::Visitor does not fit here"},
        {"person", "Old.Gym.Visitor, Assembly", ""},
        {"person", "Gym.TimeTrigger, Gym.Offers", "engine::gym::TimeTrigger does not fit here"},
        {"room", "Gym.Visitor, Liftora", "\"Gym.Visitor, Liftora\" does not fit here"},
    };
    for (const auto& [member, type, expected] : cases) {
        // One document serves all three kinds: the name shows that a person was filled, and 3
        // minutes make the trigger's Check true. Names that a type does not have raise no error.
        const Json from = Json::Map({{"name", "Zida"}, {"minutes", 3}, {"$type", type}});
        std::string error;
        try {
            Shared<Trigger> trigger;
            Shared<Humanoid> person;
            Room room;
            if (member == std::string("trigger"))
                saves.Read(from, trigger);
            else if (member == std::string("person"))
                saves.Read(from, person);
            else
                saves.Read(from, room);
            if (trigger) EXPECT_TRUE(trigger->Check()) << type;
            if (person) EXPECT_EQ(person->name, "Zida") << type;
        } catch (const JsonError& thrown) { error = thrown.what(); }
        EXPECT_EQ(error, expected) << type;
    }
}

// The members start with values of their own, so it can be seen whether a null or a broken value
// empties a member, replaces it or leaves it alone.
struct Offer {
    int price = 5;
    std::string name = "offer";
    std::optional<int> gems = 3;
    DateTime until;
    std::vector<int> levels{1};
    TimeSpan wait{TimeSpan::perMinute};
    static void Describe(RecordType& record) {
        record.Field("price", &Offer::price);
        record.Field("name", &Offer::name).Otherwise("?");
        record.Field("gems", &Offer::gems);
        record.Field("until", &Offer::until);
        record.Field("levels", &Offer::levels).SkipBroken();
        // A minute is also the initial value, so leaving it out loses nothing.
        record.Field("wait", &Offer::wait).OmitWhen(TimeSpan(TimeSpan::perMinute));
    }
};

TEST_F(Saves, EachDocumentHasItsRules) {
    const auto readAndWrite = [](Rules rules, std::string_view json) {
        Offer offer;
        const Serializer serializer(rules);
        serializer.Read(Json::Parse(json), offer, "offers");
        return serializer.Write(offer);
    };
    // In a save null empties a member: no gems and no levels. The checks for the other two rules
    // show the initial values staying, 3 gems and the list with 1.
    const std::string_view nulls = R"({"price":1,"gems":null,"levels":null})";
    EXPECT_EQ(readAndWrite(Rules::Save, nulls)["gems"], Json());
    EXPECT_EQ(readAndWrite(Rules::Save, nulls)["levels"], Json::List());
    EXPECT_EQ(readAndWrite(Rules::Configuration, nulls)["gems"], Json(3));
    EXPECT_EQ(readAndWrite(Rules::Server, nulls)["levels"], Json::List({1}));

    EXPECT_TRUE(readAndWrite(Rules::Save, "{}")["until"].IsDate());
    // The exact spelling "price" wins, though "Price" comes later. The time is turned to UTC:
    // 03:04:05 at +01:00 is 02:04:05.
    EXPECT_EQ(
        readAndWrite(Rules::Server, R"({"PRICE":2,"price":3,"Price":4,"until":"2026-01-02T03:04:05+01:00"})").Write(),
        R"({"price":3,"name":"offer","gems":3,"until":"2026-01-02T02:04:05.0000000Z","levels":[1]})");
    EXPECT_EQ(readAndWrite(Rules::Server, R"({"$type":"No.Such, Thing"})")["price"], Json(5));

    EXPECT_TRUE(log.lines.empty());
    // Three members, three ways to go on: name takes the value given to Otherwise, levels drops
    // the entry at index 1, and wait stays at a minute and is therefore left out of the text.
    EXPECT_EQ(readAndWrite(Rules::Configuration, R"({"name":[],"levels":[1,"x",3],"wait":"soon"})").Write(),
              R"({"price":5,"name":"?","gems":3,"until":"0001-01-01T00:00:00.0000000Z","levels":[1,3]})");
    EXPECT_EQ(log.lines, (std::vector<std::string>{
                             "[Records] offers: name: a text is expected, not a list; the usual value is taken",
                             "[Records] offers: levels[1]: a whole number is expected, not \"x\"; it is left out",
                             "[Records] offers: wait: a length of time as \"1d 2h 3m 4s\" is expected, not \"soon\"; "
                             "what is there stays"}));
}

}
}
