/*
 * Opens a font file with HarfBuzz and answers questions about its glyphs and measures. Ascent and
 * descent are kept as fractions of the font size, so one Font serves all sizes.
 */
#include "engine/interface/text/Font.h"

#include <hb-ot.h>
#include <hb.h>

#include <cmath>

namespace engine {

std::unique_ptr<Font> Font::Open(const std::string& file) {
    hb_blob_t* const blob = hb_blob_create_from_file(file.c_str());
    hb_face_t* const face = hb_face_create(blob, 0);
    hb_blob_destroy(blob);
    // HarfBuzz gives an empty face, not null, for a file that it can't read; a count of zero
    // glyphs shows it, and Open returns null.
    const bool readable = hb_face_get_glyph_count(face) > 0;
    std::unique_ptr<Font> font(readable ? new Font(hb_font_create(face)) : nullptr);
    hb_face_destroy(face);
    return font;
}

Font::Font(hb_font_t* font)
    : font_(font)
    , unit_(1.0f / static_cast<float>(hb_face_get_upem(hb_font_get_face(font)))) {
    hb_font_extents_t extents{};
    hb_font_get_h_extents(font, &extents);
    ascent_ = static_cast<float>(extents.ascender) * unit_;
    // HarfBuzz gives the descender as negative below the baseline; turned round, descent_ can be
    // subtracted like ascent_.
    descent_ = static_cast<float>(-extents.descender) * unit_;
}

Font::~Font() { hb_font_destroy(font_); }

GlyphId Font::Glyph(char32_t letter) const {
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(font_, letter, &glyph) ? static_cast<GlyphId>(glyph) : 0;
}

GlyphId Font::Glyph(std::string_view name) const {
    hb_codepoint_t glyph = 0;
    const int length = static_cast<int>(name.size());
    return hb_font_get_glyph_from_name(font_, name.data(), length, &glyph) ? static_cast<GlyphId>(glyph) : 0;
}

float Font::Base(float size, float lineHeight) const {
    const float above = std::round(ascent_ * size), below = std::round(descent_ * size);
    // Whole numbers keep the baseline on a whole unit. With ascent 0.8, descent 0.2, size 20 and
    // line height 25: above 16, below 4, floor(2.5) + 16 = 18.
    return std::floor((lineHeight - above - below) / 2) + above;
}

Vector2 Font::PlaceInSquare(GlyphId glyph, float size, float square) const {
    const float width = static_cast<float>(hb_font_get_glyph_h_advance(font_, glyph)) * unit_ * size;
    return {(square - width) / 2, (square - size) / 2 + Base(size, size)};
}

std::span<const char> Font::Bytes() const {
    hb_blob_t* const blob = hb_face_reference_blob(hb_font_get_face(font_));
    unsigned length = 0;
    const char* const bytes = hb_blob_get_data(blob, &length);
    hb_blob_destroy(blob); /* the face still holds it */
    return {bytes, length};
}

}
