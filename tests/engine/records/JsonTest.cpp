/*
 * Checks that Json reads valid text and refuses the rest, writes it back unchanged, and can be
 * altered in place. Most tests parse a text and compare the document, its members or the written
 * result; the tests of bad input look for a JsonError, and the last of them also for the place it
 * names.
 */
#include "engine/records/Json.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::HasSubstr;

TEST(Json, KeepsOrderAndTellsKindsApart) {
    // Written in just the form that Write produces, so the round trip can be compared character by
    // character. That covers the order of names, the fraction in 1.0 and the escapes.
    const std::string_view text =
        R"({"z":1,"a":1.0,"date":"2026-12-26T08:30:00Z","list":[null,true,-5,1e+20,"\"\\\n\u0001é"],"m":{}})";
    const Json document = Json::Parse(text);
    EXPECT_EQ(document.Write(), text);
    // Indenting changes only the layout, so parsing it again must give an equal document.
    EXPECT_EQ(Json::Parse(document.Write(2)), document);
    EXPECT_TRUE(document["z"].IsWhole());
    EXPECT_FALSE(document["a"].IsWhole());
    // A number with a fraction part is not whole by kind, but can still be read as a whole number.
    EXPECT_EQ(document["a"].Whole(), 1);
    EXPECT_TRUE(document["date"].IsText());
    EXPECT_EQ(Json(DateTime(2026, 12, 26)).Write(), "\"2026-12-26T00:00:00.0000000Z\"");
}

TEST(Json, OfARepeatedNameTheLastValueHolds) {
    // Run with few names and with many, since the rule must hold for both sizes.
    for (const size_t others : {0, 50}) {
        std::string text = R"({"a":1,"b":2,"a":3,)";
        for (size_t other = 0; other < others; ++other) text += "\"" + std::to_string(other) + "\":0,";
        const Json document = Json::Parse(text + R"("b":4,"c":5})");
        ASSERT_EQ(document.Size(), 3 + others);
        // The repeated name keeps its first place and takes its last value: a stays in front with
        // 3, b stays second with 4.
        EXPECT_EQ(document.Members()[0].second, Json(3));
        EXPECT_EQ(document.Members()[1].second, Json(4));
        EXPECT_EQ(document.Members().back().first, "c");
    }
}

TEST(Json, ReadsWhatTheStandardAllowsAndNothingElse) {
    // The largest 64-bit integer stays whole, and one more turns into a floating-point number. Too
    // small an exponent gives minus zero, while too large a one, 1e999, is among the refused texts
    // below.
    const std::pair<const char*, Json> allowed[] = {
        {" [ ] ", Json::List()},
        {"-0", 0},
        {"9223372036854775807", std::numeric_limits<int64_t>::max()},
        {"9223372036854775808", 9223372036854775808.0},
        {"12.5e-1", 1.25},
        {"-1e-999", -0.0},
        {R"("\ud83d\ude00\u00e9\/\\\t")", "\U0001F600\u00E9/\\\t"},
    };
    for (const auto& [text, value] : allowed) EXPECT_EQ(Json::Parse(text), value) << text;
    // Half of a surrogate pair is refused from either side, and so is a raw line break within
    // quotes.
    for (const char* const text :
         {"[1,]",     "[1 2]",  "[,]",     R"({"a":1,})", R"({"a" 1})",  "{1:1}",       "]",  "tru",
          "nullnull", "-",      "+1",      ".5",          "1.",          "01",          "1e", "1e999",
          "0x1",      "\"\n\"", R"("\x")", R"("\u12")",   R"("\ud83d")", R"("\ude00")", "\"a"})
        EXPECT_THROW(Json::Parse(text), JsonError) << text;
}

TEST(Json, IsChangedInPlace) {
    Json document = Json::Parse(R"({"a":1,"b":2,"c":3})");
    // The copy must keep its three members whatever happens to the document.
    const Json before = document;
    EXPECT_TRUE(document.Rename("b", "B"));
    // Refused because c exists already, and names stay unique.
    EXPECT_FALSE(document.Rename("a", "c"));
    document.Set("a", "one");
    // The name c exists with the value 3. Afterwards there is still one c, now with 4.
    document.Insert(1, "c", 4);
    EXPECT_TRUE(document.Remove("B"));
    EXPECT_EQ(document.Write(), R"({"a":"one","c":4})");
    EXPECT_EQ(before.Write(), R"({"a":1,"b":2,"c":3})");
}

TEST(Json, NamesThePlaceOfWhatIsWrong) {
    // Places count from 1: the comma on the second line comes after two blanks, the name, the
    // colon and a blank, so it is column 8. The zero byte needs the explicit length of 4, or the
    // string would end before it. The 5000 brackets must end in an error, not in endless nesting.
    const struct {
        std::string text;
        std::string_view fault;
    } cases[] = {
        {"{\n  \"a\": ,\n}", "line 2, column 8"},
        {"[1, 2", "line 1"},
        {"", "line 1"},
        {"{} {}", "line 1, column 4"},
        {std::string("{}\0{", 4), "line 1, column 3"},
        {std::string(5000, '['), "nested deeper"},
        {"\"\xFF\"", "line 1"},
    };
    for (const auto& [text, fault] : cases)
        EXPECT_THAT([&] { Json::Parse(text); }, testing::ThrowsMessage<JsonError>(HasSubstr(fault))) << text;
}
