/*
 * Keeps pictures in the glyph atlas under a number for each pair of kind and name, and has those
 * it lacks drawn later. Find answers from the atlas, or notes a wish and gives nothing;
 * DrawWaiting serves the wishes in order until the seconds of the frame are used up. BeginFrame
 * has to set those seconds back, or nothing more is drawn.
 */
#include "engine/drawing/interface/PictureStore.h"

#include "engine/Log.h"

#include <algorithm>
#include <chrono>
#include <cmath>

namespace engine {

namespace {
constexpr int largestSide = GlyphAtlas::pageSize - 16;

GlyphBitmap BitmapOf(const Image& image) {
    GlyphBitmap bitmap;
    bitmap.width = image.width;
    bitmap.height = image.height;
    bitmap.colored = true;
    bitmap.pixels.resize(image.pixels.size() * 4);
    for (size_t at = 0; at < image.pixels.size(); ++at) {
        const uint32_t pixel = image.pixels[at], opacity = pixel >> 24;
        // QuadPainter blends colours that are already multiplied by opacity. Adding 127 rounds to
        // the nearest: 200 at an opacity of 128 gives 25727 / 255 = 100.
        for (size_t part = 0; part < 3; ++part)
            bitmap.pixels[at * 4 + part] = static_cast<uint8_t>(((pixel >> (8 * part) & 0xFF) * opacity + 127) / 255);
        bitmap.pixels[at * 4 + 3] = static_cast<uint8_t>(opacity);
    }
    return bitmap;
}
}

const GlyphPicture* PictureStore::Find(IconStyle::Kind kind, const std::string& name, float side) {
    const std::string key = std::to_string(static_cast<int>(kind)) + name;
    const GlyphId* known = numbers_.Find(key);
    if (!known) known = &numbers_.Set(key, static_cast<GlyphId>(numbers_.Size()));
    const float pixels = std::clamp(std::round(side), 1.0f, static_cast<float>(largestSide));
    const GlyphLook look{.font = FontSet::noFont, .glyph = *known, .size = pixels};
    if (const GlyphPicture* const picture = atlas_.Find(look)) return picture;
    const auto isSame = [&look](const Wish& wish) {
        return wish.look.glyph == look.glyph && wish.look.size == look.size;
    };
    if (std::ranges::none_of(waiting_, isSame)) waiting_.push_back({kind, name, look});
    return nullptr;
}

/*  Whoever still needs the others asks for them again.  */
bool PictureStore::DrawWaiting(double secondsInFrame) {
    if (waiting_.empty() || secondsTaken_ >= secondsInFrame) return false;
    using Clock = std::chrono::steady_clock;
    for (const auto& [kind, name, look] : waiting_) {
        const Clock::time_point start = Clock::now();
        const std::optional<Image> image = source_.Draw(kind, name, static_cast<int>(look.size));
        if (!image && missing_.insert(look.glyph).second)
            Log::Warning("[Interface] there is no picture of \"{0}\"", name);
        // A missing picture is kept as an empty bitmap, so that Find gives one without a width
        // instead of wishing for it again.
        atlas_.Keep(look, image ? BitmapOf(*image) : GlyphBitmap());
        secondsTaken_ += std::chrono::duration<double>(Clock::now() - start).count();
        // Asked only after drawing, so that a slow picture still gets made.
        if (secondsTaken_ >= secondsInFrame) break;
    }
    waiting_.clear();
    return true;
}

}
