/*
 * Turns surfaces, texts and icons into the shapes, letters and pictures that the brush draws, from
 * the back to the front. Colours are looked up by name, together with the colour of the
 * surroundings, which also decide on ink, border and depth. Icons branch by kind into glyphs,
 * emoji, captions, medals and pictures; the last come from the PictureStore or straight from its
 * source, and may not be there yet. Texts and captions share layout_, so whatever reads it has to
 * do so before the next text is set.
 */
#include "engine/drawing/interface/WidgetPainter.h"

#include "engine/interface/Texts.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "engine/interface/widgets/WidgetSurface.h"

namespace engine {

namespace {
constexpr float pressedLip = 1;
constexpr float underMouse = 0.04f;                       /* so much lighter */
constexpr float readableOutline = 1, readableDrop = 2.5f; /* of texts on a coloured surface */
constexpr float outlineOnBar = 1.25f;

constexpr float tailRadius = 6, tailInside = 0.23f; /* part of its side by which its middle lies in the bubble */
const Shadow tailShadow{4, 8, *Color::Parse("#1C2A3F40")};

constexpr float plateRadius = 0.3f, glyphOnPlate = 0.62f, emojiOnPlate = 0.7f; /* parts of the plate */
constexpr float lettersOnPlate = 0.42f;
constexpr float plateBorder = 2;
const Color plateEdge = *Color::Parse("#FFFFFF66");
constexpr float emojiInSquare = 0.8f;
constexpr float portraitRadius = 0.32f;
constexpr float standInOpacity = 0.6f;

constexpr float ticketTilt = 24; /* degrees by which the glyphs of medals lean already */
constexpr float numberDrop = 2;

const Border editedBorder{3, "sky"};
constexpr float caretWidth = 2, caretAbove = 0.85f, caretBelow = 0.2f; /* parts of the letters' size from their base */
constexpr float selectionOpacity = 0.35f;

Area Around(const Vector2& middle, float side) { return {middle - Vector2(side / 2), middle + Vector2(side / 2)}; }
// Heights grow upwards here, so down is subtracted.
Area Moved(const Area& box, float down) { return {box.least - Vector2(0, down), box.most - Vector2(0, down)}; }
std::string_view Mirrored(std::string_view icon) {
    if (icon == "control/next") return "control/previous";
    return icon == "control/previous" ? "control/next" : icon;
}
Color Lighter(const Color& color, float by) {
    // Adds the same to each part and stops at full: 0.5 becomes 0.54 under the mouse, 0.98 becomes
    // 1. The opacity stays.
    const auto lighter = [by](float part) { return std::min(part + by, 1.0f); };
    return {lighter(color.red), lighter(color.green), lighter(color.blue), color.alpha};
}
// On these colours texts do without the outline that they get on others.
bool IsPlain(std::string_view color) { return color == "quiet" || color == "off"; }
}

/*  A colour that does not exist is said by whoever read it; here it is seen.  */
Color WidgetPainter::Find(std::string_view name, std::string_view given) const {
    return look_.colors.Find(name, given).value_or(Color{1, 0, 1, 1});
}

// ------------------------------------------------------------------------------------------------------------ surfaces

bool WidgetPainter::IsColored(const WidgetSurface& surface) { return surface.GetFill().top.starts_with('C'); }

// Draw and DrawBorder both ask here, so they agree on the border. Being edited goes before
// everything, but only for a surface that is named; a quiet button with a lip gets a thin line in
// place of its border, unless it has a ring.
Border WidgetPainter::BorderOf(const WidgetSurface& surface, const Surroundings& around) const {
    if (around.isEdited && !surface.surface().IsEmpty()) return editedBorder;
    const Border& border = surface.GetBorder();
    const bool isQuietButton = around.color == "quiet" && surface.Style().lip > 0 && border.width > 0;
    return isQuietButton && surface.ring().IsEmpty() ? Border{2, "line"} : border;
}

void WidgetPainter::Draw(const WidgetSurface& surface, const Area& box, const Surroundings& around, bool hasBorder) {
    const SurfaceStyle& style = surface.Style();
    const Fill& fill = surface.GetFill();
    // Rays take the place of the whole surface: neither shadow, lip nor border is drawn with them.
    if (style.rays > 0)
        return brush_.DrawRays(box, style.rays, Find(fill.top, around.color), Find(fill.low, around.color));
    const Border border = BorderOf(surface, around);
    const float radius = surface.GetRadius().In(box.Size().x, box.Size().y);
    // The tail comes first, so that the box covers the part of it that lies inside. It takes the
    // low colour of the fill, or that of the border if there is a ring, to look of one piece with
    // the edge.
    if (style.tail > 0)
        DrawTail(style.tail, surface.tailAt(), box,
                 Find(surface.ring().IsEmpty() ? fill.low : border.color, around.color));
    if (!style.shadow.empty() && around.depth < 1) {
        const ShadowStyle& shadow = look_.Shadow(style.shadow);
        // Fades as the surface is pressed: a depth of 0.25 leaves three quarters of the shadow,
        // and at 1 there is none.
        brush_.DrawShadow(box, radius, {shadow.down, shadow.blur, shadow.color.Faded(1 - around.depth)});
    }
    if (style.lip > 0) {
        const Color lip = Find("C.lip", around.color);
        // The same box further down, of which only the lower rim shows once the surface is drawn
        // over it. The deeper the press, the nearer the rim comes to pressedLip.
        brush_.Draw(Shape{Moved(box, Mix(style.lip, pressedLip, around.depth)), radius, lip, lip});
    }
    const Color clear{0, 0, 0, 0};
    // Starts out clear, so that a surface without a fill can still show its border.
    Shape shape{box, radius, clear, clear};
    if (!fill.IsEmpty()) {
        const float lighter = around.isPointedAt && style.lip > 0 ? underMouse : 0; // a scrim is a button, too
        shape.top = Lighter(Find(fill.top, around.color), lighter);
        shape.low = Lighter(Find(fill.low, around.color), lighter);
    }
    if (hasBorder && border.width > 0) {
        shape.border = border.width;
        shape.edge = Find(border.color, around.color);
    }
    brush_.Draw(shape);
}

// Draws just the border, with the radius and colour that Draw would use, for when Draw was told to
// leave it out.
void WidgetPainter::DrawBorder(const WidgetSurface& surface, const Area& box, const Surroundings& around) {
    const Border border = BorderOf(surface, around);
    if (border.width <= 0) return;
    const Color clear{0, 0, 0, 0};
    const float radius = surface.GetRadius().In(box.Size().x, box.Size().y);
    brush_.Draw(Shape{box, radius, clear, clear, border.width, Find(border.color, around.color)});
}

/*  A square on its corner, most of which sticks out of the edge.  */
void WidgetPainter::DrawTail(float side, const Vector2& at, const Area& box, const Color& color) {
    // Keeps the tail's middle inside the box on every side: a side of 20 keeps it 4.6 from the
    // edges. Turned by 45 degrees, its corner reaches 14.1 from the middle, so about 9.5 stick out
    // before rounding.
    const Area within{box.least + tailInside * side, box.most - tailInside * side};
    const Vector2 middle = glm::clamp(box.least + at * box.Size(), within.least, within.most);
    const Area square = Around(middle, side);
    brush_.DrawShadow(square, tailRadius, tailShadow);
    brush_.Draw(Shape{.box = square, .radius = tailRadius, .top = color, .low = color, .turn = 45});
}

// --------------------------------------------------------------------------------------------------------------- texts

void WidgetPainter::Draw(const Text& text, const Area& box, const Surroundings& around) {
    const TextBlock block = text.Block(look_.fonts);
    // Of the texts in an edited field only the one with this name is typed into. It goes on even
    // when empty, since the caret has to show.
    const bool isTyped = around.isEdited && text.GetObject().Name() == "Text";
    if (block.text.empty() && !isTyped) return;
    const Vector2 room = box.Size();
    // Without a point of its own a text is centred, but starts at the left if its style has a
    // line. From right to left the sides are swapped, and a chosen point is swapped, too.
    Vector2 align = text.align().point.value_or(Vector2(block.style.line > 0 ? 0 : 0.5f, 0.5f));
    if (around.isRightToLeft) align.x = 1 - align.x;
    const TextFit fit = look_.texts.Fit(block, room.x, room.y);
    look_.texts.Set(block, fit, room.x, align.x, layout_);

    // Without a colour around it, or on a quiet one, a text has the usual ink; on one that is off,
    // a paler name of its own; on others the colour's "on".
    const bool isPlain = !around.isColored || IsPlain(around.color);
    const std::string_view usual = !around.isColored       ? "ink"
                                   : around.color == "off" ? "off.ink"
                                   : isPlain               ? "ink"
                                                           : "on";
    const bool hasOwnInk = !text.ink().empty();
    // The text's own ink goes before all others, even on a bar.
    Ink ink{.color = Find(hasOwnInk ? text.ink() : around.isOnBar ? "on" : usual, around.color)};
    // A bar's text gets an edge whatever its ink, as it may lie across both the filled and the
    // empty part. On a coloured surface only the usual ink gets one, in the shade of the lip.
    if (around.isOnBar) {
        ink.outline = ink.drop = outlineOnBar;
        ink.edge = Find("ink", "");
    } else if (!isPlain && !hasOwnInk) {
        ink.outline = readableOutline;
        ink.drop = readableDrop;
        ink.edge = Find("C.lip", around.color);
    }
    // The upper left corner of the layout. An upright align of 1 puts it at the top of the box and
    // 0 at the bottom; with 40 of room, a height of 20 and 0.5 it lies 10 below the top.
    const Vector2 corner(box.least.x, box.most.y - (room.y - layout_.height) * (1 - align.y));
    // Marks every line before the letters are drawn, so that they lie on top. A selection replaces
    // the caret.
    if (isTyped && around.isSelected)
        for (const TextLine& line : layout_.lines)
            DrawMark(corner + Vector2(line.x, -line.base), line.width, Find("sky", "").Faded(selectionOpacity));
    brush_.Draw(layout_, corner, ink);
    if (isTyped && !around.isSelected) DrawCaret(corner, align.x, ink.color);
}

/*  A bar that begins there on the line's base, as high as the letters.  */
void WidgetPainter::DrawMark(const Vector2& start, float width, const Color& color) {
    // Letters of size 20 get a bar from 4 below the base to 17 above it.
    const Area box{start - Vector2(0, layout_.size * caretBelow), start + Vector2(width, layout_.size * caretAbove)};
    brush_.Draw(Shape{box, 0, color, color});
}

/*  Draws the mark behind what has been typed.  */
void WidgetPainter::DrawCaret(const Vector2& corner, float align, const Color& color) {
    TextLine line; // an empty text has none and no height, either
    line.x = align * layout_.width;
    // Puts the base where the bar's middle meets the corner: at size 20 it lies 6.5 below, and the
    // bar reaches 10.5 up and down. The layout has no height then, so the corner is already where
    // the text would be aligned.
    line.base = layout_.size * (caretAbove - caretBelow) / 2;
    if (!layout_.lines.empty()) line = layout_.lines.back();
    // Text from right to left ends at the left of its line, so there the width is not added.
    DrawMark(corner + Vector2(line.x + (layout_.rightToLeft ? 0 : line.width), -line.base), caretWidth, color);
}

void WidgetPainter::DrawCaption(const std::string& text, const TextStyle& style, const Vector2& middle,
                                const Ink& ink) {
    const TextBlock block{.text = text, .style = style, .lines = 1};
    const TextSize size = look_.texts.Measure(block);
    const auto width = static_cast<float>(size.width);
    // Set in exactly the width it was measured with, so a caption keeps its size and is never
    // fitted to a box. It overwrites layout_.
    look_.texts.Set(block, {.size = style.size, .height = size.height}, width, 0.5f, layout_);
    brush_.Draw(layout_, middle + Vector2(-width, layout_.height) * 0.5f, ink);
}

// --------------------------------------------------------------------------------------------------------------- icons

void WidgetPainter::Draw(const Icon& widget, const Area& box, const Surroundings& around) {
    const Vector2 middle = box.Middle();
    const float side = std::min(box.Size().x, box.Size().y);
    // A cover takes the whole box, anything else the largest square in its middle.
    const Area picture = widget.cover() ? box : Around(middle, side);
    // A living thing goes before the icon's name and has no style, so DrawPicture gets an empty
    // one and must not rely on its kind.
    if (widget.icon().living.GetObject()) return DrawPicture(widget, {}, picture);
    const std::string& name = widget.icon().name;
    if (name.empty()) return;
    const IconStyle& icon = icons_.Find(around.isMirrored ? Mirrored(name) : std::string_view(name));
    using Kind = IconStyle::Kind;
    if (icon.kind == Kind::Nothing) return;
    if (icon.kind == Kind::Medal) return DrawMedal(icon.name, middle, side, widget.number().InLanguage());
    if (icon.kind == Kind::Model || icon.kind == Kind::Portrait || icon.kind == Kind::Scene)
        return DrawPicture(widget, icon, picture);

    // On a plate the sign shrinks to leave a margin: a glyph on a plate of 50 has a side of 31, an
    // emoji one of 35.
    const bool hasPlate = !icon.plate.empty() && !widget.plain();
    if (hasPlate)
        brush_.Draw(Shape{Around(middle, side), plateRadius * side, Find(icon.plate + ".top", ""),
                          Find(icon.plate + ".low", ""), plateBorder, plateEdge});
    if (icon.kind == Kind::Picture) return DrawEmoji(icon.glyph, middle, side * (hasPlate ? emojiOnPlate : 1));
    if (icon.kind == Kind::Glyph) {
        const std::string_view tint = icon.tint.empty() ? std::string_view("ink.soft") : icon.tint;
        // A plate brings its own ground, so what surrounds the icon no longer matters. The tint
        // counts only where there is neither plate nor coloured surface.
        const std::string_view usual = hasPlate                  ? "on"
                                       : !around.isColored       ? tint
                                       : around.color == "off"   ? "off.ink"
                                       : around.color == "quiet" ? "ink.soft"
                                                                 : "on";
        const Color color = Find(widget.ink().empty() ? usual : widget.ink(), around.color);
        return DrawGlyph(icon.glyph, middle, side * (hasPlate ? glyphOnPlate : 1), color);
    }
    // The kinds that remain are written out: Words by way of the texts in the current language,
    // others as the name itself. A side of 50 gives letters of 21.
    TextStyle style = look_.fonts.Style("tag");
    style.size = side * lettersOnPlate;
    DrawCaption(icon.kind == Kind::Words ? Texts::Get(icon.name) : icon.name, style, middle, {.color = Color()});
}

void WidgetPainter::DrawGlyph(GlyphId glyph, const Vector2& middle, float side, const Color& color) {
    const FontId font = look_.fonts.Icons();
    // Without a font of icons nothing is drawn, and the place stays empty.
    if (font == FontSet::noFont) return;
    brush_.Draw(IconGlyph{
        .font = font, .glyph = glyph, .middle = middle, .side = side, .size = side, .top = color, .low = color});
}

void WidgetPainter::DrawEmoji(GlyphId glyph, const Vector2& middle, float side) {
    const FontId font = look_.fonts.Pictures();
    brush_.Draw(IconGlyph{.font = font, .glyph = glyph, .middle = middle, .side = side, .size = side * emojiInSquare});
}

/*  A pale tile stands in for what there is not, and keeps a portrait's place while that is made. A thing has no edges
    that could be filled, and just appears.  */
void WidgetPainter::DrawPicture(const Icon& widget, const IconStyle& icon, const Area& box) {
    Object* const living = widget.icon().living.GetObject();
    // Pictures are made for the device's pixels, not for the units of the layout, so that they
    // stay sharp at any scale.
    const Vector2 pixels = box.Size() * brush_.PictureScale();
    const float side = std::min(box.Size().x, box.Size().y);
    const bool isPortrait = living ? !widget.cover() : icon.kind == IconStyle::Kind::Portrait;
    const float radius = isPortrait ? portraitRadius * side : 0;
    bool isMade = true;
    // These are asked for anew at each drawing and bypass the store. With a texture of 0 isMade
    // stays true, so the tile below stands in.
    if (living || icon.kind == IconStyle::Kind::Scene) {
        const int width = static_cast<int>(std::lround(pixels.x)), height = static_cast<int>(std::lround(pixels.y));
        PictureSource& source = pictures_.Source();
        const uint32_t texture = living ? source.DrawLiving(widget, *living, width, height)
                                        : source.DrawScene(widget, icon.name, width, height);
        if (texture) return brush_.DrawTexture(texture, box, radius);
    } else {
        // The longer side is asked for, since a square picture has to cover the whole box.
        const GlyphPicture* const picture = pictures_.Find(icon.kind, icon.name, std::max(pixels.x, pixels.y));
        if (picture && picture->width > 0) return DrawCropped(*picture, box, radius);
        // A picture without a width counts as made: the source has none, and waiting would not
        // help. Only null means that it is still on its way.
        isMade = picture;
    }
    // A cover never gets a tile, a portrait always does, and a model only once it is known that
    // there is no picture of it.
    if (widget.cover() || !(isMade || isPortrait)) return; // what lies under it shows meanwhile
    const Color top = Find("pic.top", "").Faded(standInOpacity), low = Find("pic.low", "").Faded(standInOpacity);
    brush_.Draw(Shape{box, radius, top, low});
}

/*  A square picture fills the box, and what sticks out of it is cut off.  */
void WidgetPainter::DrawCropped(const GlyphPicture& picture, const Area& box, float radius) {
    const Vector2 size = box.Size();
    if (size.x == size.y) return brush_.Draw(picture, box, radius);
    // ClipTo changes the brush's clip for all that follows, so the old one is put back. In a box
    // of 100 by 60 the picture is 100 high, and 20 are cut off above and below.
    const InterfaceBrush::Clip clip = brush_.clip;
    brush_.ClipTo(box, radius);
    brush_.Draw(picture, Around(box.Middle(), std::max(size.x, size.y)));
    brush_.clip = clip;
}

// -------------------------------------------------------------------------------------------------------------- medals

void WidgetPainter::DrawMedal(std::string_view name, const Vector2& middle, float size, const std::string& number) {
    // Later layers lie over earlier ones. A layer may name another medal, which comes back here
    // through DrawLayer, so no medal may contain itself, directly or through others.
    for (const MedalLayer& layer : icons_.Medal(name)) DrawLayer(layer, middle, size, number);
}

void WidgetPainter::DrawLayer(const MedalLayer& layer, const Vector2& middle, float size, const std::string& number) {
    if (!layer.medal.empty())
        return DrawMedal(layer.medal, middle + Vector2(layer.at.x, -layer.at.y) * size, layer.size * size, number);
    if (!layer.text.empty()) {
        TextStyle style = look_.fonts.Style("number");
        style.size = layer.size * size;
        const Color edge = Find(layer.edge.width > 0 ? layer.edge.color : "sky.lip", "");
        // The word "number" stands for the number handed down from the icon; any other text is
        // shown as it is.
        return DrawCaption(layer.text == "number" ? number : layer.text, style, middle,
                           {.color = Color(), .drop = numberDrop, .edge = edge});
    }
    const Color clear{0, 0, 0, 0};
    const Color top = layer.fill.IsEmpty() ? clear : Find(layer.fill.top, ""),
                low = layer.fill.IsEmpty() ? clear : Find(layer.fill.low, "");
    if (layer.glyph.empty()) {
        // A disc goes before a square, and half its side as the radius makes it round.
        const float side = (layer.disc > 0 ? layer.disc : layer.square) * size;
        const Color edge = layer.border.width > 0 ? Find(layer.border.color, "") : clear;
        return brush_.Draw(Shape{Around(middle, side), (layer.disc > 0 ? 0.5f : layer.radius) * side, top, low,
                                 layer.border.width * size, edge, layer.turn});
    }
    IconGlyph glyph{.font = look_.fonts.Icons(), .glyph = icons_.GlyphNamed(layer.glyph), .middle = middle};
    if (glyph.font == FontSet::noFont) return;
    glyph.side = glyph.size = layer.size * size;
    // Takes off the lean that the glyph has already: a turn of 45 adds only 21. 0 means that no
    // turn was asked for and leaves the glyph as it is in the font.
    glyph.turn = layer.turn != 0 ? layer.turn - ticketTilt : 0;
    // The edge is the same glyph drawn first, wider and in one colour; the one without an outline
    // then covers its inside.
    if (layer.edge.width > 0) {
        glyph.outline = layer.edge.width * size;
        glyph.top = glyph.low = Find(layer.edge.color, "");
        brush_.Draw(glyph);
        glyph.outline = 0;
    }
    glyph.top = top;
    glyph.low = low;
    brush_.Draw(glyph);
}

}
