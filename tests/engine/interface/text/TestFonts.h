/*  The game's own fonts, for all tests of texts.  */
#pragma once

#include "engine/interface/text/FontSet.h"
#include "engine/records/Json.h"

namespace engine {

inline const FontSet& TestFonts() {
    static const FontSet fonts(Json::ReadFile("look/interface/tokens.json"));
    return fonts;
}

}
