/*
 * Reads comma separated text, whose first line names the columns, into records. Rows gives one
 * record a line, while ById and ByKey gather them in a map under a key taken from the same line.
 * The types use the Describe known from JSON: Field columns set members, and Cell columns call a
 * method once the members are set. What cannot be read ends in a CsvError with its line and
 * column.
 */
#include "engine/records/Table.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

enum class Grade { None, Common, Rare };

struct Price {
    int id = -1;
    Grade grade = Grade::Common;
    std::string name = "nothing";
    float factor = 1;
    bool isNew = false;
    TimeSpan time;
    std::vector<int> parts;

    // The product shows the order of calls. "part 1" stands before "id" in the table, yet 3 gives
    // 21 with the id 7; called too early it would give -3.
    void AddPart(int count) { parts.push_back(count * id); }

    static void Describe(RecordType& record) {
        record.Cell("part 1", &Price::AddPart);
        record.Cell("part 2", &Price::AddPart);
        record.Field("id", &Price::id);
        record.Field("grade", &Price::grade);
        record.Field("name", &Price::name).Column("Shown name");
        record.Field("factor", &Price::factor);
        record.Field("isNew", &Price::isNew);
        record.Field("time", &Price::time);
    }
};

struct Step {
    Grade grade = Grade::None;
    int level = 0;
    static void Describe(RecordType& record) {
        record.Field("grade", &Step::grade);
        record.Field("level", &Step::level);
    }
    bool operator==(const Step&) const = default;
    // As a map's key a Step needs both this and the comparison. There are fewer than 8 grades, so
    // two grades of the same level get different numbers.
    size_t Hash() const { return static_cast<size_t>(level) * 8 + static_cast<size_t>(grade); }
};

TEST(Table, ColumnsFillMembersThenOperations) {
    // Empty cells leave the initial values and call no operation, so the second row keeps the id
    // -1 and its part is 2 * -1 = -2. The "name" column is passed over because that member is
    // bound to "Shown name".
    const auto rows = Table(R"(part 1,grade,id,Shown name,factor,isNew,time,name,part 2
3,rare,007,"Big, red",1,2,1d 2h,unbound,
,,,,"1,500.5",TRUE,45s,,2)")
                          .Rows<Price>();
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(WriteJson(rows[0]).Write(),
              R"({"id":7,"grade":"Rare","name":"Big, red","factor":1.0,"isNew":true,"time":"1d 2h 0m 0s"})");
    EXPECT_EQ(rows[0].parts, std::vector{21});
    EXPECT_EQ(WriteJson(rows[1]).Write(),
              R"({"id":-1,"grade":"Common","name":"nothing","factor":1500.5,"isNew":true,"time":"0d 0h 0m 45s"})");
    EXPECT_EQ(rows[1].parts, std::vector{-2});
}

TEST(Table, RowsAreFoundByTheirKeys) {
    // The first and the last line share the id 1 and, as case does not matter for the grade, also
    // the key of Rare and 1. The later line wins, hence the factor 4.
    constexpr std::string_view text = "id,grade,level,factor\n1,Rare,1,2\n2,common,1,3\n1,RARE,1,4";
    const auto byId = Table(text).ById<int, Shared<const Price>>();
    ASSERT_EQ(byId.Size(), 2u);
    EXPECT_EQ(byId[1]->factor, 4);
    const auto byKey = Table(text).ByKey<Step, Price>();
    ASSERT_EQ(byKey.Size(), 2u);
    EXPECT_EQ((byKey[{Grade::Common, 1}].factor), 3);
}

TEST(Table, NamesWhatIsWrong) {
    const auto rows = [](std::string_view text) { Table(text).Rows<Price>(); };
    const auto byId = [](std::string_view text) { Table(text).ById<int, Price>(); };
    const std::tuple<void (*)(std::string_view), const char*, const char*> cases[] = {
        {rows, "id,time\n1,1D", "line 2, time: a length of time as \"1d 2h 3m 4s\" is expected, not \"1D\""},
        {rows, "id\n\n1\nx", "line 4, id: a whole number is expected, not \"x\""},
        {rows, "id,isNew\n1,yes", "line 2, isNew: true or false is expected, not \"yes\""},
        {rows, "grade\nCommom", "line 2, grade: a member of Grade is expected, not \"Commom\""},
        {rows, "ID",
         "No mapped fields or methods in a type 'engine.(anonymous namespace).Price', type cannot be parsed"},
        {byId, "", "No key fields with a name 'id' in a file"},
        {byId, "id,factor\n,1", "line 2, id: the row's key is missing"},
    };
    for (const auto& [read, text, expected] : cases)
        EXPECT_THAT([&] { read(text); }, testing::ThrowsMessage<CsvError>(testing::StrEq(expected))) << text;
}

}
}
