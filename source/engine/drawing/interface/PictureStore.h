/*  Pictures of models and people for the interface. They are made when they are first asked for, a few in a frame, in the
    size in which they are shown, and forgotten when nobody has shown them for long.

        PictureStore pictures(atlas, [&](IconStyle::Kind kind, const std::string& name, int side) { … });
        pictures.Find(IconStyle::Kind::Model, "treadmill", 96)        // none while it is on its way  */
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/interface/IconStyles.h"
#include "engine/interface/text/GlyphAtlas.h"

#include <functional>
#include <optional>

namespace engine {

class PictureStore {
public:
    /*  Makes a square picture of so many pixels; none of what it does not know. Colours are not multiplied by opacity.  */
    using Draw = std::function<std::optional<Image>(IconStyle::Kind kind, const std::string& name, int side)>;

    /*  The atlas has to outlive it.  */
    PictureStore(GlyphAtlas& atlas, Draw draw)
        : atlas_(atlas)
        , draw_(std::move(draw)) {}

    /*  One without a width does not exist.  */
    const GlyphPicture* Find(IconStyle::Kind kind, const std::string& name, float side);
    /*  Draws some of those that were asked for; tells whether there were any.  */
    bool DrawWaiting(size_t most);

private:
    struct Wish {
        IconStyle::Kind kind;
        std::string name;
        GlyphLook look;
    };
    GlyphAtlas& atlas_;
    Draw draw_;
    Map<std::string, GlyphId> numbers_; /* by kind and name */
    std::vector<Wish> waiting_;
};

}
