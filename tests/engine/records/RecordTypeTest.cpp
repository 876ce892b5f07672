/*
 * Checks how values become JSON and come back through ReadJson and WriteJson, and how RefTo finds
 * a part by its path. A class lists its parts in a static Describe, which fixes their names and
 * their order in the text; an enumeration may have a free Describe beside it, and Mood does
 * without one. VisitorQuest joins two bases, a left out member, a computed part, a list and a map.
 * Error and ExpectSame carry the shorter cases: the first gives the message of a failed reading,
 * the second goes both ways.
 */
#include "engine/records/RecordType.h"
#include "engine/LogLines.h"
#include "engine/values/Color.h"
#include "engine/values/Maths.h"

#include "engine/values/Decimal.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace engine {
namespace {

enum class Mood { Unknown = -1, Good, Neutral, Sad = 7 };
enum class Sides { None, Left = 1, Right = 2, Top = 4 };
// As flags, a value goes out as the list of its bits' names: 5 is 1 + 4 and becomes
// ["Left","Top"].
void Describe(Enumeration& names, Sides) { names.MarkAsFlags(); }
enum class Prize : uint8_t { None, Coin, Experience, Far = 200 };
void Describe(Enumeration& names, Prize) {
    names.Add("Far", Prize::Far);
    // An alias is for reading: the value still goes out as "Experience".
    names.Alias("Expirience", Prize::Experience);
    // Without this an unknown name throws, as it does for Mood. With it None is taken and a line
    // is logged.
    names.Otherwise(Prize::None);
}

struct Place {
    int x = 0, y = 0;
    static void Describe(RecordType& record) {
        record.Field("x", &Place::x);
        record.Field("y", &Place::y);
    }
    bool operator==(const Place&) const = default;
};

struct Quest {
    bool claimed = false;
    int done = 3;
    static void Describe(RecordType& record) {
        record.Field("claimed", &Quest::claimed);
        record.Field("done", &Quest::done);
    }
};

struct Named {
    virtual ~Named() = default;
    std::string name = "nobody";
};

struct VisitorQuest : Named, Quest {
    Mood mood = Mood::Good;
    std::optional<float> factor;
    // The list does not start empty, which shows that reading replaces what is there: if it added
    // to it, the place at 9, 9 would turn up in the text of the second quest.
    std::vector<Place> places{{9, 9}};
    Map<Mood, int> moods;
    DateTime since;

    float Half() const { return factor.value_or(0) / 2; }
    void SetHalf(float half) { factor = half * 2; }

    static void Describe(RecordType& record) {
        // Quest is the second base, so its members do not begin where the VisitorQuest begins, and
        // Extend has to find them there. It comes first here, so "claimed" and "done" lead the
        // text.
        record.Extend<Quest>();
        record.Extend<Named>();
        record.Field("name", &VisitorQuest::name);
        // A member left out keeps its initial value on reading, so the value omitted here has to
        // be the one that mood starts with.
        record.Field("mood", &VisitorQuest::mood).OmitWhen(Mood::Good);
        record.Field("factor", &VisitorQuest::factor).OmitWhen();
        // Half is written from factor, and on reading SetHalf sets factor again: 1.5 goes out as
        // 0.75 and comes back as 1.5, so the two names agree in either order.
        record.Computed("half", &VisitorQuest::Half, &VisitorQuest::SetHalf);
        record.Field("places", &VisitorQuest::places);
        record.Field("moods", &VisitorQuest::moods);
        record.Field("since", &VisitorQuest::since);
    }
};

template <class T> std::string Error(std::string_view json, T into = {}) {
    try {
        ReadJson(Json::Parse(json), into);
        return "none";
    } catch (const JsonError& error) { return error.what(); }
}

TEST(RecordType, GoesOutAndComesBack) {
    VisitorQuest quest;
    quest.done = 5;
    quest.name = "Zida";
    quest.factor = 1.5f;
    quest.places = {{1, 2}, {3, 4}};
    quest.moods = {{Mood::Sad, 1}, {Mood::Good, 2}};
    quest.since = DateTime(2026, 12, 26);
    const std::string text = WriteJson(quest).Write();
    EXPECT_EQ(
        text,
        R"({"claimed":false,"done":5,"name":"Zida","factor":1.5,"half":0.75,"places":[{"x":1,"y":2},{"x":3,"y":4}],)"
        R"("moods":{"Sad":1,"Good":2},"since":"2026-12-26T00:00:00.0000000Z"})");
    VisitorQuest back;
    ReadJson(Json::Parse(text), back);
    // The texts are compared because VisitorQuest has no comparison of its own.
    EXPECT_EQ(WriteJson(back).Write(), text);
}

// The JSON has to be spelled just as WriteJson spells it, "1.0" and not "1" for a float, since it
// is compared with the text written back.
template <class T> void ExpectSame(std::string_view json, const T& value) {
    T read{};
    ReadJson(Json::Parse(json), read);
    EXPECT_EQ(read, value) << json;
    EXPECT_EQ(WriteJson(read).Write(), json);
}

TEST(RecordType, KindsOfValues) {
    ExpectSame("true", true);
    ExpectSame("-7", -7);
    ExpectSame("0.5", 0.5f);
    ExpectSame("3.4028234663852886e+38", std::numeric_limits<float>::max());
    ExpectSame(R"("#336699CC")", Color{0.2f, 0.4f, 0.6f, 0.8f});
    ExpectSame("[1.0,2.0,0.5]", Vector3(1, 2, 0.5f));
    ExpectSame(R"("1d 2h 3m 4s")", TimeSpan(TimeSpan::perDay + 2 * TimeSpan::perHour + 184 * TimeSpan::perSecond));
    // Each part that is not zero carries the sign. That is why "-1h 30m", with its mixed signs, is
    // refused further down.
    ExpectSame(R"("-1d -2h 0m -4s")", -TimeSpan(TimeSpan::perDay + 2 * TimeSpan::perHour + 4 * TimeSpan::perSecond));
    ExpectSame(R"("9999-12-31T23:59:59.9999999Z")", DateTime::most);
    ExpectSame("null", std::optional<int>());
}

TEST(RecordType, ErrorsNameTheirPlace) {
    EXPECT_EQ(Error<VisitorQuest>(R"({"places":[{"x":1},{"y":1.5}]})"),
              "places[1].y: a whole number is expected, not 1.5");
    EXPECT_EQ(Error<VisitorQuest>(R"({"moods":{"Sad":[]}})"), "moods.Sad: a whole number is expected, not a list");
    EXPECT_EQ(Error<VisitorQuest>(R"({"mood":"Angry"})"), "mood: a member of Mood is expected, not \"Angry\"");
    EXPECT_EQ(Error<uint8_t>("256"), "a number from 0 to 255 is expected, not 256");
    EXPECT_EQ(Error<std::vector<int>>("7"), "a list is expected, not 7");
}

TEST(RecordType, RefusesWhatWouldReadAsSomethingElse) {
    // A plain conversion would bend several of these quietly: 1e300 as a float would be infinity,
    // and 1e30 does not fit into an int at all.
    const std::pair<std::string, std::string_view> cases[] = {
        {Error<int>("1e30"), "a whole number is expected, not 1e+30"},
        {Error<int64_t>("-1e19"), "a whole number is expected"},
        {Error<Mood>(R"(["Good", "Sad"])"), "a member of Mood is expected, not a list"},
        {Error<Decimal>(R"("1e-2147483648")"), "a number is expected"},
        {Error<Vector2>("[1e300, 0]"), "a smaller number is expected"},
        {Error<TimeSpan>("1.5"), "a length of time"},
        {Error<TimeSpan>("true"), "a length of time"},
        {Error<TimeSpan>("[60]"), "a length of time"},
        {Error<TimeSpan>(R"("-1h 30m")"), "a length of time"},
    };
    for (const auto& [error, expected] : cases) EXPECT_THAT(error, testing::HasSubstr(expected));
}

TEST(RecordType, EnumerationsAreReadByNameAliasAndNumber) {
    const LogLines log;
    const std::pair<const char*, Prize> cases[] = {
        {R"("Coin")", Prize::Coin}, {R"("Expirience")", Prize::Experience},
        {"2", Prize::Experience},   {R"("200")", Prize::Far},
        {R"("coin")", Prize::None}, {"null", Prize::None},
        {"3", Prize::None},
    };
    for (const auto& [json, expected] : cases) {
        // Far is there beforehand, so a None at the end must have been set by the reading.
        Prize prize = Prize::Far;
        ReadJson(Json::Parse(json), prize);
        EXPECT_EQ(prize, expected) << json;
    }
    // The first four cases log nothing, as the line for "coin" comes first; the three lines come
    // from the cases that end at None.
    EXPECT_EQ(log.lines.size(), 3u);
    EXPECT_EQ(log.lines[0], "[Records] a member of Prize is expected, not \"coin\"; None is taken");
    EXPECT_EQ(WriteJson(Prize::Experience), Json("Experience"));
    EXPECT_EQ(WriteJson(Prize::Far), Json("Far"));
    EXPECT_EQ(NameOf(Mood::Unknown), "Unknown");
    ExpectSame(R"(["Left","Top"])", static_cast<Sides>(5));
}

TEST(RecordType, FindsPartsByName) {
    VisitorQuest quest;
    quest.factor = 3;
    quest.moods.Set(Mood::Sad, 4);
    EXPECT_EQ(RefTo(quest).Find("places.0.x").ToJson(), Json(9));
    EXPECT_EQ(*RefTo(quest).Find("moods.Sad").As<int>(), 4);
    EXPECT_EQ(RefTo(quest).Find("half").ToJson(), Json(1.5));
    // The quest has one place, at index 0, and a text has no parts: both paths give an empty
    // reference and do not throw.
    EXPECT_FALSE(RefTo(quest).Find("places.1.x"));
    EXPECT_FALSE(RefTo(quest).Find("name.first"));
}

}
}
