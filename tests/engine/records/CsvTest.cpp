/*
 * Reads tables from text and checks the cells, the line numbers and the messages for faulty input.
 * A helper turns each row into one string of its line and bracketed cells, which makes rows easy
 * to compare. The header is read when the table is made and rows follow one at a time, so a fault
 * in a row shows only when Next gets there.
 */
#include "engine/records/Csv.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {
std::vector<std::string> Rows(std::string_view text) {
    Csv table(text);
    std::vector<std::string> rows;
    while (table.Next()) {
        std::string row = std::to_string(table.Line()) + ":";
        // The brackets make empty cells and kept blanks visible.
        for (const std::string_view cell : table.Cells()) row.append("[").append(cell).append("]");
        rows.push_back(row);
    }
    return rows;
}
}

TEST(Csv, ReadsItsWholeDialect) {
    const std::string_view text = "\xEF\xBB\xBF"
                                  "# a table\r\n"
                                  "\r\n"
                                  " id , \"profit, coins\",name\r\n"
                                  "1,2,three # four\r\n"
                                  "#2,3\r\n"
                                  " \t\r\n"
                                  "2, \" a \"\"b\"\", \n c \" ,\"\"\r\n"
                                  "3,,\"x\\ty\\\\\\x41\\u00e9\\uD83D\\uDCAA\\101\\.\"\r\n"
                                  "4,a\"b\",5";
    const Csv header(text);
    EXPECT_THAT(header.Columns(), ElementsAre("id", "profit, coins", "name"));
    EXPECT_EQ(header.Column("name"), 2u);
    EXPECT_FALSE(header.Column("Name"));
    EXPECT_THAT(Rows(text), ElementsAre("4:[1][2][three # four]", "7:[2][a \"b\", \n c][]", "9:[3][][x\ty\\Aé💪A.]",
                                        "10:[4][a\"b\"][5]"));
    EXPECT_TRUE(Csv("").Columns().empty());
    EXPECT_TRUE(Rows("").empty());
    EXPECT_TRUE(Rows("a,b\n\n").empty());
    // A quoted empty cell is a row, whereas the blank line above was none.
    EXPECT_THAT(Rows("a\n\"\""), ElementsAre("2:[]"));
}

TEST(Csv, NamesTheLineOfWhatIsWrong) {
    const struct {
        std::string_view text, fault;
    } cases[] = {
        {"a,b\n1,2\n\n1,2,3\n", "line 4: 3 cells for 2 columns"},
        {"a,b\n\"x\ny\",2\n1\n", "line 4: 1 cells"},
        {"a,b,a\n", "line 1: the column \"a\""},
        {"a,b\n1,\"2\n3,4\n", "line 2: a quote is never closed"},
        {"a,b\n1,\"2\" 3\n", "line 2: text after"},
        {"a\n\\q\n", "line 2: nothing is written"},
        {"a\nx\\\n", "line 2: nothing"},
        {"a\n\\x4\n", "line 2: nothing"},
        {"a\n\\9\n", "line 2: nothing"},
    };
    for (const auto& [text, fault] : cases)
        EXPECT_THAT([&] { Rows(text); }, testing::ThrowsMessage<CsvError>(HasSubstr(fault))) << text;

    Csv table("id,price\n1,x\n2,3,4\n");
    ASSERT_TRUE(table.Next());
    // Fault counts columns from 0, so 1 is the price, and takes the line from the row last read.
    EXPECT_STREQ(table.Fault(1, "a number is expected").what(), "line 2, price: a number is expected");
    EXPECT_THROW(table.Next(), CsvError);
}
