#include "engine/interface/text/GlyphPainter.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
constexpr float largestPicture = 512; /* pixels of a picture; larger letters are drawn so, and stretched */
constexpr float fine = 64;            /* steps of a pixel in the painter's own numbers */

FT_Pos Fine(float pixels) { return std::lround(pixels * fine); }

/*  The mean colour of a square of a picture, red first. Beyond its edges the picture is clear.  */
void Average(const FT_Bitmap& picture, float left, float top, float side, uint8_t* into) {
    const auto share = [side](int at, float from) {
        return std::min(static_cast<float>(at + 1), from + side) - std::max(static_cast<float>(at), from);
    };
    const int right = std::min(static_cast<int>(std::ceil(left + side)), static_cast<int>(picture.width));
    const int bottom = std::min(static_cast<int>(std::ceil(top + side)), static_cast<int>(picture.rows));
    float sum[4] = {};
    for (int y = static_cast<int>(top); y < bottom; ++y) {
        const FT_Byte* const row = picture.buffer + static_cast<ptrdiff_t>(y) * picture.pitch;
        for (int x = static_cast<int>(left); x < right; ++x) {
            const float weight = share(x, left) * share(y, top);
            for (int part = 0; part < 4; ++part) sum[part] += weight * row[x * 4 + part];
        }
    }
    constexpr int places[] = {2, 1, 0, 3}; /* the library's order is blue, green, red, alpha */
    for (int part = 0; part < 4; ++part) into[places[part]] = static_cast<uint8_t>(sum[part] / (side * side) + 0.5f);
}
}

/*  The fonts as the painter's library holds them, opened when they are first used.  */
struct GlyphPainter::Faces {
    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;
    std::vector<FT_Face> faces;

    explicit Faces(size_t count)
        : faces(count) {
        FT_Init_FreeType(&library);
        FT_Stroker_New(library, &stroker);
    }
    ~Faces() {
        FT_Stroker_Done(stroker);
        FT_Done_FreeType(library); /* closes the faces */
    }
    FT_Face Open(const FontSet& fonts, FontId font) {
        FT_Face& face = faces[font];
        const std::span<const char> bytes = fonts[font].Bytes();
        const auto* const data = reinterpret_cast<const FT_Byte*>(bytes.data());
        if (!face) FT_New_Memory_Face(library, data, static_cast<FT_Long>(bytes.size()), 0, &face);
        return face;
    }
};

GlyphPainter::GlyphPainter(const FontSet& fonts)
    : fonts_(fonts)
    , faces_(std::make_unique<Faces>(fonts.Count())) {}
GlyphPainter::~GlyphPainter() = default;

void GlyphPainter::Paint(const GlyphLook& look, GlyphBitmap& into) {
    into.width = into.height = 0;
    if (look.font >= fonts_.Count() || !(look.size > 0)) return;
    const FT_Face face = faces_->Open(fonts_, look.font);
    if (!face) return;
    if (FT_HAS_FIXED_SIZES(face))
        PaintPicture(look, into);
    else
        PaintOutline(look, 1, into);
}

void GlyphPainter::PaintOutline(const GlyphLook& look, float stretch, GlyphBitmap& into) {
    const FT_Face face = faces_->Open(fonts_, look.font);
    FT_Set_Char_Size(face, 0, Fine(look.size / stretch), 72, 72);
    // Hinting moves edges onto whole pixels. An outline moves them off again, and would fill the gap below an i's dot.
    const FT_Int32 hinting = look.outline > 0 ? FT_LOAD_NO_HINTING : FT_LOAD_TARGET_LIGHT;
    if (FT_Load_Glyph(face, look.glyph, hinting | FT_LOAD_NO_BITMAP)) return;
    const FT_Glyph_Metrics& metrics = face->glyph->metrics;
    const float extent =
        static_cast<float>(std::max(metrics.width, metrics.height)) / fine + 2 * look.outline / stretch;
    if (extent > largestPicture) return PaintOutline(look, stretch * extent / (largestPicture - 1), into);
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph)) return;
    if (look.outline > 0) {
        const FT_Fixed radius = Fine(look.outline / stretch);
        FT_Stroker_Set(faces_->stroker, radius, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, faces_->stroker, false, true);
    }
    FT_Vector shift{Fine(look.shift), 0};
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &shift, true)) {
        const auto* const drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bitmap = drawn->bitmap;
        into.width = static_cast<int>(bitmap.width);
        into.height = static_cast<int>(bitmap.rows);
        into.colored = false;
        into.scale = stretch;
        into.left = static_cast<float>(drawn->left) * stretch;
        into.top = static_cast<float>(-drawn->top) * stretch;
        into.pixels.resize(bitmap.width * bitmap.rows);
        for (unsigned row = 0; row < bitmap.rows; ++row)
            std::copy_n(bitmap.buffer + static_cast<ptrdiff_t>(row) * bitmap.pitch, bitmap.width,
                        into.pixels.data() + row * bitmap.width);
    }
    FT_Done_Glyph(glyph);
}

/*  Coloured pictures exist in one size. They are drawn smaller by taking the average of all that falls into a pixel;
    the screen stretches them where they are to be larger.  */
void GlyphPainter::PaintPicture(const GlyphLook& look, GlyphBitmap& into) {
    const FT_Face face = faces_->Open(fonts_, look.font);
    if (FT_Select_Size(face, 0) || FT_Load_Glyph(face, look.glyph, FT_LOAD_COLOR)) return;
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA) return;
    const float scale = look.size / face->size->metrics.y_ppem;
    const float shrink = std::min(scale, 1.0f);
    into.width = static_cast<int>(std::ceil(static_cast<float>(bitmap.width) * shrink));
    into.height = static_cast<int>(std::ceil(static_cast<float>(bitmap.rows) * shrink));
    into.colored = true;
    into.scale = scale / shrink;
    into.left = std::round(static_cast<float>(face->glyph->bitmap_left) * scale + look.shift);
    into.top = std::round(static_cast<float>(-face->glyph->bitmap_top) * scale);
    into.pixels.assign(static_cast<size_t>(into.width) * into.height * 4, 0);
    for (int y = 0; y < into.height; ++y)
        for (int x = 0; x < into.width; ++x)
            Average(bitmap, x / shrink, y / shrink, 1 / shrink,
                    &into.pixels[(static_cast<size_t>(y) * into.width + x) * 4]);
}

}
