/*  The pictures of all glyphs on the screen, packed into a few pages that the graphics device reads.

        atlas.BeginRound();
        const float x = std::floor(pen.x), y = std::round(pen.y);      // pixels of the screen
        const GlyphPicture& picture = atlas.Picture({font, glyph, size * scale, outline * scale, pen.x - x});
        … draw the part of picture.page with its corner at (x + picture.left, y + picture.top)
        for (size_t page = 0; page < atlas.PageCount(); ++page)
            if (const AtlasRegion changed = atlas.TakeChanges(page); !changed.IsEmpty()) … upload it, then draw

    A glyph is drawn anew for each size, so it is sharp at every scale of the canvas; ask for the size at which a window
    comes to rest, and stretch the picture while it grows. What was not drawn for the longest time makes room.  */
#pragma once

#include "engine/interface/text/GlyphPainter.h"

#include <list>
#include <unordered_map>
#include <vector>

namespace engine {

struct GlyphPicture {
    uint16_t page = 0;
    uint16_t x = 0, y = 0, width = 0, height = 0; /* in the page; nothing to draw without a width */
    float left = 0, top = 0; /* from the glyph's origin to the upper left corner, pixels, y downwards */
    float scale = 1;         /* pixels of the screen for one of the picture */
};

struct AtlasRegion {
    int x = 0, y = 0, width = 0, height = 0;
    bool IsEmpty() const { return width <= 0; }
};

/*  Free stretches of a length from which parts are taken and given back.  */
class FreeSpans {
public:
    FreeSpans(int begin, int end)
        : spans_{{begin, end - begin}} {}
    /*  The place of the part, or -1 when no stretch is long enough.  */
    int Take(int length);
    void Give(int at, int length);
    bool IsWhole(int length) const { return spans_.size() == 1 && spans_[0].length == length; }

private:
    struct Span {
        int at, length;
    };
    std::vector<Span> spans_; /* ordered, never touching */
};

class GlyphAtlas {
public:
    static constexpr int pageSize = 1024;

    /*  The fonts have to outlive it.  */
    explicit GlyphAtlas(const FontSet& fonts)
        : painter_(fonts) {}

    /*  What is drawn from now on stays in its place until the next call. So all that is shown has to be drawn in each
        round, even what looks as before.  */
    void BeginRound() { ++round_; }
    /*  Sizes are kept to an eighth, outlines to a sixteenth, shifts to a quarter of a pixel.  */
    const GlyphPicture& Picture(const GlyphLook& look);
    /*  Pictures that others have drawn are kept like glyphs of a font that is none. None for what is not there.  */
    const GlyphPicture* Find(const GlyphLook& look);
    const GlyphPicture& Keep(const GlyphLook& look, const GlyphBitmap& bitmap);
    /*  Goes up when something had to make room: what was drawn from it in earlier rounds has to be drawn anew.  */
    uint32_t Forgotten() const { return forgotten_; }

    size_t PageCount() const { return pages_.size(); }
    /*  Coloured pages have four bytes a pixel, colours multiplied by alpha; the others have one, the coverage.  */
    bool IsColored(size_t page) const { return pages_[page].colored; }
    /*  Its place among the pages of its kind.  */
    uint8_t LayerOf(size_t page) const { return pages_[page].layer; }
    const std::vector<uint8_t>& Pixels(size_t page) const { return pages_[page].pixels; }
    /*  The part of a page that is new since the last call.  */
    AtlasRegion TakeChanges(size_t page);

private:
    /*  How many clear pixels lie around each picture: letters are drawn a little wider, and no neighbour or edge may
        shine through.  */
    static constexpr int gap = 1;

    /*  Pictures of about the same height, side by side.  */
    struct Row {
        int y, height;
        FreeSpans free{gap, pageSize};
    };
    struct Page {
        bool colored;
        uint8_t layer;
        std::vector<uint8_t> pixels;
        std::vector<Row> rows{};
        FreeSpans free{gap, pageSize};
        AtlasRegion changed{};
    };
    struct Entry {
        uint64_t key;
        uint32_t lastRound;
        bool colored;
        GlyphPicture picture;
    };
    using Entries = std::list<Entry>;

    const GlyphPicture* FindKey(uint64_t key);
    const GlyphPicture& KeepAs(uint64_t key, const GlyphBitmap& bitmap);
    void Store(const GlyphBitmap& bitmap, GlyphPicture& picture);
    bool FindPlace(bool colored, GlyphPicture& picture);
    bool ForgetOldest(bool colored);
    void Write(const GlyphPicture& picture, const uint8_t* pixels);

    GlyphPainter painter_;
    GlyphBitmap bitmap_;
    std::vector<Page> pages_;
    Entries entries_; /* the one used last comes first */
    std::unordered_map<uint64_t, Entries::iterator> known_;
    uint32_t round_ = 0, forgotten_ = 0;
};

}
