/*  What the names of icons stand for: rows of look/interface/icons.csv, medals of the tokens, or "model:", "portrait:",
    "scene:" and "medal:" with a name. What is unknown or cannot be drawn is said once, and a
    question mark stands in its place.  */
#pragma once

#include "engine/interface/SurfaceStyle.h"
#include "engine/interface/text/FontSet.h"
#include "engine/values/Collections.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct IconStyle {
    enum class Kind : uint8_t { Nothing, Medal, Model, Portrait, Scene, Picture, Glyph, Letters, Words };
    Kind kind = Kind::Nothing;
    std::string name{}; /* of the medal or model; letters; the key of a text */
    GlyphId glyph = 0;
    std::string tint{}, plate{}; /* colours of a glyph and of the plate behind it */
};

/*  A medal consists of layers; lengths are parts of its size.  */
struct MedalLayer {
    float disc = 0, square = 0; /* width of a shape */
    float size = 0;             /* of a glyph, a number or another medal */
    std::string glyph, medal, text;
    Vector2 at{0}; /* of a medal, from the middle, y downwards */
    float radius = 0, turn = 0;
    Fill fill;
    Border border, edge;

    static void Describe(RecordType& record);
};

class IconStyles {
public:
    /*  The fonts have to outlive it.  */
    IconStyles(const Json& tokens, std::string_view icons, const FontSet& fonts);

    const IconStyle& Find(std::string_view name);
    /*  "gem" or "pile.3/gem": the pile's layers, where "M" stands for the gem.  */
    const std::vector<MedalLayer>& Medal(std::string_view name);
    GlyphId GlyphNamed(std::string_view name);

private:
    IconStyle Read(std::string_view kind, std::string_view code, std::string_view glyph);

    const FontSet& fonts_;
    Map<std::string, IconStyle> icons_;
    Map<std::string, std::vector<MedalLayer>> medals_;
    Map<std::string, GlyphId> glyphs_;
};

}
