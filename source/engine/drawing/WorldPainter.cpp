/*
 * Turns a list of pieces, a view and a light into one picture with shadows. Draw first makes the
 * floor pictures that are still lacking, then gathers the list into plan_, sends its rows and the
 * frame's values to the device, and fills the shadow map when that is due. Then it lays the passes
 * over each other: solid pieces, what lies on the floor, ghosts, outlines. The passes read plan_
 * and kind_, which Draw sets before them, and lean on device state that it leaves set between
 * them: texture unit 2, blending, depth writes, depth offsets. So their order is part of how they
 * work.
 */
#include "engine/drawing/WorldPainter.h"

#include "engine/drawing/Daylight.h"
#include "engine/drawing/GraphicsCalls.h"
#include "engine/drawing/Palette.h"
#include "engine/drawing/ShaderProgram.h"
#include "engine/drawing/WorldShaders.h"

#include <algorithm>
#include <cmath>
#include <string>

namespace engine {

namespace {
constexpr int tilePixels = 256;
// A simple map serves the picture it was drawn for and up to three more.
constexpr unsigned picturesOfASimpleMap = 4; /* what throws shadows there hardly moves */
// Goes to worldVertex as kerb: with 0.2, a corner at a height of 0.15 sinks to -0.05, while one at
// 0.25 stays where it is.
constexpr float tallestKerb = 0.2f;          /* metres */
constexpr float outlineThickness = 0.0025f;  /* of the picture's height */

/*  What frameBlock declares, in the same order.  */
struct FrameValues {
    // Matrices and four-part vectors only, so std140 puts no gaps between them and the bytes can
    // be copied as they are. A lone float or a Vector3 here would shift all that follows it.
    Matrix toScreen, toSun;
    Vector4 eye, sunWay, sun, sky, ground, room, lamps, mist, mistOnScreen, mistRange;
};

// The definitions must come before frameBlock, as that block itself asks for SIMPLE and FLAT.
ShaderProgram WorldProgram(std::string_view name, std::string_view definitions, std::string_view vertex,
                           std::string_view fragment) {
    return {name, std::string(definitions) + std::string(frameBlock), vertex, fragment};
}

// Texture units are fixed once for each program: 0 holds the rows, 1 the shadow map, 2 a picture
// or the mask. No shader here declares both picture and mask, so these two can share a unit.
// Uniform1i works on the program in use, hence Use before it.
void TieInputs(std::initializer_list<const ShaderProgram*> programs) {
    for (const ShaderProgram* const program : programs) {
        program->TieBlock("Frame", 0);
        program->Use();
        gl.Uniform1i((*program)["rows"], 0);
        gl.Uniform1i((*program)["shadows"], 1);
        gl.Uniform1i((*program)["picture"], 2);
        gl.Uniform1i((*program)["mask"], 2);
    }
}
}

// What differs between full and simple pictures. Each has its own shadow map too, so that a simple
// picture drawn in between does not spoil the map of the screen, nor the other way round.
struct WorldPainter::Kind {
    ShaderProgram things, people, flats;
    ShadowMap shadows;
    // Pictures drawn since the map was last filled; at picturesOfASimpleMap it is due again.
    unsigned picturesOfMap = 0;
    // How many things threw shadows when this kind was last drawn; stays 0 for full pictures,
    // which fill their map each time.
    ptrdiff_t thingsOfMap = 0;

    // The given text is empty or a whole line of definitions with its line break, as further
    // definitions are put right behind it.
    explicit Kind(const std::string& kind)
        : things(WorldProgram("things", kind, worldVertex, worldFragment))
        , people(WorldProgram("people", kind + "#define PERSON\n", worldVertex, worldFragment))
        , flats(WorldProgram("flat pictures", kind + "#define FLAT\n", worldVertex, worldFragment)) {
        TieInputs({&things, &people, &flats});
    }
};

struct WorldPainter::Programs {
    // The plain programs get their matrix from DrawBatches as toClip, so the same two serve the
    // shadow map, the depths of ghosts and the mask of outlines.
    ShaderProgram plainThings{WorldProgram("plain things", "#define PLAIN\n", worldVertex, worldFragment)};
    ShaderProgram plainPeople{
        WorldProgram("plain people", "#define PLAIN\n#define PERSON\n", worldVertex, worldFragment)};
    // Built without SIMPLE, so the shadow on the ground is looked up sixteen times for each pixel
    // in simple pictures too.
    ShaderProgram ground{WorldProgram("shadow on the ground", "#define GROUND\n", worldVertex, worldFragment)};
    ShaderProgram shades{WorldProgram("shade around feet", "", floorVertex, floorFragment)};
    ShaderProgram lamps{WorldProgram("light of lamps", "#define LAMPS\n", floorVertex, floorFragment)};
    ShaderProgram lines{WorldProgram("lines", "#define LINES\n", floorVertex, floorFragment)};
    ShaderProgram sky{WorldProgram("sky", "", screenVertex, skyFragment)};
    ShaderProgram outlines{WorldProgram("outlines", "", screenVertex, outlineFragment)};

    Programs() { TieInputs({&plainThings, &plainPeople, &ground, &shades, &lamps, &lines, &sky, &outlines}); }
};

WorldPainter::WorldPainter() { gl.GenBuffers(1, &frame_); }

// Has to stand in this file: the header only declares Kind and Programs, and their owners can
// destroy them only where they are complete.
WorldPainter::~WorldPainter() { gl.DeleteBuffers(1, &frame_); }

void WorldPainter::Draw(const DrawList& list, const View& view, const Daylight& light, const DrawTarget& target) {
    // Keeps the division by the height below sound. The cost of the picture before stays in place
    // then.
    if (target.width <= 0 || target.height <= 0) return;
    // Must come first: it calls Draw again for each new tile, which overwrites plan_, kind_ and
    // cost_. While such a call runs, drawsTile_ keeps it from starting over.
    if (!drawsTile_) DrawTilePictures(list, target.isSimple);
    cost_ = {};
    if (!programs_) programs_ = std::make_unique<Programs>();
    // Index 0 is the full kind, index 1 the simple one.
    std::unique_ptr<Kind>& kind = kinds_[target.isSimple];
    if (!kind) kind = std::make_unique<Kind>(target.isSimple ? "#define SIMPLE\n" : "");
    kind_ = kind.get();
    ShadowMap& shadows = kind->shadows;
    const float shape = static_cast<float>(target.width) / static_cast<float>(target.height);
    const Matrix toPicture = view.ToPicture(shape);
    const bool isSameMap = shadows.Fit(view, shape, light, screen.shadowPixels,
                                       target.isSimple ? ShadowMap::Margin::AnEighth : ShadowMap::Margin::None);
    const auto throwsShadow = [](const DrawnModel& thing) { return thing.look.throwsShadow; };
    const auto things = target.isSimple ? std::ranges::count_if(list.things, throwsShadow) : 0;
    // The exchange stores the new number whether or not the map is drawn. Only numbers are
    // compared: 12 things and then 11 fill the map anew, while a thing that merely moved waits for
    // the counter.
    const bool hasOtherThings = std::exchange(kind->thingsOfMap, things) != things; // what is sold takes its shadow
    // The counter only goes up if nothing before it has already decided. After a fresh map it
    // reads 1, 2 and 3 for the next pictures, which keep the map, and at 4 the map is drawn again.
    const bool drawsMap =
        !target.isSimple || !isSameMap || hasOtherThings || ++kind->picturesOfMap >= picturesOfASimpleMap;
    if (drawsMap) kind->picturesOfMap = 0;
    // While a tile's own picture is made, tiles are planned as common models; there is no picture
    // yet to stand in for them.
    plan_.Make(list, view, toPicture, shadows, light,
               {.withTiles = !drawsTile_, .withShadows = drawsMap, .isSimple = target.isSimple});
    cost_.pieces = static_cast<int>(plan_.Pieces());

    // All shaders read their rows from unit 0, so it is the active one while the plan sends them.
    gl.ActiveTexture(GL_TEXTURE0);
    plan_.Send();
    // Reads kind_ and the shadow map's matrix, so it comes after both have been settled above.
    SendFrame(view, light, toPicture, target.isSimple);
    // Clearing depths obeys this mask as well, so it must be on before the shadow map and the
    // picture are cleared.
    gl.DepthMask(true);
    gl.Enable(GL_DEPTH_TEST);
    if (drawsMap) DrawShadowMap(shadows, target.isSimple);

    // Only now, since filling the shadow map draws into another target with a size of its own.
    gl.BindFramebuffer(GL_FRAMEBUFFER, target.frame);
    gl.Viewport(0, 0, target.width, target.height);
    gl.ActiveTexture(GL_TEXTURE1);
    gl.BindTexture(GL_TEXTURE_2D, shadows.Texture());
    // Stays active to the end of the passes: DrawTiles, DrawFlats and DrawOutlines bind their
    // textures without choosing a unit.
    gl.ActiveTexture(GL_TEXTURE2);
    gl.BlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); // all shaders give colours multiplied by their opacity
    ClearPicture(view, light);
    if (view.backdrop == View::Backdrop::Sky) DrawSky(view, light, shape);
    if (view.groundShadow > 0) DrawGroundShadow(view, target);
    /*  What is hidden already need not be shaded, so it is drawn from the top down.  */
    DrawLit([](const DrawPlan::Batch& batch) { return !batch.ghost && !batch.flat; });
    DrawTiles();
    DrawLit([](const DrawPlan::Batch& batch) { return !batch.ghost && batch.flat; });

    /*  What lies on the floor wins against the floor and hides nothing.  */
    gl.Enable(GL_BLEND);
    // Without depth writes, shades, lamps and lines that overlap all blend instead of cutting each
    // other off.
    gl.DepthMask(false);
    gl.Enable(GL_POLYGON_OFFSET_FILL);
    // Negative offsets pull towards the eye, so that what lies in the same plane as the floor
    // passes the depth test.
    gl.PolygonOffset(-1, -4);
    DrawFlats(list, view);
    DrawSpots(programs_->shades, plan_.Feet());
    // Adds to the floor its own colour times the light: a floor of 0.5 under a lamp of 0.4 becomes
    // 0.5 + 0.5 * 0.4 = 0.7, and black stays black. The lamps give an opacity of 0, so that of the
    // picture does not change.
    gl.BlendFunc(GL_DST_COLOR, GL_ONE);
    DrawSpots(programs_->lamps, plan_.Lamps());
    gl.BlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    DrawSpots(programs_->lines, plan_.Lines());
    // Ghosts need depth writes again to find their foremost surfaces.
    gl.DepthMask(true);

    DrawGhosts(toPicture);
    gl.Disable(GL_POLYGON_OFFSET_FILL);
    // Outlined pieces enter the mask whole, even where something stands before them, because
    // nothing is tested against depth from here on.
    gl.Disable(GL_DEPTH_TEST);
    DrawOutlines(toPicture, target);
    gl.Disable(GL_BLEND);
    gl.UseProgram(0);
    gl.ActiveTexture(GL_TEXTURE0);
    meshes_.Tidy();
}

// Tiles are made again by the next Draw that lists them. The counters are set to their limit, so
// the next simple picture fills its map; full pictures do so anyway.
void WorldPainter::ForgetPictures() {
    for (auto& tiles : tiles_) tiles.clear();
    for (const auto& kind : kinds_)
        if (kind) kind->picturesOfMap = picturesOfASimpleMap;
}

/*  Each tile from above and in its own colours, once.  */
void WorldPainter::DrawTilePictures(const DrawList& list, bool isSimple) {
    // Saves the lookup where equal models follow each other. Equal models further apart are caught
    // by the lookup in tiles_.
    const Model* last = nullptr;
    for (const DrawnModel& thing : list.things) {
        if (!thing.model || !thing.model->tile || thing.model == last) continue;
        last = thing.model;
        if (tiles_[isSimple].contains(last->fine.number)) continue;
        View fromAbove = View::Towards({0, 0, 0}, 0, 90, 10, 0);
        // The finished picture is later laid over a square of side 1, which worldVertex spans from
        // -.5 to .5.
        fromAbove.height = 1;
        Daylight even;
        // With no sun and with sky and ground both at 1, the daylight on a surface comes to 1
        // whichever way it faces. The real light is added when the picture is laid into the world;
        // any light in here would count twice.
        even.sun = Vector3(0);
        even.sky = even.ground = Vector3(1);
        DrawList alone;
        alone.things.push_back({.model = last, .look = {.darkensFloor = false}});
        auto picture = std::make_unique<DrawnPicture>(tilePixels, tilePixels, isSimple);
        // Makes the nested Draw skip this method and plan the tile as a model. It must be off
        // again before the outer Draw goes on, or that would plan no tiles.
        drawsTile_ = true;
        Draw(alone, fromAbove, even, picture->Target());
        drawsTile_ = false;
        picture->Finish(true);
        tiles_[isSimple][last->fine.number] = std::move(picture);
    }
}

void WorldPainter::SendFrame(const View& view, const Daylight& light, const Matrix& toPicture, bool isSimple) {
    // Mist is measured from the point the view looks at: with mistFrom 20 and a focus of 10 it
    // begins 30 metres from the eye. So a camera that moves back does not veil what it shows.
    const float from = light.mistFrom + view.focus, to = light.mistTo + view.focus;
    const Color mist = Palette::Written(light.mist);
    const ShadowMap& shadows = kind_->shadows;
    // A simple picture softens by one pixel of its map, whatever the light asks for. The width
    // goes out twice: in metres, to lift places off their own shadow, and as a share of the map,
    // to spread the lookups.
    const float softness = isSimple ? shadows.Pixel() : light.softness;
    const FrameValues values{.toScreen = toPicture,
                             .toSun = shadows.ToLookUp(),
                             .eye = {view.place, 0.012f},
                             .sunWay = {light.toSun, softness},
                             .sun = {light.sun, shadows.Share(softness)},
                             .sky = {light.sky, 0},
                             .ground = {light.ground, 0},
                             .room = {light.room, light.outside},
                             .lamps = {light.lamps, light.lampPower},
                             .mist = {light.mist, 0},
                             .mistOnScreen = {mist.red, mist.green, mist.blue, 0},
                             .mistRange = {from, 1 / std::max(to - from, 1.0f), 0, 0}};
    // This binds the buffer to the general target too, which is why BufferData reaches frame_.
    // Point 0 is the one that TieInputs gave to the block.
    gl.BindBufferBase(GL_UNIFORM_BUFFER, 0, frame_);
    gl.BufferData(GL_UNIFORM_BUFFER, sizeof values, &values, GL_DYNAMIC_DRAW);
}

/*  The coarse map of a simple picture does without kerbs and the feet of opened walls: each would throw a jagged line
    in place of a shadow. And it holds only those sides of things that the sun does not reach: the others would throw
    such lines on themselves and on the floor before them.  */
void WorldPainter::DrawShadowMap(const ShadowMap& shadows, bool isSimple) {
    const ShaderProgram& things = programs_->plainThings;
    // Sets the height for things only; in the program of people it keeps the 0 that uniforms start
    // with.
    const auto sinkBelow = [&things](float height) {
        things.Use();
        gl.Uniform1f(things["kerb"], height);
    };
    shadows.Begin();
    sinkBelow(isSimple ? tallestKerb : 0);
    if (isSimple) {
        gl.Enable(GL_CULL_FACE);
        gl.CullFace(GL_BACK); // the world is left-handed, see DrawLit
    }
    DrawBatches(things, programs_->plainPeople, &shadows.ToMap(),
                [](const DrawPlan::Batch& batch) { return batch.Shadows(); });
    gl.Disable(GL_CULL_FACE);
    // Ghosts and outlines use the same program later and would otherwise sink too.
    sinkBelow(0);
}

void WorldPainter::ClearPicture(const View& view, const Daylight& light) {
    // Colours stay, so the world is drawn over what the target already shows; only its depths
    // start afresh.
    if (view.backdrop == View::Backdrop::Nothing) return gl.Clear(GL_DEPTH_BUFFER_BIT);
    // Under a sky the picture starts as mist, which is all that remains to be seen where DrawSky
    // draws nothing.
    const Color color = view.backdrop == View::Backdrop::Sky ? Palette::Written(light.mist) : view.color;
    gl.ClearColor(color.red * color.alpha, color.green * color.alpha, color.blue * color.alpha, color.alpha);
    gl.Clear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

// Three vectors span the picture at distance 1 from the eye; the shader adds them up to a
// direction for each pixel. A field of view of 90 degrees gives half = tan 45 = 1.
void WorldPainter::DrawSky(const View& view, const Daylight& light, float shape) {
    const float half = std::tan(view.fieldOfView * degree / 2);
    const Vector3 ahead = view.turn * Vector3(0, 0, 1), up = view.turn * Vector3(0, half, 0);
    const Vector3 right = view.turn * Vector3(half * shape, 0, 0);
    // The height of the upper corner that reaches highest. Looking down by 60 degrees with a field
    // of view of 60, it is -0.87 + 0.29 = -0.58: no sky in sight, and the mist from ClearPicture
    // will do.
    const bool belowHorizon = ahead.y + up.y + std::abs(right.y) < -0.02f;
    if (belowHorizon || view.height > 0) return;
    programs_->sky.Use();
    const std::pair<const char*, Vector3> values[] = {
        {"ahead", ahead}, {"right", right}, {"up", up}, {"low", light.skyLow}, {"top", light.skyTop}};
    for (const auto& [name, value] : values) gl.Uniform3f(programs_->sky[name], value.x, value.y, value.z);
    // The sky lies just before the far end of the depths and must not leave that depth behind.
    gl.DepthMask(false);
    gl.DrawArrays(GL_TRIANGLES, 0, 3);
    gl.DepthMask(true);
    ++cost_.draws;
}

void WorldPainter::DrawGroundShadow(const View& view, const DrawTarget& target) {
    const bool fades = view.color.alpha < 1; // towards the edges of a picture that lies on others
    // The shader turns this into 0 in the middle and 1 at the edge. At a width of 400 it is 0.005:
    // pixel 200 gives 0, pixel 320 gives 0.6, where fading begins, and pixel 400 gives 1. Zero
    // turns fading off.
    const Vector2 rim = fades ? 2.0f / Vector2(target.width, target.height) : Vector2(0);
    // With the test off no depths are written either, so the ground hides nothing that is drawn
    // after it.
    gl.Disable(GL_DEPTH_TEST);
    gl.Enable(GL_BLEND);
    programs_->ground.Use();
    gl.Uniform1i(programs_->ground["first"], plan_.Ground());
    gl.Uniform2f(programs_->ground["rim"], rim.x, rim.y);
    DrawSquares(1);
    gl.Disable(GL_BLEND);
    gl.Enable(GL_DEPTH_TEST);
}

void WorldPainter::DrawTiles() {
    if (std::ranges::none_of(plan_.Batches(), &DrawPlan::Batch::tile)) return;
    // True only for the simple kind; if that was never made, its pointer is null and differs from
    // kind_, which gives the full tiles.
    auto& tiles = tiles_[kind_ == kinds_[true].get()];
    kind_->flats.Use();
    for (const DrawPlan::Batch& batch : plan_.Batches()) {
        if (!batch.tile) continue;
        // Relies on DrawTilePictures having run for the same list in this Draw. A missing entry
        // would be created empty here and then followed.
        gl.BindTexture(GL_TEXTURE_2D, tiles[batch.things->number]->Texture());
        gl.Uniform1i(kind_->flats["first"], batch.first);
        DrawSquares(batch.seenCount);
    }
}

// Sends no matrix, as these programs take toScreen from the frame's values. Batches that are not
// chosen answer with no rows, which DrawBatches skips.
template <class Choose> void WorldPainter::DrawLit(Choose&& isChosen) {
    gl.Enable(GL_CULL_FACE);
    gl.CullFace(GL_FRONT); // the world is left-handed, the device is not
    DrawBatches(kind_->things, kind_->people, nullptr,
                [&](const DrawPlan::Batch& batch) { return isChosen(batch) ? batch.Seen() : DrawPlan::Rows{}; });
    gl.Disable(GL_CULL_FACE);
}

void WorldPainter::DrawFlats(const DrawList& list, const View& view) {
    if (list.flats.empty()) return;
    kind_->flats.Use();
    for (size_t i = 0; i < list.flats.size(); ++i) {
        // A flat of another layer is passed over, but i still counts it, since plan_.Flat goes by
        // the place in the list.
        if (!view.Shows(list.flats[i].layer)) continue;
        gl.BindTexture(GL_TEXTURE_2D, list.flats[i].texture);
        gl.Uniform1i(kind_->flats["first"], plan_.Flat(i));
        DrawSquares(1);
    }
}

void WorldPainter::DrawSpots(const ShaderProgram& program, DrawPlan::Rows spots) {
    if (spots.count == 0) return;
    program.Use();
    gl.Uniform1i(program["first"], spots.first);
    DrawSquares(spots.count);
}

/*  Draws the depths of all ghosts, then only their foremost surfaces: nobody wants to see a ghost's inside.  */
void WorldPainter::DrawGhosts(const Matrix& toPicture) {
    if (std::ranges::none_of(plan_.Batches(), &DrawPlan::Batch::ghost)) return;
    // Pushes the depths slightly back, so that the same surfaces pass the test when DrawLit draws
    // them with no offset, while those behind them fail.
    gl.PolygonOffset(1, 2);
    gl.ColorMask(false, false, false, false);
    DrawBatches(programs_->plainThings, programs_->plainPeople, &toPicture,
                [](const DrawPlan::Batch& batch) { return batch.ghost ? batch.All() : DrawPlan::Rows{}; });
    gl.ColorMask(true, true, true, true);
    gl.PolygonOffset(0, 0);
    DrawLit([](const DrawPlan::Batch& batch) { return batch.ghost; });
}

void WorldPainter::DrawOutlines(const Matrix& toPicture, const DrawTarget& target) {
    if (std::ranges::none_of(plan_.Batches(), &DrawPlan::Batch::outlined)) return;
    // Kept from picture to picture while the size stays the same. An equal size also lets the
    // target's viewport hold for the mask.
    if (!mask_ || mask_->Target().width != target.width || mask_->Target().height != target.height)
        mask_ = std::make_unique<DrawnPicture>(target.width, target.height, target.isSimple);
    gl.BindFramebuffer(GL_FRAMEBUFFER, mask_->Target().frame);
    // The mask needs the plain value of each piece, not a mix of those that overlap.
    gl.Disable(GL_BLEND);
    gl.ClearColor(0, 0, 0, 0);
    gl.Clear(GL_COLOR_BUFFER_BIT);
    DrawBatches(programs_->plainThings, programs_->plainPeople, &toPicture,
                [](const DrawPlan::Batch& batch) { return batch.outlined ? batch.All() : DrawPlan::Rows{}; });
    mask_->Finish();

    gl.BindFramebuffer(GL_FRAMEBUFFER, target.frame);
    gl.BindTexture(GL_TEXTURE_2D, mask_->Texture());
    gl.Enable(GL_BLEND);
    programs_->outlines.Use();
    const float thickness = outlineThickness * static_cast<float>(target.height);
    // Shares of width and height differ, so that the line is equally thick both ways: at 2000 by
    // 1000 pixels, 0.00125 and 0.0025 are both 2.5 pixels.
    gl.Uniform2f(programs_->outlines["reach"], thickness / static_cast<float>(target.width), outlineThickness);
    gl.DrawArrays(GL_TRIANGLES, 0, 3);
    ++cost_.draws;
}

/*  Calls the device once for each batch, with the rows that are chosen of it.  */
template <class Choose>
void WorldPainter::DrawBatches(const ShaderProgram& things, const ShaderProgram& people, const Matrix* toClip,
                               Choose&& choose) {
    const ShaderProgram* used = nullptr;
    int firstRow = -1;
    for (const DrawPlan::Batch& batch : plan_.Batches()) {
        const DrawPlan::Rows rows = choose(batch);
        // Tiles never pass through here, whatever the choice; DrawTiles draws them as squares.
        if (rows.count == 0 || batch.tile) continue;
        const ShaderProgram& program = batch.people ? people : things;
        // The program and its matrix are set only when the batch needs another one than the batch
        // before, so neighbours of one sort save these calls.
        if (used != &program) {
            used = &program;
            program.Use();
            firstRow = program["first"];
            if (toClip) gl.UniformMatrix4fv(program["toClip"], 1, false, &(*toClip)[0][0]);
        }
        const MeshStore::Stored& mesh = batch.people ? meshes_.Find(*batch.people) : meshes_.Find(*batch.things);
        gl.Uniform1i(firstRow, rows.first);
        gl.BindVertexArray(mesh.array);
        // Each instance reads six rows: with first at 600, the fourth piece finds its own from 618
        // on. Indices of 16 bits limit a mesh to 65536 vertices.
        gl.DrawElementsInstanced(GL_TRIANGLES, mesh.corners, GL_UNSIGNED_SHORT, nullptr, rows.count);
        ++cost_.draws;
        cost_.triangles += mesh.corners / 3 * rows.count;
    }
    gl.BindVertexArray(0);
}

/*  Squares have no vertices of their own; the shaders know their corners.  */
void WorldPainter::DrawSquares(int count) {
    // Six vertices make one square; the shaders divide gl_VertexID by 6 to learn which square, and
    // so which rows, they are at.
    gl.DrawArrays(GL_TRIANGLES, 0, count * 6);
    ++cost_.draws;
}

}
