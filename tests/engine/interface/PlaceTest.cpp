/*
 * Checks how Set turns a JSON member into fields of a Place. The first test goes through the ways
 * of writing that are accepted, the second through values that must throw a JsonError.
 */
#include "engine/interface/Place.h"

#include "engine/records/Json.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(PlaceTest, ReadsWhatAuthorsWrite) {
    const std::pair<const char*, Extent> extents[] = {
        {"120", {Extent::Kind::Fixed, 120}},       {R"("fit")", {Extent::Kind::Fit, 0}},
        {R"("*")", {Extent::Kind::Rest, 1}},       {R"("2*")", {Extent::Kind::Rest, 2}},
        {R"("52%")", {Extent::Kind::Part, 0.52f}},
    };
    // One place takes the extents in turn, so a later one has to replace all of the earlier.
    Place place;
    for (const auto& [text, expected] : extents) {
        EXPECT_TRUE(place.Set("width", Json::Parse(text)));
        EXPECT_EQ(place.width, expected) << text;
    }
    place.Set("at", Json::Parse(R"(["TR", 10, -4])"));
    EXPECT_EQ(place.anchor, Vector2(1, 1));
    EXPECT_EQ(place.offset, Vector2(10, -4));
    place.Set("margin", Json::Parse("[3, 5]"));
    // Of two numbers the first is for left and right, the second for top and bottom.
    EXPECT_EQ(place.margin, (Edges{3, 5, 3, 5}));
    place.Set("grid", Json::Parse(R"({"cell": ["*", 102], "gap": 12, "down": true})"));
    // A "*" leaves the width of the cells open, and a single gap counts in both directions.
    EXPECT_EQ(place.group->cellWidth, std::nullopt);
    EXPECT_EQ(place.group->cellHeight, 102);
    EXPECT_EQ(place.group->gap, Vector2(12));
    EXPECT_TRUE(place.group->fillsColumns);

    // Null takes the wish back, so there is no anchor any more.
    place.Set("at", nullptr);
    EXPECT_EQ(place.anchor, std::nullopt);
    // A member that does not concern the place is no error: Set only tells that it has not used
    // it.
    EXPECT_FALSE(place.Set("text", "idOk"));
}

TEST(PlaceTest, RefusesTheRest) {
    const std::pair<const char*, const char*> cases[] = {
        {"width", R"("wide")"},  {"width", R"("x*")"},    {"height", R"("")"},        {"at", R"("TOP")"},
        {"at", R"(["L", "4"])"}, {"margin", "[1, 2, 3]"}, {"row", R"({"space": 4})"}, {"least", "40"},
    };
    for (const auto& [member, text] : cases)
        EXPECT_THROW(Place().Set(member, Json::Parse(text)), JsonError) << member << ": " << text;
}

}
}
