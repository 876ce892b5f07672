/*
 * Turns a DrawList into one table of rows for the shaders and into batches that point at ranges of
 * it. Gather drops what neither shows nor shades and sorts the rest by a 64-bit key; WritePieces
 * walks the sorted pieces and starts a batch wherever the key changes. Rows of pieces lie at the
 * front of the table, and flats, ground, feet, lamps and lines are added behind them in that
 * order. The pieces point into the DrawList, so it must not change while Make runs.
 */
#include "engine/drawing/DrawPlan.h"

#include "engine/drawing/Daylight.h"
#include "engine/drawing/ShadowMap.h"
#include "engine/drawing/View.h"

#include <glm/gtc/matrix_transform.hpp>

#include <algorithm>

namespace engine {

namespace {
constexpr float coarseFrom = 35;        /* metres to what the camera looks at */
constexpr float simplyCoarseFrom = 16;  /* the same in a simple picture */
constexpr float reachOfMovement = 0.6f; /* metres by which limbs and moving parts leave the bounds at rest */
constexpr float aboveFloor = 0.009f;    /* height of what lies on it */
constexpr float halfToes = 0.03f;       /* metres from the ankles to the middle of the feet */
constexpr float feetDarkenBelow = 0.3f; /* metres above the floor */
const Vector3 shadeColor{0.16f, 0.10f, 0.12f};

/*  A piece's place in the order of drawing: its mesh, between marks of how it is drawn and where it is seen.  */
constexpr uint64_t ghostMark = uint64_t(1) << 63, outlineMark = uint64_t(1) << 62, personMark = uint64_t(1) << 61;
constexpr uint64_t tileMark = uint64_t(1) << 60;
constexpr uint64_t groundMark = uint64_t(1) << 59; /* it comes after all that lies on it */
constexpr float smallestGround = 40;               /* radius in metres */
// The two lowest bits of the key. Their order sorts a batch so that shadows are a range at its
// start and seen pieces a range at its end, overlapping in those that are both.
constexpr uint64_t onlyShadow = 0, seenWithShadow = 1, onlySeen = 2, reachMask = 3;

// GLM stores columns, so a row takes one number from each of the four.
Vector4 RowOf(const Matrix& place, int row) { return {place[0][row], place[1][row], place[2][row], place[3][row]}; }

bool IsPlainTile(const DrawnModel& thing) {
    const DrawnLook& look = thing.look;
    return thing.model->tile && thing.colors.empty() && thing.hidden == 0 && look.tint.a == 0 && look.outline.a == 0;
}

/*  A ball that holds something.  */
struct Ball {
    Vector3 middle;
    float radius;

    // Half the diagonal of the box plus the reach, times the largest scale: a box of 2 by 1 by 2
    // with a reach of 0.6 gives 1.5 + 0.6 = 2.1, or 4.2 at double size.
    Ball(const Box& bounds, const Matrix& place, float reach)
        : middle(place * Vector4(bounds.Middle(), 1)) {
        const auto scale = [&](int axis) { return glm::length(Vector3(place[axis])); };
        radius = (glm::length(bounds.Size()) / 2 + reach) * std::max({scale(0), scale(1), scale(2)});
    }
};

/*  The six planes around what a camera sees.  */
class Sight {
public:
    // A point is in the picture while each of x, y and z lies between -w and w, so w + x and w -
    // x, and likewise for y and z, are the distances to its planes.
    explicit Sight(const Matrix& toPicture) {
        const Vector4 depth = RowOf(toPicture, 3);
        for (int axis = 0; axis < 3; ++axis) {
            edges_[axis * 2] = depth + RowOf(toPicture, axis);
            edges_[axis * 2 + 1] = depth - RowOf(toPicture, axis);
        }
        // Normals of length 1 make the distances metres, which Reaches compares with a radius.
        for (Vector4& edge : edges_) edge /= glm::length(Vector3(edge));
    }
    bool Reaches(const Ball& ball) const {
        return std::ranges::all_of(
            edges_, [&](const Vector4& edge) { return glm::dot(edge, Vector4(ball.middle, 1)) > -ball.radius; });
    }

private:
    std::array<Vector4, 6> edges_;
};
}

// With 2 pieces that only shade, 5 that do both and 3 that are only seen, count is 10 and
// seenCount 8, so the range starts 2 * 6 = 12 rows after first.
DrawPlan::Rows DrawPlan::Batch::Seen() const { return {first + (count - seenCount) * rowsOfPiece, seenCount}; }

void DrawPlan::Make(const DrawList& list, const View& view, const Matrix& toPicture, const ShadowMap& shadows,
                    const Daylight& light, Options options) {
    Gather(list, view, toPicture, shadows, options);
    // Coarse meshes need perspective and a distant focus: at 20 metres a simple picture uses them,
    // a detailed one does not.
    WritePieces(view.height <= 0 && view.focus > (options.isSimple ? simplyCoarseFrom : coarseFrom));
    flats_ = table_.Size();
    // No flat is skipped, not even one on a layer that the view leaves out, because Flat finds its
    // row by counting from flats_.
    for (const DrawnFlat& flat : list.flats) WriteFlat(flat.place, flat.color, flat.indoors);
    const Matrix underView = glm::translate(Matrix(1), {view.place.x, 0, view.place.z});
    ground_ = WriteFlat(glm::scale(underView, Vector3(1000)), Vector4(view.groundShadow), false);

    // Pieces that only throw a shadow into the picture get no spots on the floor.
    const auto eachSeen = [&](auto&& write) {
        for (const Piece& piece : pieces_)
            if ((piece.order & reachMask) != onlyShadow) write(piece);
    };
    feet_ = Spots([&] { eachSeen([&](const Piece& piece) { WriteFeet(piece, light); }); });
    lamps_ = Spots([&] { eachSeen([&](const Piece& piece) { WriteLamps(piece, light); }); });
    // A line fills four rows like a spot, the third of them empty, so that Spots can count both
    // alike.
    lines_ = Spots([&] {
        for (const DrawnLine& line : list.lines)
            if (view.Shows(line.layer))
                for (const Vector4& row : {Vector4(line.from, line.width), Vector4(line.to, 0), Vector4(0), line.color})
                    table_.Add(row);
    });
}

/*  Keeps what the camera sees, and what throws a shadow that it may see.  */
void DrawPlan::Gather(const DrawList& list, const View& view, const Matrix& toPicture, const ShadowMap& shadows,
                      Options options) {
    const Sight sight(toPicture);
    const auto consider = [&](Piece piece, const Ball& ball, bool isShadowless) {
        const DrawnLook& look = piece.Look();
        const bool ghost = look.opacity < 1, seen = sight.Reaches(ball);
        const bool shades = options.withShadows && look.throwsShadow && !isShadowless && !ghost &&
                            shadows.Reaches(ball.middle, ball.radius);
        if ((!seen && !shades) || look.opacity <= 0 || !view.Shows(look.layer)) return;
        // Mesh 5, seen and shading, becomes 5 * 4 + 1 = 21. The marks above outweigh the mesh, so
        // ghosts come last whatever their mesh is.
        piece.order = piece.order << 2 | (!shades ? onlySeen : seen ? seenWithShadow : onlyShadow);
        if (ball.radius > smallestGround) piece.order |= groundMark;
        if (ghost) piece.order |= ghostMark;
        if (look.outline.a > 0) piece.order |= outlineMark;
        if (piece.person)
            piece.order |= personMark;
        else if (options.withTiles && !ghost && IsPlainTile(*piece.thing))
            piece.order |= tileMark;
        pieces_.push_back(piece);
    };
    // In a simple picture the shade around their feet or wheels has to do for those who move about.
    pieces_.clear();
    for (const DrawnModel& thing : list.things) {
        if (!thing.model) continue;
        const float reach = thing.parts.empty() ? 0 : reachOfMovement;
        consider({thing.model->fine.number, &thing, nullptr}, {thing.model->bounds, thing.place, reach},
                 thing.model->flat || (options.isSimple && thing.travels));
    }
    for (const DrawnHumanoid& person : list.people) {
        if (!person.mesh || person.joints.empty()) continue;
        consider({person.mesh->number, nullptr, &person}, {person.mesh->bounds, person.place, reachOfMovement},
                 options.isSimple);
    }
    // Brings equal meshes with equal marks together, without which WritePieces would start far
    // more batches.
    std::ranges::sort(pieces_, {}, &Piece::order);
}

void DrawPlan::WritePieces(bool coarse) {
    table_.Begin(pieces_.size() * rowsOfPiece);
    batches_.clear();
    // No key without its reach bits can equal this, so the first piece starts a batch and back()
    // has one to return.
    uint64_t last = ~uint64_t(0);
    for (size_t i = 0; i < pieces_.size(); ++i) {
        const Piece& piece = pieces_[i];
        const int row = static_cast<int>(i) * rowsOfPiece;
        // The reach is left out, so pieces that differ only in their shadow share a batch.
        if ((piece.order & ~reachMask) != last) StartBatch(piece, row, coarse);
        last = piece.order & ~reachMask;
        Batch& batch = batches_.back();
        const uint64_t reach = piece.order & reachMask;
        ++batch.count;
        if (reach != onlySeen) ++batch.shadowCount;
        if (reach != onlyShadow) ++batch.seenCount;
        WritePiece(piece, batch, row);
    }
}

void DrawPlan::StartBatch(const Piece& piece, int row, bool coarse) {
    const auto is = [&](uint64_t mark) { return (piece.order & mark) != 0; };
    Batch& batch = batches_.emplace_back();
    batch = {.ghost = is(ghostMark), .outlined = is(outlineMark), .tile = is(tileMark), .first = row};
    if (piece.person) {
        batch.people = piece.person->mesh;
        return;
    }
    const Model& model = *piece.thing->model;
    batch.flat = model.flat;
    // A tile keeps its fine mesh, and so does a model that has no coarse triangles.
    batch.things = coarse && !batch.tile && !model.coarse.triangles.empty() ? &model.coarse : &model.fine;
    batch.colors = table_.Add(model.colors);
}

void DrawPlan::WritePiece(const Piece& piece, const Batch& batch, int row) {
    const DrawnLook& look = piece.Look();
    // The sign tells whether it is indoors: an opacity of 0.5 becomes -0.5 there. Gather has
    // dropped opacities of 0 and below, so the sign is free for this.
    Vector4 own(0, 0, 0, look.indoors ? -look.opacity : look.opacity);
    if (const DrawnModel* const thing = piece.thing) {
        own.x = static_cast<float>(thing->colors.empty() ? batch.colors : table_.Add(thing->colors));
        own.y = static_cast<float>(thing->parts.empty() ? 0 : table_.Add(thing->parts));
        own.z = static_cast<float>(thing->hidden);
    } else {
        const std::span<const JointPose> joints = piece.person->joints;
        // Each JointPose is read as three rows, so its layout must stay three Vector4 long.
        own.x = static_cast<float>(table_.Add({reinterpret_cast<const Vector4*>(joints.data()), joints.size() * 3}));
    }
    const Matrix& place = piece.thing ? piece.thing->place : piece.person->place;
    for (int part = 0; part < 3; ++part) table_.Set(row + part, RowOf(place, part));
    table_.Set(row + 3, own);
    // A tile has no tint to lose, since IsPlainTile demands an alpha of 0.
    table_.Set(row + 4, batch.tile ? Vector4(1) : look.tint);
    table_.Set(row + 5, look.outline);
}

/*  The floor is darker around what stands on it.  */
void DrawPlan::WriteFeet(const Piece& piece, const Daylight& light) {
    const DrawnLook& look = piece.Look();
    if (!look.darkensFloor || look.opacity < 1) return;
    const float spread = light.contactSpread;
    if (piece.person) {
        const Vector3 *const soles = piece.person->soles, between = (soles[0] + soles[1]) * 0.5f;
        const Vector3 apart = glm::abs(soles[0] - soles[1]) * 0.5f;
        // Fades with the lower foot: 1 on the floor, 0.5 at 0.15 metres, 0 from 0.3 metres up.
        const float near = 1 - std::clamp(std::min(soles[0].y, soles[1].y) / feetDarkenBelow, 0.0f, 1.0f);
        return WriteSpot(piece.person->place, aboveFloor, {between.x, between.z + halfToes},
                         {apart.x, apart.z + halfToes, 0, spread * 1.6f}, {shadeColor, light.contact * near});
    }
    for (const ModelFoot& foot : piece.thing->model->feet) {
        const Vector2 half = (foot.most - foot.least) * 0.5f;
        // The solid part is smaller than the foot, as the fading edge is added around it. With a
        // spread of 0.14 a half side of 0.5 becomes 0.437; narrow feet stop at 0.
        const Vector2 sides = foot.round ? Vector2(0) : glm::max(half - spread * 0.45f, 0.0f);
        const float radius = foot.round ? std::max(half.x - spread * 0.3f, 0.0f) : 0;
        WriteSpot(piece.thing->place, aboveFloor, (foot.least + foot.most) * 0.5f,
                  {sides, radius, spread * 1.6f * foot.reach}, {shadeColor, light.contact * foot.strength});
    }
}

void DrawPlan::WriteLamps(const Piece& piece, const Daylight& light) {
    // Only things carry lights, and without power their spots would add nothing.
    if (light.lampPower <= 0 || !piece.thing) return;
    for (const ModelLight& lamp : piece.thing->model->lights)
        WriteSpot(piece.thing->place, aboveFloor + 0.004f + lamp.height, lamp.at, {0, 0, 0, lamp.radius},
                  {light.pools, 1});
}

/*  A spot around a middle in the piece's own space. Its size: half sides of a rectangle, a radius around them, and the
    width over which it fades.  */
void DrawPlan::WriteSpot(const Matrix& place, float height, const Vector2& middle, const Vector4& size,
                         const Vector4& color) {
    const Vector3 there(place * Vector4(middle.x, 0, middle.y, 1));
    table_.Add(Vector4(place[0].x, place[2].x, place[0].z, place[2].z));
    // The height is added in the world, so neither the scale nor a tilt of the piece changes it.
    table_.Add(Vector4(there.x, place[3].y + height, there.z, 0));
    table_.Add(size);
    table_.Add(color);
}

// Uses the same six rows as a piece, with no outline in the last, so that Flat can step by
// rowsOfPiece. The sign of the fourth row's alpha means indoors, as in WritePiece.
int DrawPlan::WriteFlat(const Matrix& place, const Vector4& color, bool indoors) {
    const int first = table_.Size();
    for (int part = 0; part < 3; ++part) table_.Add(RowOf(place, part));
    table_.Add(Vector4(0, 0, 0, indoors ? -color.a : color.a));
    table_.Add(color);
    table_.Add(Vector4(0));
    return first;
}

// Counts what write has added: 12 new rows are 3 spots. So write may add nothing but whole groups
// of four rows.
template <class Write> DrawPlan::Rows DrawPlan::Spots(Write&& write) {
    const int first = table_.Size();
    write();
    return {first, (table_.Size() - first) / rowsOfSpot};
}

}
