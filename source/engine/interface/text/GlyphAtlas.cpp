/*
 * Keeps painted glyphs in pages and finds them again by a key made from their rounded look. On a
 * miss the picture is painted, given a place in a row of a page, and entered both in entries_,
 * ordered by last use, and in known_, which points into that list; the two must change together.
 * When the pages of a kind are full, the entry unused for longest makes room, but none of the
 * current round. Each write widens the page's changed region until TakeChanges collects it.
 */
#include "engine/interface/text/GlyphAtlas.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

namespace {
constexpr int rowStep = 8;       /* rows have heights of so many pixels or a multiple */
constexpr size_t plainPages = 4; /* more are made only when one round needs them */
constexpr size_t colorPages = 2;

/*  A look in its steps, and as one number.  */
uint64_t Steady(GlyphLook& look) {
    // Writes the rounded value back, so that what is painted agrees with the key: a size of 17.3
    // becomes 138 steps, or 17.25. A shift of 0.9 would round to 4 steps and is held at 3, or
    // 0.75.
    const auto step = [](float& value, float steps, uint64_t most) {
        const auto count = static_cast<uint64_t>(std::clamp(std::round(value * steps), 0.0f, static_cast<float>(most)));
        value = static_cast<float>(count) / steps;
        return count;
    };
    const uint64_t size = step(look.size, 8, 0xFFFF), outline = step(look.outline, 16, 0xFFFF),
                   shift = step(look.shift, 4, 3);
    // The limits above keep each number within its own bits: 16 for size, 16 for outline, 8 for
    // shift, 8 for font, 16 for glyph.
    return size << 48 | outline << 32 | shift << 24 | static_cast<uint64_t>(look.font) << 16 | look.glyph;
}
}

// Takes from the front of the first stretch that is long enough: 20 from {1, 1023} gives 1 and
// leaves {21, 1003}.
int FreeSpans::Take(int length) {
    const auto fits = [length](const Span& span) { return span.length >= length; };
    const auto span = std::find_if(spans_.begin(), spans_.end(), fits);
    if (span == spans_.end()) return -1;
    const int at = span->at;
    span->at += length;
    span->length -= length;
    if (span->length == 0) spans_.erase(span);
    return at;
}

// Puts the part back in order and joins it with its neighbours, on which IsWhole depends. With {1,
// 9} and {30, 5} free, giving back 10 to 30 first makes {10, 25}, then {1, 34}. The later
// neighbour goes first, since erasing it leaves the iterator to this span valid.
void FreeSpans::Give(int at, int length) {
    const auto next = std::find_if(spans_.begin(), spans_.end(), [at](const Span& span) { return span.at > at; });
    const auto span = spans_.insert(next, {at, length});
    if (const auto after = span + 1; after != spans_.end() && span->at + span->length == after->at) {
        span->length += after->length;
        spans_.erase(after);
    }
    if (span == spans_.begin()) return;
    if (const auto before = span - 1; before->at + before->length == span->at) {
        before->length += span->length;
        spans_.erase(span);
    }
}

const GlyphPicture& GlyphAtlas::Picture(const GlyphLook& asked) {
    GlyphLook look = asked;
    const uint64_t key = Steady(look);
    if (const GlyphPicture* const known = FindKey(key)) return *known;
    painter_.Paint(look, bitmap_);
    return KeepAs(key, bitmap_);
}

const GlyphPicture* GlyphAtlas::Find(const GlyphLook& asked) {
    GlyphLook look = asked;
    return FindKey(Steady(look));
}
const GlyphPicture& GlyphAtlas::Keep(const GlyphLook& asked, const GlyphBitmap& bitmap) {
    GlyphLook look = asked;
    return KeepAs(Steady(look), bitmap);
}

const GlyphPicture* GlyphAtlas::FindKey(uint64_t key) {
    const auto known = known_.find(key);
    if (known == known_.end()) return nullptr;
    // Splicing moves the entry without invalidating the iterators in known_. It keeps entries of
    // the current round in front, where ForgetOldest stops.
    entries_.splice(entries_.begin(), entries_, known->second);
    known->second->lastRound = round_;
    return &known->second->picture;
}

const GlyphPicture& GlyphAtlas::KeepAs(uint64_t key, const GlyphBitmap& bitmap) {
    GlyphPicture picture{.left = bitmap.left, .top = bitmap.top, .scale = bitmap.scale};
    // A glyph without ink gets an entry but no place, so it is not painted again each time.
    if (bitmap.width > 0) Store(bitmap, picture);
    entries_.push_front({key, round_, bitmap.colored, picture});
    known_.emplace(key, entries_.begin());
    return entries_.front().picture;
}

void GlyphAtlas::Store(const GlyphBitmap& bitmap, GlyphPicture& picture) {
    picture.width = static_cast<uint16_t>(bitmap.width);
    picture.height = static_cast<uint16_t>(bitmap.height);
    // Each pass frees one picture or adds a page, then tries again. The picture has to fit an
    // empty page: at most 1022 pixels wide and 1015 high.
    while (!FindPlace(bitmap.colored, picture)) {
        const auto isSameKind = [&](const Page& page) { return page.colored == bitmap.colored; };
        const auto count = static_cast<size_t>(std::count_if(pages_.begin(), pages_.end(), isSameKind));
        const bool isCrowded = count >= (bitmap.colored ? colorPages : plainPages);
        if (isCrowded && ForgetOldest(bitmap.colored)) continue;
        if (isCrowded) ++forgotten_; // the next round tells what is still shown
        const size_t bytes = static_cast<size_t>(pageSize) * pageSize * (bitmap.colored ? 4 : 1);
        pages_.push_back({bitmap.colored, static_cast<uint8_t>(count), std::vector<uint8_t>(bytes)});
    }
    Write(picture, bitmap.pixels.data());
}

bool GlyphAtlas::FindPlace(bool colored, GlyphPicture& picture) {
    // The gap is added to the right and below; to the left and above it comes from the free spans,
    // which begin at gap.
    const int width = picture.width + gap;
    // A height of 20 needs 21 with the gap and becomes 24; rows of 24 and of 32 will take it.
    const int height = (picture.height + gap + rowStep - 1) / rowStep * rowStep;
    const auto take = [&](size_t page, Row& row) {
        const int x = row.free.Take(width);
        if (x < 0) return false;
        picture.page = static_cast<uint16_t>(page);
        picture.x = static_cast<uint16_t>(x);
        picture.y = static_cast<uint16_t>(row.y);
        return true;
    };
    for (size_t at = 0; at < pages_.size(); ++at) {
        Page& page = pages_[at];
        if (page.colored != colored) continue;
        for (Row& row : page.rows)
            if ((row.height == height || row.height == height + rowStep) && take(at, row)) return true;
        if (const int y = page.free.Take(height); y >= 0) return take(at, page.rows.emplace_back(Row{y, height}));
    }
    return false;
}

/*  False when this round still needs all that there is.  */
bool GlyphAtlas::ForgetOldest(bool colored) {
    for (auto entry = entries_.rbegin(); entry != entries_.rend() && entry->lastRound != round_; ++entry) {
        if (entry->colored != colored || entry->picture.width == 0) continue;
        // A copy, as the entry is erased before its place is cleared and given back.
        const GlyphPicture picture = entry->picture;
        ++forgotten_;
        known_.erase(entry->key);
        // A reverse iterator's base is the element after it, so the next one's base is the entry
        // itself.
        entries_.erase(std::next(entry).base());
        // Old pixels would otherwise show in the gap around a smaller picture put here later.
        Write(picture, nullptr);
        Page& page = pages_[picture.page];
        const auto row =
            std::find_if(page.rows.begin(), page.rows.end(), [&](const Row& each) { return each.y == picture.y; });
        row->free.Give(picture.x, picture.width + gap);
        // An empty row returns its height to the page, so that rows of other heights can be made
        // there.
        if (!row->free.IsWhole(pageSize - gap)) return true;
        page.free.Give(row->y, row->height);
        page.rows.erase(row);
        return true;
    }
    return false;
}

/*  Clears the place when there are no pixels.  */
void GlyphAtlas::Write(const GlyphPicture& picture, const uint8_t* pixels) {
    Page& page = pages_[picture.page];
    const size_t depth = page.colored ? 4 : 1, length = picture.width * depth;
    for (size_t y = 0; y < picture.height; ++y) {
        uint8_t* const row = page.pixels.data() + ((picture.y + y) * pageSize + picture.x) * depth;
        if (pixels)
            std::copy_n(pixels + y * length, length, row);
        else
            std::fill_n(row, length, uint8_t{0});
    }
    AtlasRegion& all = page.changed;
    // An empty region starts at the picture; its zeros would stretch the region to the page's
    // corner.
    const AtlasRegion old = all.IsEmpty() ? AtlasRegion{picture.x, picture.y, 0, 0} : all;
    all.x = std::min<int>(old.x, picture.x);
    all.y = std::min<int>(old.y, picture.y);
    all.width = std::max(old.x + old.width, picture.x + picture.width) - all.x;
    all.height = std::max(old.y + old.height, picture.y + picture.height) - all.y;
}

AtlasRegion GlyphAtlas::TakeChanges(size_t page) { return std::exchange(pages_[page].changed, {}); }

}
