#include "engine/drawing/WorldPainter.h"

#include "engine/drawing/Daylight.h"
#include "engine/drawing/GraphicsCalls.h"
#include "engine/drawing/Palette.h"
#include "engine/drawing/WorldShaders.h"

#include <glm/gtc/matrix_transform.hpp>

#include <algorithm>
#include <array>
#include <cmath>
#include <string>

namespace engine {

namespace {
constexpr int rowsOfPiece = 6; /* the shaders know these two numbers */
constexpr int rowsOfSpot = 4;
constexpr int tilePixels = 256;
constexpr float coarseFrom = 35;            /* metres to what the camera looks at */
constexpr float reachOfMovement = 0.6f;     /* metres by which limbs and moving parts leave the bounds at rest */
constexpr float outlineThickness = 0.0025f; /* of the picture's height */
constexpr float halfToes = 0.03f;           /* metres from the ankles to the middle of the feet */
constexpr float feetDarkenBelow = 0.3f;     /* metres above the floor */
const Vector3 shadeColor{0.16f, 0.10f, 0.12f};

/*  What frameBlock declares, in the same order.  */
struct FrameValues {
    Matrix toScreen, toSun;
    Vector4 eye, sunWay, sun, sky, ground, room, lamps, mist, mistRange;
};

/*  A piece's place in the order of drawing: its mesh, between marks of how it is drawn and where it is seen.  */
constexpr uint64_t ghostMark = uint64_t(1) << 63, outlineMark = uint64_t(1) << 62, personMark = uint64_t(1) << 61;
constexpr uint64_t onlyShadow = 0, seenWithShadow = 1, onlySeen = 2, reachMask = 3;

ShaderProgram WorldProgram(std::string_view name, std::string_view definitions, std::string_view vertex,
                           std::string_view fragment) {
    return {name, std::string(definitions) + std::string(frameBlock), vertex, fragment};
}

bool Sees(const View& view, uint8_t layer) { return view.layers >> layer & 1; }

Vector4 RowOf(const Matrix& place, int row) { return {place[0][row], place[1][row], place[2][row], place[3][row]}; }
}

WorldPainter::WorldPainter()
    : things_(WorldProgram("things", "", worldVertex, worldFragment))
    , people_(WorldProgram("people", "#define PERSON\n", worldVertex, worldFragment))
    , plainThings_(WorldProgram("plain things", "#define PLAIN\n", worldVertex, worldFragment))
    , plainPeople_(WorldProgram("plain people", "#define PLAIN\n#define PERSON\n", worldVertex, worldFragment))
    , flats_(WorldProgram("flat pictures", "#define FLAT\n", worldVertex, worldFragment))
    , ground_(WorldProgram("shadow on the ground", "#define GROUND\n", worldVertex, worldFragment))
    , shades_(WorldProgram("shade around feet", "", floorVertex, floorFragment))
    , lamps_(WorldProgram("light of lamps", "#define LAMPS\n", floorVertex, floorFragment))
    , lines_(WorldProgram("lines", "#define LINES\n", floorVertex, floorFragment))
    , sky_(WorldProgram("sky", "", screenVertex, skyFragment))
    , outlines_(WorldProgram("outlines", "", screenVertex, outlineFragment)) {
    for (const ShaderProgram* const program : {&things_, &people_, &plainThings_, &plainPeople_, &flats_, &ground_,
                                               &shades_, &lamps_, &lines_, &sky_, &outlines_}) {
        program->TieBlock("Frame", 0);
        program->Use();
        gl.Uniform1i((*program)["rows"], 0);
        gl.Uniform1i((*program)["shadows"], 1);
        gl.Uniform1i((*program)["picture"], 2);
        gl.Uniform1i((*program)["mask"], 2);
    }
    gl.GenBuffers(1, &frame_);
}

WorldPainter::~WorldPainter() { gl.DeleteBuffers(1, &frame_); }

void WorldPainter::Draw(const DrawList& list, const View& view, const Daylight& light, const DrawTarget& target) {
    if (target.width <= 0 || target.height <= 0) return;
    if (!drawsTile_) DrawTilePictures(list);
    cost_ = {};
    const float shape = static_cast<float>(target.width) / static_cast<float>(target.height);
    const Matrix toPicture = view.ToPicture(shape);
    shadows_.Fit(view, shape, light);
    Gather(list, view, toPicture);
    WritePieces(view.height <= 0 && view.focus > coarseFrom);
    const int flats = rows_.Size();
    for (const DrawnFlat& flat : list.flats) WriteFlat(flat.place, flat.color, flat.indoors);
    const Matrix underCamera = glm::scale(glm::translate(Matrix(1), {view.place.x, 0, view.place.z}), Vector3(1000));
    const int ground = WriteFlat(underCamera, Vector4(view.groundShadow), false);
    const Rows feet = WriteFeet(light), lamps = WriteLamps(light), lines = WriteLines(list, view);

    gl.ActiveTexture(GL_TEXTURE0);
    rows_.Send();
    SendFrame(view, light, toPicture);
    gl.DepthMask(true);
    gl.Enable(GL_DEPTH_TEST);
    shadows_.Begin();
    DrawBatches(plainThings_, plainPeople_, &shadows_.ToMap(), [](const Batch& batch) {
        return Rows{batch.first, batch.shadowCount};
    });

    gl.BindFramebuffer(GL_FRAMEBUFFER, target.frame);
    gl.Viewport(0, 0, target.width, target.height);
    gl.ActiveTexture(GL_TEXTURE1);
    gl.BindTexture(GL_TEXTURE_2D, shadows_.Texture());
    gl.ActiveTexture(GL_TEXTURE2);
    gl.BlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); // all shaders give colours multiplied by their opacity
    ClearPicture(view, light);
    if (view.backdrop == View::Backdrop::Sky) DrawSky(view, light, shape);
    if (view.groundShadow > 0) DrawGroundShadow(view, target, ground);
    DrawTiles();
    DrawLit(false);

    /*  What lies on the floor wins against the floor and hides nothing.  */
    gl.Enable(GL_BLEND);
    gl.DepthMask(false);
    gl.Enable(GL_POLYGON_OFFSET_FILL);
    gl.PolygonOffset(-1, -4);
    DrawFlats(list, view, flats);
    DrawSpots(shades_, feet);
    gl.BlendFunc(GL_DST_COLOR, GL_ONE);
    DrawSpots(lamps_, lamps);
    gl.BlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    DrawSpots(lines_, lines);
    gl.DepthMask(true);

    DrawGhosts(toPicture);
    gl.Disable(GL_POLYGON_OFFSET_FILL);
    gl.Disable(GL_DEPTH_TEST);
    DrawOutlines(toPicture, target);
    gl.Disable(GL_BLEND);
    gl.BindVertexArray(0);
    gl.UseProgram(0);
    gl.ActiveTexture(GL_TEXTURE0);
    meshes_.Tidy();
}

/*  Each tile from above and in its own colours, once.  */
void WorldPainter::DrawTilePictures(const DrawList& list) {
    const Model* last = nullptr;
    for (const DrawnThing& thing : list.things) {
        if (!thing.model || !thing.model->tile || thing.model == last) continue;
        last = thing.model;
        if (tiles_.contains(last)) continue;
        View fromAbove = View::Towards({0, 0, 0}, 0, 90, 10, 0);
        fromAbove.height = 1;
        Daylight even;
        even.sun = Vector3(0);
        even.sky = even.ground = Vector3(1);
        DrawList alone;
        alone.things.push_back({.model = last, .look = {.darkensFloor = false}});
        auto picture = std::make_unique<DrawnPicture>(tilePixels, tilePixels);
        drawsTile_ = true;
        Draw(alone, fromAbove, even, picture->Target());
        drawsTile_ = false;
        picture->Finish(true);
        tiles_[last] = std::move(picture);
    }
}

void WorldPainter::Gather(const DrawList& list, const View& view, const Matrix& toPicture) {
    const Vector4 right = RowOf(toPicture, 0), up = RowOf(toPicture, 1), away = RowOf(toPicture, 2),
                  depth = RowOf(toPicture, 3);
    edges_ = {depth + right, depth - right, depth + up, depth - up, depth + away, depth - away};
    for (Vector4& edge : edges_) edge /= glm::length(Vector3(edge));

    pieces_.clear();
    for (const DrawnThing& thing : list.things) {
        if (!thing.model || !Sees(view, thing.look.layer)) continue;
        const bool casts = thing.look.throwsShadow && !thing.model->flat;
        const float reach = thing.parts.empty() ? 0 : reachOfMovement;
        Consider({thing.model->fine.number, &thing, nullptr}, thing.model->bounds, thing.place, reach, casts);
    }
    for (const DrawnPerson& person : list.people)
        if (person.mesh && Sees(view, person.look.layer))
            Consider({person.mesh->number, nullptr, &person}, person.mesh->bounds, person.place, reachOfMovement,
                     person.look.throwsShadow);
    std::ranges::sort(pieces_, {}, &Piece::order);
}

/*  Keeps a piece that the camera sees, or whose shadow it may see.  */
void WorldPainter::Consider(Piece piece, const Box& bounds, const Matrix& place, float reach, bool casts) {
    const DrawnLook& look = piece.Look();
    if (look.opacity <= 0) return;
    const Vector3 middle(place * Vector4(bounds.Middle(), 1));
    const auto lengthOf = [&](int axis) { return glm::length(Vector3(place[axis])); };
    const float scale = std::max({lengthOf(0), lengthOf(1), lengthOf(2)});
    const float radius = (glm::length(bounds.Size()) / 2 + reach) * scale;

    const bool ghost = look.opacity < 1;
    const bool seen =
        std::ranges::all_of(edges_, [&](const Vector4& edge) { return glm::dot(edge, Vector4(middle, 1)) > -radius; });
    const bool shades = casts && !ghost && shadows_.Reaches(middle, radius);
    if (!seen && !shades) return;
    piece.order = piece.order << 2 | (!shades ? onlySeen : seen ? seenWithShadow : onlyShadow);
    if (piece.person) piece.order |= personMark;
    if (ghost) piece.order |= ghostMark;
    if (look.outline.a > 0) piece.order |= outlineMark;
    pieces_.push_back(piece);
}

/*  Puts what the shaders need of each piece into the table, and pieces of one mesh into one batch.  */
void WorldPainter::WritePieces(bool coarse) {
    rows_.Begin(pieces_.size() * rowsOfPiece);
    batches_.clear();
    cost_.pieces = static_cast<int>(pieces_.size());
    uint64_t last = ~uint64_t(0);
    int modelColors = 0; /* shared by all pieces that have none of their own */
    for (size_t i = 0; i < pieces_.size(); ++i) {
        const Piece& piece = pieces_[i];
        const DrawnThing* const thing = piece.thing;
        const int first = static_cast<int>(i) * rowsOfPiece;
        if ((piece.order & ~reachMask) != last) {
            last = piece.order & ~reachMask;
            const auto& mesh = !thing ? meshes_.Find(*piece.person->mesh)
                                      : meshes_.Find(coarse ? thing->model->coarse : thing->model->fine);
            const bool plain = thing && thing->model->tile && !drawsTile_ && !(last & (ghostMark | outlineMark));
            batches_.push_back({&mesh, plain ? tiles_[thing->model].get() : nullptr, !thing, (last & ghostMark) != 0,
                                (last & outlineMark) != 0, first});
            if (thing) modelColors = rows_.Add(thing->model->colors);
        }
        Batch& batch = batches_.back();
        ++batch.count;
        const uint64_t reach = piece.order & reachMask;
        if (reach != onlySeen) ++batch.shadowCount;
        if (reach != onlyShadow) ++batch.seenCount;

        const Matrix& place = thing ? thing->place : piece.person->place;
        const DrawnLook& look = piece.Look();
        Vector4 own(0, 0, 0, look.indoors ? -look.opacity : look.opacity);
        if (thing) {
            own.x = static_cast<float>(thing->colors.empty() ? modelColors : rows_.Add(thing->colors));
            own.y = static_cast<float>(thing->parts.empty() ? 0 : rows_.Add(thing->parts));
            own.z = static_cast<float>(thing->hidden);
        } else {
            const std::span<const JointPose> joints = piece.person->joints;
            own.x = static_cast<float>(rows_.Add({reinterpret_cast<const Vector4*>(joints.data()), joints.size() * 3}));
        }
        for (int row = 0; row < 3; ++row) rows_.Set(first + row, RowOf(place, row));
        rows_.Set(first + 3, own);
        rows_.Set(first + 4, batch.tile ? Vector4(1) : look.tint);
        rows_.Set(first + 5, look.outline);
    }
}

/*  A spot on the floor around a middle in the piece's own space. Sides and radii are in metres there.  */
void WorldPainter::WriteSpot(const Matrix& place, float height, const Vector2& middle, const Vector4& size,
                             const Vector4& color) {
    const Vector3 there(place * Vector4(middle.x, 0, middle.y, 1));
    rows_.Add(Vector4(place[0].x, place[2].x, place[0].z, place[2].z));
    rows_.Add(Vector4(there.x, place[3].y + height, there.z, 0));
    rows_.Add(size);
    rows_.Add(color);
}

WorldPainter::Rows WorldPainter::WriteFeet(const Daylight& light) {
    const int first = rows_.Size();
    const float spread = light.contactSpread;
    for (const Piece& piece : pieces_) {
        const DrawnLook& look = piece.Look();
        if ((piece.order & reachMask) == onlyShadow || !look.darkensFloor || look.opacity < 1) continue;
        if (!piece.thing) {
            const Vector3 *const soles = piece.person->soles, between = (soles[0] + soles[1]) * 0.5f;
            const Vector3 apart = glm::abs(soles[0] - soles[1]) * 0.5f;
            const float near = 1 - std::clamp(std::min(soles[0].y, soles[1].y) / feetDarkenBelow, 0.0f, 1.0f);
            if (near > 0)
                WriteSpot(piece.person->place, 0.006f, {between.x, between.z + halfToes},
                          {apart.x, apart.z + halfToes, 0, spread * 1.6f}, {shadeColor, light.contact * near});
            continue;
        }
        for (const ModelFoot& foot : piece.thing->model->feet) {
            const Vector2 half = (foot.most - foot.least) * 0.5f;
            const Vector2 sides = foot.round ? Vector2(0) : glm::max(half - spread * 0.45f, 0.0f);
            const float radius = foot.round ? std::max(half.x - spread * 0.3f, 0.0f) : 0;
            WriteSpot(piece.thing->place, 0.006f, (foot.least + foot.most) * 0.5f, {sides, radius, spread * 1.6f},
                      {shadeColor, light.contact * foot.strength});
        }
    }
    return {first, (rows_.Size() - first) / rowsOfSpot};
}

WorldPainter::Rows WorldPainter::WriteLamps(const Daylight& light) {
    const int first = rows_.Size();
    if (light.lampPower <= 0) return {first, 0};
    for (const Piece& piece : pieces_) {
        if (!piece.thing || (piece.order & reachMask) == onlyShadow) continue;
        for (const ModelLight& lamp : piece.thing->model->lights)
            WriteSpot(piece.thing->place, lamp.height + 0.01f, lamp.at, {0, 0, 0, lamp.radius}, {light.pools, 1});
    }
    return {first, (rows_.Size() - first) / rowsOfSpot};
}

WorldPainter::Rows WorldPainter::WriteLines(const DrawList& list, const View& view) {
    const int first = rows_.Size();
    for (const DrawnLine& line : list.lines) {
        if (!Sees(view, line.layer)) continue;
        rows_.Add(Vector4(line.from, line.width));
        rows_.Add(Vector4(line.to, 0));
        rows_.Add(Vector4(0));
        rows_.Add(line.color);
    }
    return {first, (rows_.Size() - first) / rowsOfSpot};
}

int WorldPainter::WriteFlat(const Matrix& place, const Vector4& color, bool indoors) {
    const int first = rows_.Size();
    for (int row = 0; row < 3; ++row) rows_.Add(RowOf(place, row));
    rows_.Add(Vector4(0, 0, 0, indoors ? -color.a : color.a));
    rows_.Add(color);
    rows_.Add(Vector4(0));
    return first;
}

void WorldPainter::SendFrame(const View& view, const Daylight& light, const Matrix& toPicture) {
    const float from = light.mistFrom + view.focus, to = light.mistTo + view.focus;
    const FrameValues values{.toScreen = toPicture,
                             .toSun = shadows_.ToLookUp(),
                             .eye = {view.place, 0.012f},
                             .sunWay = {light.toSun, light.softness},
                             .sun = {light.sun, shadows_.Share(light.softness)},
                             .sky = {light.sky, 0},
                             .ground = {light.ground, 0},
                             .room = {light.room, light.outside},
                             .lamps = {light.lamps, light.lampPower},
                             .mist = {light.mist, 0},
                             .mistRange = {from, 1 / std::max(to - from, 1.0f), 0, 0}};
    gl.BindBufferBase(GL_UNIFORM_BUFFER, 0, frame_);
    gl.BufferData(GL_UNIFORM_BUFFER, sizeof values, &values, GL_DYNAMIC_DRAW);
}

void WorldPainter::ClearPicture(const View& view, const Daylight& light) {
    if (view.backdrop == View::Backdrop::Nothing) return gl.Clear(GL_DEPTH_BUFFER_BIT);
    const Color color = view.backdrop == View::Backdrop::Sky ? Palette::Written(light.mist) : view.color;
    gl.ClearColor(color.red * color.alpha, color.green * color.alpha, color.blue * color.alpha, color.alpha);
    gl.Clear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void WorldPainter::DrawSky(const View& view, const Daylight& light, float shape) {
    const float half = std::tan(view.fieldOfView * degree / 2);
    const Vector3 ahead = view.turn * Vector3(0, 0, 1), up = view.turn * Vector3(0, half, 0);
    const Vector3 right = view.turn * Vector3(half * shape, 0, 0);
    const bool belowHorizon = ahead.y + up.y + std::abs(right.y) < -0.02f;
    if (belowHorizon || view.height > 0) return;
    sky_.Use();
    const std::pair<const char*, Vector3> values[] = {
        {"ahead", ahead}, {"right", right}, {"up", up}, {"low", light.skyLow}, {"top", light.skyTop}};
    for (const auto& [name, value] : values) gl.Uniform3f(sky_[name], value.x, value.y, value.z);
    gl.DrawArrays(GL_TRIANGLES, 0, 3);
    ++cost_.draws;
}

void WorldPainter::DrawGroundShadow(const View& view, const DrawTarget& target, int row) {
    const bool fades = view.color.alpha < 1; // towards the edges of a picture that lies on others
    const Vector2 rim = fades ? 2.0f / Vector2(target.width, target.height) : Vector2(0);
    gl.Disable(GL_DEPTH_TEST);
    gl.Enable(GL_BLEND);
    gl.BindVertexArray(0);
    ground_.Use();
    gl.Uniform1i(ground_["first"], row);
    gl.Uniform2f(ground_["rim"], rim.x, rim.y);
    gl.DrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, 1);
    gl.Disable(GL_BLEND);
    gl.Enable(GL_DEPTH_TEST);
    ++cost_.draws;
}

void WorldPainter::DrawLit(bool ghosts) {
    gl.Enable(GL_CULL_FACE);
    gl.CullFace(GL_FRONT); // the world is left-handed, the device is not
    DrawBatches(things_, people_, nullptr, [&](const Batch& batch) {
        return Rows{batch.first + (batch.count - batch.seenCount) * rowsOfPiece,
                    batch.ghost == ghosts ? batch.seenCount : 0};
    });
    gl.Disable(GL_CULL_FACE);
}

/*  Calls the device for the rows of each batch that are chosen.  */
template <class Choose>
void WorldPainter::DrawBatches(const ShaderProgram& things, const ShaderProgram& people, const Matrix* toClip,
                               Choose&& choose) {
    const ShaderProgram* used = nullptr;
    int firstRow = -1;
    for (const Batch& batch : batches_) {
        const Rows rows = choose(batch);
        if (rows.count == 0 || batch.tile || batch.mesh->corners == 0) continue;
        const ShaderProgram& program = batch.person ? people : things;
        if (used != &program) {
            used = &program;
            program.Use();
            firstRow = program["first"];
            if (toClip) gl.UniformMatrix4fv(program["toClip"], 1, false, &(*toClip)[0][0]);
        }
        gl.Uniform1i(firstRow, rows.first);
        gl.BindVertexArray(batch.mesh->array);
        gl.DrawElementsInstanced(GL_TRIANGLES, batch.mesh->corners, GL_UNSIGNED_SHORT, nullptr, rows.count);
        ++cost_.draws;
        cost_.triangles += batch.mesh->corners / 3 * rows.count;
    }
}

void WorldPainter::DrawTiles() {
    const ShaderProgram* used = nullptr;
    for (const Batch& batch : batches_) {
        if (!batch.tile || batch.seenCount == 0) continue;
        if (!used) {
            used = &flats_;
            flats_.Use();
            gl.BindVertexArray(0);
        }
        gl.BindTexture(GL_TEXTURE_2D, batch.tile->Texture());
        gl.Uniform1i(flats_["first"], batch.first);
        gl.DrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, batch.seenCount);
        ++cost_.draws;
    }
}

void WorldPainter::DrawFlats(const DrawList& list, const View& view, int row) {
    if (list.flats.empty()) return;
    gl.BindVertexArray(0);
    flats_.Use();
    for (const DrawnFlat& flat : list.flats) {
        if (Sees(view, flat.layer)) {
            gl.BindTexture(GL_TEXTURE_2D, flat.texture);
            gl.Uniform1i(flats_["first"], row);
            gl.DrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, 1);
            ++cost_.draws;
        }
        row += rowsOfPiece;
    }
}

void WorldPainter::DrawSpots(const ShaderProgram& program, Rows spots) {
    if (spots.count == 0) return;
    gl.BindVertexArray(0);
    program.Use();
    gl.Uniform1i(program["first"], spots.first);
    gl.DrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, spots.count);
    ++cost_.draws;
}

/*  First the depths of all ghosts, then only their foremost surfaces: nobody wants to see a ghost's inside.  */
void WorldPainter::DrawGhosts(const Matrix& toPicture) {
    if (std::ranges::none_of(batches_, &Batch::ghost)) return;
    gl.PolygonOffset(1, 2);
    gl.ColorMask(false, false, false, false);
    DrawBatches(plainThings_, plainPeople_, &toPicture, [](const Batch& batch) {
        return Rows{batch.first, batch.ghost ? batch.count : 0};
    });
    gl.ColorMask(true, true, true, true);
    gl.PolygonOffset(0, 0);
    DrawLit(true);
}

void WorldPainter::DrawOutlines(const Matrix& toPicture, const DrawTarget& target) {
    if (std::ranges::none_of(batches_, &Batch::outlined)) return;
    if (!mask_ || mask_->Target().width != target.width || mask_->Target().height != target.height)
        mask_ = std::make_unique<DrawnPicture>(target.width, target.height);
    gl.BindFramebuffer(GL_FRAMEBUFFER, mask_->Target().frame);
    gl.Disable(GL_BLEND);
    gl.ClearColor(0, 0, 0, 0);
    gl.Clear(GL_COLOR_BUFFER_BIT);
    DrawBatches(plainThings_, plainPeople_, &toPicture, [](const Batch& batch) {
        return Rows{batch.first, batch.outlined ? batch.count : 0};
    });
    mask_->Finish();

    gl.BindFramebuffer(GL_FRAMEBUFFER, target.frame);
    gl.BindTexture(GL_TEXTURE_2D, mask_->Texture());
    gl.Enable(GL_BLEND);
    gl.BindVertexArray(0);
    outlines_.Use();
    const float thickness = outlineThickness * static_cast<float>(target.height);
    gl.Uniform2f(outlines_["reach"], thickness / static_cast<float>(target.width), outlineThickness);
    gl.DrawArrays(GL_TRIANGLES, 0, 3);
    ++cost_.draws;
}

}
