#include "engine/interface/text/Typesetter.h"

#include "engine/records/Json.h"

#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

namespace engine {
namespace {

std::string ReadFile(const std::string& path) {
    std::ostringstream text;
    text << std::ifstream(path).rdbuf();
    return text.str();
}

const FontSet& Fonts() {
    static const FontSet fonts(Json::Parse(ReadFile("look/interface/tokens.json")));
    return fonts;
}

TEST(Typesetter, MeasuresATextInFullSize) {
    Typesetter texts(Fonts());
    const TextSize size = texts.Measure({.text = "Hello World, average", .style = Fonts().Style("body")});
    EXPECT_EQ(size.width, 168);
    EXPECT_EQ(size.height, 26);
}

}
}
