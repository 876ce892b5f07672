/*  Pictures of the game's things for the interface. Those of models and people are made when they are first asked for,
    as many in a frame as there is time for, in the size in which they are shown, and forgotten when nobody has shown
    them for long.

        PictureStore pictures(atlas, source);
        pictures.Find(IconStyle::Kind::Model, "treadmill", 96)        // none while it is on its way  */
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/interface/IconStyles.h"
#include "engine/interface/text/GlyphAtlas.h"

#include <optional>
#include <set>

namespace engine {

class Icon;

/*  Draws what the interface cannot draw itself. What it does not know has no picture.  */
class PictureSource {
public:
    virtual ~PictureSource() = default;
    /*  A model or a portrait, square; colours are not multiplied by opacity.  */
    virtual std::optional<Image> Draw(IconStyle::Kind kind, const std::string& name, int side) = 0;
    /*  What is large or moves has a texture of the graphics device, which holds while the icon shows the same. What is
        in it may change at any time. 0 for none.  */
    virtual uint32_t DrawScene(const Icon&, const std::string&, int /*width*/, int /*height*/) { return 0; }
    virtual uint32_t DrawLiving(const Icon&, Object&, int /*width*/, int /*height*/) { return 0; }
};

class PictureStore {
public:
    /*  Both have to outlive it.  */
    PictureStore(GlyphAtlas& atlas, PictureSource& source)
        : atlas_(atlas)
        , source_(source) {}

    /*  One without a width does not exist.  */
    const GlyphPicture* Find(IconStyle::Kind kind, const std::string& name, float side);
    /*  Draws those that were asked for, until so many seconds of the frame are over. Tells whether it drew any.  */
    bool DrawWaiting(double secondsInFrame);
    void BeginFrame() { secondsTaken_ = 0; }
    size_t WaitingCount() const { return waiting_.size(); }

    PictureSource& Source() const { return source_; }

private:
    struct Wish {
        IconStyle::Kind kind;
        std::string name;
        GlyphLook look;
    };
    GlyphAtlas& atlas_;
    PictureSource& source_;
    Map<std::string, GlyphId> numbers_; /* by kind and name */
    std::vector<Wish> waiting_;
    double secondsTaken_ = 0;   /* in this frame */
    std::set<GlyphId> missing_; /* of which the log has told */
};

}
