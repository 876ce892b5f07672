/*
 * Turns shapes, shadows, text, icons and pictures into quads measured in pixels and appends them
 * to the current list. Stand sets the stance through which units become pixels, so it has to come
 * before the clipping and drawing of an object. Drawing ends in Add, which copies the current clip
 * into the quad and drops what cannot be seen. At rest, which means upright and at the usual
 * scale, edges and glyphs are put on whole pixels; otherwise they stay where the matrix puts them,
 * and glyphs may be made larger.
 */
#include "engine/drawing/interface/InterfaceBrush.h"

#include "engine/interface/text/TextLayout.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
constexpr float noise = 0.002f;       /* of scales that went through matrices */
constexpr float mostStretched = 1.2f; /* by which a picture may be stretched before a larger one is made */
constexpr float sharperTurned = 2;    /* glyphs are drawn larger where they are turned */
constexpr float blurOfShadow = 0.5f;  /* its standard deviation as a part of the width that authors give */

constexpr float fullTurn = 360 * degree;
constexpr float shiftStep = 0.25f; /* of glyphs to the right, see GlyphAtlas */

/*  Half a pixel goes to the right and down.  */
Vector2 OnPixel(const Vector2& place) { return {std::floor(place.x + 0.5f), std::ceil(place.y - 0.5f)}; }

// Areas that do not meet give a least beyond most. Further cuts cannot mend that, so Add drops
// everything under such bounds.
Area Common(const Area& a, const Area& b) { return {glm::max(a.least, b.least), glm::min(a.most, b.most)}; }

/*  Whether all corners of a box lie inside the round ones of another.  */
bool HasRoomFor(const Area& round, float radius, const Area& box) {
    // inner reaches from the middle to the centres of the round corners. With a round box of 100
    // by 100 and radius 20 it is 30: a corner at (45, 45) from the middle is 21.2 from that centre
    // and lies outside, one at (44, 44) is 19.8 away and fits.
    const Vector2 half = round.Size() * 0.5f, inner = half - Vector2(radius);
    for (const Vector2& corner : {box.least, box.most, {box.least.x, box.most.y}, {box.most.x, box.least.y}}) {
        const Vector2 from = glm::abs(corner - round.Middle()) - inner;
        if (glm::length(glm::max(from, Vector2(0))) > radius + 0.5f) return false;
    }
    return true;
}

/*  The next larger step, so that something that grows does not need new letters in every frame.  */
float StepAbove(float scale) { return scale <= 1 ? 1 : std::exp2(std::ceil(std::log2(scale) * 2 - noise) / 2); }

// Turns clockwise where y goes up: at 90 degrees, right (1, 0) becomes (0, -1). The old right is
// kept because up needs it too.
void TurnAxes(Vector2& right, Vector2& up, float degrees) {
    const float angle = degrees * degree, sine = std::sin(angle), cosine = std::cos(angle);
    const Vector2 before = right;
    right = right * cosine - up * sine;
    up = before * sine + up * cosine;
}
}

void InterfaceBrush::Stand(const Matrix& toPixels, float usualScale) {
    const Vector2 right(toPixels[0]), up(toPixels[1]);
    const float most = usualScale * noise;
    // Tiny errors from matrices would otherwise keep a resting object off whole pixels, so within
    // the tolerance the axes are replaced by exact ones. The origin plays no part in this.
    const bool isAtRest = std::abs(right.x - usualScale) < most && std::abs(up.y - usualScale) < most &&
                          std::abs(right.y) < most && std::abs(up.x) < most;
    // The root of the area that a unit square covers, so a turn does not change it. The scale of
    // letters goes up in steps of the root of 2: at 1.3 times the usual scale they are made at
    // 1.41 times.
    const float scale = isAtRest ? usualScale : std::sqrt(std::abs(right.x * up.y - right.y * up.x));
    stance_ = {.origin = Vector2(toPixels[3]),
               .right = isAtRest ? Vector2(usualScale, 0) : right,
               .up = isAtRest ? Vector2(0, usualScale) : up,
               .usualScale = usualScale,
               .scale = scale,
               .letterScale = usualScale * StepAbove(scale / usualScale),
               .isAtRest = isAtRest};
}

// Rounds in pixels and goes back to units, so that later conversion lands on whole pixels. With
// origin 10.3 and scale 2, an edge at 1 lies at 12.3, goes to 12 and comes back as 0.85. A box
// whose edges round to the same pixel gets no size, and Add drops it.
Area InterfaceBrush::Snapped(const Area& box) const {
    if (!stance_.isAtRest) return box;
    const auto snap = [this](const Vector2& point) {
        return (OnPixel(ToPixels(point)) - stance_.origin) / stance_.scale;
    };
    return {snap(box.least), snap(box.most)};
}

void InterfaceBrush::ClipTo(const Area& around, float radius) {
    const Area box = Snapped(around);
    const float angle = stance_.isAtRest ? 0 : std::atan2(stance_.right.y, stance_.right.x);
    // Counts 65536 steps to a full turn; the mask wraps negative angles, so -90 degrees becomes
    // 49152.
    const auto turn = static_cast<uint16_t>(std::lround(angle / fullTurn * 65536) & 0xFFFF);
    const Vector2 way = turn == 0 ? Vector2(1, 0) : Vector2(std::cos(angle), std::sin(angle));
    const auto along = [&way](const Vector2& point) {
        return Vector2(glm::dot(point, way), glm::dot(point, Vector2(-way.y, way.x)));
    };
    Area bounds{Vector2(InterfaceQuad::endless), Vector2(-InterfaceQuad::endless)}, turned = bounds;
    for (const Vector2& corner : {box.least, box.most, {box.least.x, box.most.y}, {box.most.x, box.least.y}}) {
        const Vector2 pixel = ToPixels(corner);
        bounds = {glm::min(bounds.least, pixel), glm::max(bounds.most, pixel)};
        turned = {glm::min(turned.least, along(pixel)), glm::max(turned.most, along(pixel))};
    }
    clip.bounds = Common(clip.bounds, bounds);
    // Boxes can be cut with each other only along the same axes. At another turn the new box takes
    // the place of the old one, which then counts only through the upright bounds.
    clip.box = turn == clip.turn ? Common(clip.box, turned) : turned;
    clip.turn = turn;

    // The bounds would not do: those of a disc grow and shrink as it turns.
    const Vector2 half = box.Size() * (stance_.scale / 2), middle = ToPixels(box.Middle());
    const Area round{middle - half, middle + half};
    // There is room for one round clip. An inner one replaces the outer only if it fits inside;
    // otherwise the outer corners still matter and stay.
    if (radius <= 0 || (clip.radius > 0 && !HasRoomFor(clip.round, clip.radius, round))) return;
    clip.round = round;
    clip.radius = radius * stance_.scale;
}

void InterfaceBrush::FadeTo(const Area& box, const Vector4& widths) {
    const Vector2 first = ToPixels(box.least), second = ToPixels(box.most);
    clip.fadeBox = {glm::min(first, second), glm::max(first, second)};
    // Widths are kept in bytes: 28 units at a scale of 10 would be 280 pixels and end at 255. The
    // new fade replaces an earlier one.
    const glm::vec<4, uint8_t> pixels(glm::clamp(glm::round(widths * stance_.scale), 0.0f, 255.0f));
    clip.fadeWidths = {pixels.x, pixels.y, pixels.z, pixels.w};
}

/*  None for what nobody can see.  */
InterfaceQuad* InterfaceBrush::Add(InterfaceQuad& quad) {
    if (quad.half.x <= 0 || quad.half.y <= 0) return nullptr;
    quad.clip = {clip.box.least, clip.box.most};
    quad.clipTurn = clip.turn;
    quad.clipRound = {clip.round.least, clip.round.most};
    quad.clipRadius = clip.radius;
    quad.fadeBox = clip.fadeBox;
    quad.fadeWidths = clip.fadeWidths;
    const Area seen = quad.Bounds();
    const Vector2 from = glm::max(seen.least, clip.bounds.least), to = glm::min(seen.most, clip.bounds.most);
    // The result points into the list and holds only until the next quad is added, which may move
    // the list.
    return from.x < to.x && from.y < to.y ? &quads_->emplace_back(quad) : nullptr;
}

InterfaceQuad InterfaceBrush::QuadOf(const Area& box) const {
    return {.middle = ToPixels(box.Middle()), .half = box.Size() * 0.5f, .right = stance_.right, .up = stance_.up};
}

void InterfaceBrush::Draw(const Shape& shape) {
    InterfaceQuad quad = QuadOf(shape.turn == 0 ? Snapped(shape.box) : shape.box);
    TurnAxes(quad.right, quad.up, shape.turn);
    quad.radius = std::max(std::min({shape.radius, quad.half.x, quad.half.y}), 0.0f);
    // Borders are whole pixels and at least one: 0.4 units at a scale of 1.5 are 0.6 pixels,
    // become 1 and go back to units as 0.67.
    if (shape.border > 0) quad.border = std::max(std::round(shape.border * stance_.scale), 1.0f) / stance_.scale;
    quad.top = shape.top.Bytes();
    quad.low = shape.low.Bytes();
    quad.edge = shape.edge.Bytes();
    Add(quad);
}

void InterfaceBrush::DrawRays(const Area& box, int count, const Color& inner, const Color& outer) {
    InterfaceQuad quad = QuadOf(box);
    quad.border = static_cast<float>(count);
    quad.top = inner.Bytes();
    quad.low = outer.Bytes();
    quad.kind = InterfaceQuad::Kind::Rays;
    Add(quad);
}

void InterfaceBrush::DrawShadow(const Area& around, float radius, const Shadow& shadow) {
    const Area box = Snapped(around);
    InterfaceQuad quad = QuadOf({box.least - Vector2(0, shadow.down), box.most - Vector2(0, shadow.down)});
    quad.radius = std::min({radius, quad.half.x, quad.half.y});
    // For this kind the field carries how far the shadow was moved down, not a width.
    quad.border = shadow.down;
    quad.blur = std::max(shadow.blur * blurOfShadow, 0.1f);
    quad.top = quad.low = shadow.color.Bytes();
    quad.kind = InterfaceQuad::Kind::Shadow;
    Add(quad);
}

void InterfaceBrush::Draw(const TextLayout& text, const Vector2& corner, const Ink& ink) {
    // Later quads lie on top, so all edges come before the first letter; drawn letter by letter,
    // an outline would cover the neighbour before it.
    if (ink.outline > 0) DrawEdge(text, corner, ink.edge, ink.outline);
    if (ink.drop > 0) DrawEdge(text, corner - Vector2(0, ink.drop), ink.edge, 0);
    for (const PlacedGlyph& glyph : text.glyphs) {
        const Color& own = glyph.ink == 0 ? ink.color : text.inks[glyph.ink - 1u];
        DrawLetter(text, glyph, corner, SoftEdge(text, glyph), glyph.font == fonts_.Pictures() ? Color() : own);
    }
}

/*  Leaves out what the letters will cover.  */
void InterfaceBrush::DrawEdge(const TextLayout& text, const Vector2& corner, const Color& color, float outline) {
    // With a soft edge of 1, an outline of 1 is left out and one of 2 is drawn. An outline of 0 is
    // the drop, which lies lower and is needed regardless.
    for (const PlacedGlyph& glyph : text.glyphs)
        if (glyph.font != fonts_.Pictures() && (outline == 0 || outline > SoftEdge(text, glyph)))
            DrawLetter(text, glyph, corner, outline, color);
}

void InterfaceBrush::DrawLetter(const TextLayout& text, const PlacedGlyph& glyph, const Vector2& corner, float outline,
                                const Color& color) {
    InterfaceQuad quad;
    quad.top = quad.low = color.Bytes();
    DrawGlyph({glyph.font, glyph.glyph, text.size, outline}, corner + Vector2(glyph.x, -glyph.y), quad);
}

float InterfaceBrush::SoftEdge(const TextLayout& text, const PlacedGlyph& glyph) const {
    return text.isSoft ? fonts_.Softness(glyph.font) * text.size : 0;
}

void InterfaceBrush::Draw(const IconGlyph& icon) {
    // Moves the origin to the middle of the icon, turns the axes and draws it upright at (0, 0).
    // The origin has to be found before the axes turn. Leaving rest keeps the glyph from being put
    // on whole pixels.
    if (icon.turn != 0) {
        const Stance before = stance_;
        stance_.origin = ToPixels(icon.middle);
        TurnAxes(stance_.right, stance_.up, icon.turn);
        stance_.letterScale *= sharperTurned;
        stance_.isAtRest = false;
        IconGlyph upright = icon;
        upright.middle = Vector2(0);
        upright.turn = 0;
        Draw(upright);
        stance_ = before;
        return;
    }
    const Vector2 pen = fonts_[icon.font].PlaceInSquare(icon.glyph, icon.size, icon.side);
    const Vector2 place = icon.middle + Vector2(pen.x - icon.side / 2, icon.side / 2 - pen.y);
    InterfaceQuad quad;
    quad.top = icon.top.Bytes();
    quad.low = icon.low.Bytes();
    InterfaceQuad* const drawn = DrawGlyph({icon.font, icon.glyph, icon.size, icon.outline}, place, quad);
    if (!drawn || icon.top == icon.low) return;
    /*  The colours run over the whole square, of which the glyph covers a part.  */
    const float above = glm::dot(drawn->middle - ToPixels(icon.middle), drawn->up) / glm::dot(drawn->up, drawn->up);
    // Heights are in pixels of the glyph picture, from the middle of the square. With side 24 and
    // letterScale 2 the square is 48 high, so a centred glyph 24 high runs from a share of 0.25 to
    // 0.75. What sticks out takes the end colours.
    const auto colorAt = [&](float height) {
        const float share = 0.5f + height / (icon.side * stance_.letterScale);
        return Color::Mix(icon.low, icon.top, std::clamp(share, 0.0f, 1.0f)).Bytes();
    };
    drawn->top = colorAt(above + drawn->half.y);
    drawn->low = colorAt(above - drawn->half.y);
}

// At a usual scale of 2, a picture seen at 2.3 is still made at 2, while one seen at 2.6 is made
// at 2.83, the next step.
float InterfaceBrush::PictureScale() const {
    const float usualScale = stance_.usualScale;
    return stance_.scale <= usualScale * mostStretched ? usualScale : stance_.letterScale;
}

/*  Glyphs are pictures with pixels of their own, letterScale for a unit; at rest these are those of the screen. None
    where there is nothing to see.  */
InterfaceQuad* InterfaceBrush::DrawGlyph(const GlyphLook& look, const Vector2& pen, InterfaceQuad quad) {
    // These names follow the order of the fields in Stance; moving a field would silently swap
    // values here.
    const auto& [origin, right, up, usualScale, scale, letterScale, isAtRest] = stance_;
    Vector2 at = pen * letterScale;
    GlyphLook asked{look.font, look.glyph, look.size * letterScale, look.outline * letterScale};
    if (isAtRest) {
        // The pen goes on a whole pixel, and the rest to the right is left to the picture: 10.8
        // gives pixel 10 and shift 0.8. Just before the next pixel it rounds up, so 10.9 gives 11
        // with shift 0. Heights are only rounded.
        const Vector2 place = origin + at, whole(std::floor(place.x + shiftStep / 2), OnPixel(place).y);
        asked.shift = std::max(place.x - whole.x, 0.0f);
        at = whole - origin;
    }
    const GlyphPicture& picture = atlas_.Picture(asked);
    if (picture.width == 0) return nullptr;
    quad.half = Vector2(picture.width, picture.height) * (picture.scale * 0.5f);
    // Here half counts pixels of the picture instead of units, so the axes are divided to match.
    quad.right = right / letterScale;
    quad.up = up / letterScale;
    const Vector2 middle = at + Vector2(picture.left, -picture.top) + Vector2(quad.half.x, -quad.half.y);
    quad.middle = origin + quad.right * middle.x + quad.up * middle.y;
    SetPicture(quad, picture);
    return Add(quad);
}

void InterfaceBrush::SetPicture(InterfaceQuad& quad, const GlyphPicture& picture) const {
    // The page decides the kind, and HasOverlaps of the canvas painter makes its exception only
    // for Letter.
    const bool isColored = atlas_.IsColored(picture.page);
    quad.kind = isColored ? InterfaceQuad::Kind::Picture : InterfaceQuad::Kind::Letter;
    quad.layer = atlas_.LayerOf(picture.page);
    quad.part = {picture.x, picture.y, picture.width, picture.height};
}

void InterfaceBrush::Draw(const GlyphPicture& picture, const Area& box, float radius) {
    InterfaceQuad quad = QuadOf(Snapped(box));
    quad.radius = radius;
    quad.top = quad.low = Color().Bytes();
    SetPicture(quad, picture);
    Add(quad);
}

void InterfaceBrush::DrawTexture(uint32_t texture, const Area& box, float radius) {
    InterfaceQuad quad = QuadOf(Snapped(box));
    quad.radius = radius;
    quad.top = quad.low = Color().Bytes();
    quad.kind = InterfaceQuad::Kind::Texture;
    quad.SetTexture(texture);
    Add(quad);
}

}
