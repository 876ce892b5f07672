/*  The game's own fonts, for all tests of texts.  */
#pragma once

#include "engine/interface/text/FontSet.h"
#include "engine/records/Json.h"

#include <fstream>
#include <sstream>
#include <string>

namespace engine {

inline Json ReadTestJson(const std::string& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return Json::Parse(text.str());
}

inline const FontSet& TestFonts() {
    static const FontSet fonts(ReadTestJson("look/interface/tokens.json"));
    return fonts;
}

}
