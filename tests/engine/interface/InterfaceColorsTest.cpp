/*
 * Checks how names of colours are followed to a value, through other names and shades, and that
 * dead ends are logged.
 */
#include "engine/interface/InterfaceColors.h"

#include "engine/Play.h"

namespace engine {
namespace {

TEST(InterfaceColorsTest, NamesLeadToColours) {
    const LogLines log;
    const InterfaceColors colors(Json::Parse(R"({"colors": {"go": "#00FF00", "go.top": "#11FF11", "legs": "go",
        "legs.top": "go.top", "gone": "nowhere", "circle": "circle"}})"));
    // C stands for the second argument of Find, here "go". A shade that is not listed falls back
    // to its base: "legs.low" goes to "legs", then "go".
    const std::pair<const char*, const char*> cases[] = {
        {"go", "#00FF00"},    {"legs", "#00FF00"},  {"legs.top", "#11FF11"}, {"legs.low", "#00FF00"},
        {"C.top", "#11FF11"}, {"C.low", "#00FF00"}, {"#123456", "#123456"},  {"gone", ""},
    };
    for (const auto& [name, expected] : cases) {
        const auto color = colors.Find(name, "go");
        EXPECT_EQ(color ? color->Text() : "", expected) << name;
    }
    // No case asks for "circle", so the colours are checked when they are made.
    EXPECT_THAT(log.lines, ElementsAre("[Interface] tokens.json: the colour gone leads nowhere",
                                       "[Interface] tokens.json: the colour circle leads nowhere"));
}

}
}
