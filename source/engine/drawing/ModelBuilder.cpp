/*
 * Turns a recipe in JSON into a Model with a coarse and a fine mesh. Build numbers the parts
 * first, since shapes and motions refer to them by number; BuildMesh then sends the shapes, and
 * those of the recipes they use, through AddShapes and AddSurface into the mesh that mesh_ points
 * to. Both meshes share the parts and colours of model_, while feet come from the fine one alone.
 * A JsonError within a shape costs only that shape, which becomes a small box; other failures
 * replace the whole thing by a larger one.
 */
#include "engine/drawing/ModelBuilder.h"

#include "engine/Log.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/records/Json.h"

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>

namespace engine {

namespace {
constexpr int deepestUse = 5;
constexpr size_t mostParts = 23; /* their bits fit into a float */
constexpr size_t mostVertices = 65535;
constexpr float shortestWall = 2, lowestWall = 2; /* metres */
constexpr float smallThing = 0.8f;                /* metres: fruit, tools, gear */

// A single number counts for all three axes, so a scale of 2 means (2, 2, 2). In a list, entries
// without a number become otherwise.
Vector3 VectorOf(const Json& list, float otherwise = 0) {
    if (list.IsNumber()) return Vector3(list.Float());
    return {list[0].Float(otherwise), list[1].Float(otherwise), list[2].Float(otherwise)};
}
Vector2 PairOf(const Json& value, float otherwise) {
    return value.IsList() ? Vector2(value[0].Float(otherwise), value[1].Float(otherwise))
                          : Vector2(value.Float(otherwise));
}
// Scales first, then turns, then moves, so that at is not affected by the other two.
Matrix MatrixOf(const Vector3& at, const Vector3& turn, const Vector3& scale) {
    return glm::scale(glm::translate(Matrix(1), at) * glm::mat4_cast(TurnOf(turn)), scale);
}

// A tile must be centred on the origin, a metre square to within a millimetre, less than a
// centimetre thick, and have no normal but straight up. Normals are compared as packed, which
// forgives errors smaller than the packing keeps.
bool IsTile(const Mesh& mesh) {
    const Vector3 size = mesh.bounds.Size(), off = glm::abs(mesh.bounds.Middle());
    const bool squareMetre = std::abs(size.x - 1) < 0.001f && std::abs(size.z - 1) < 0.001f && off.x + off.z < 0.001f;
    const uint32_t up = PackNormal({0, 1, 0});
    return squareMetre && size.y < 0.01f &&
           std::ranges::all_of(mesh.vertices, [&](const Vertex& v) { return v.normal == up; });
}

void WidenIfWall(ModelFoot& foot, float heightOfThing) {
    const Vector2 size = foot.most - foot.least;
    if (foot.round || std::max(size.x, size.y) < shortestWall || heightOfThing < lowestWall) return;
    foot.strength = 1;
    foot.reach = 3.5f;
}

/*  Soft patches a few metres wide, from -1 to 1, that do not repeat within sight.  */
float Patchiness(const Vector3& at) {
    const float bent = 2 * std::sin(at.x * 0.071f + at.z * 0.113f);
    // The weights 0.6 and 0.4 add up to 1, which keeps the sum within its range. Height plays no
    // part, so a patch on a wall runs from bottom to top.
    return 0.6f * std::sin(at.x * 0.19f + bent) * std::sin(at.z * 0.23f - bent) +
           0.4f * std::sin(at.x * 0.47f - at.z * 0.31f + bent) * std::sin(at.z * 0.41f + at.x * 0.17f);
}

// A word that is not among the choices gives otherwise without a complaint.
template <class Value, size_t count>
Value Choice(const Json& word, const std::pair<const char*, Value> (&choices)[count], Value otherwise) {
    for (const auto& [name, value] : choices)
        if (word.Text() == name) return value;
    return otherwise;
}
}

// Looks for a colour's name in the paint given where this recipe is used, then in the recipes
// around it, and last in its own slots. A painted name is looked up again one recipe further out:
// if "frame" is painted "trim" and the outer slots say "trim" is "oak", the result is slot "trim"
// with colour "oak". A piece's paint then changes it by the name "trim".
bool ModelBuilder::Names::Known(const std::string& color, Slot& found) const {
    if (const Json* const painted = paint.Find(color)) {
        found = outer ? outer->Find(painted->Text()) : Slot{color, painted->Text()};
        return true;
    }
    if (outer && outer->Known(color, found)) return true;
    const Json* const own = slots.Find(color);
    if (own) found = {color, own->Text()};
    return own != nullptr;
}

// A name that nobody knows serves as slot and as palette colour at once, so shapes can name
// palette colours directly.
ModelBuilder::Slot ModelBuilder::Names::Find(const std::string& color) const {
    Slot found{color, color};
    Known(color, found);
    return found;
}

Model ModelBuilder::Build(std::string_view name) {
    model_ = {};
    model_.name = name;
    try {
        const Json& recipe = library_.Recipe(name, false);
        if (!recipe["shapes"].IsList()) throw JsonError("it has no shapes");
        ReadParts(recipe);
        ReadPlaces(recipe);
        // The coarse mesh comes first because its size decides how finely the other one is built.
        BuildMesh(recipe, model_.coarse, SurfaceDetail::Coarse);
        const Vector3 size = model_.coarse.bounds.most - model_.coarse.bounds.least;
        const bool isSmall = std::max({size.x, size.y, size.z}) < smallThing;
        BuildMesh(recipe, model_.fine, isSmall ? SurfaceDetail::Smooth : SurfaceDetail::Usual);
        // Walls are judged after the joining, since several short feet may make one long one, and
        // a joined foot starts again with the usual reach.
        JoinFeet();
        for (ModelFoot& foot : model_.feet) WidenIfWall(foot, model_.fine.bounds.most.y);
    } catch (const std::exception& error) {
        Complain(error.what());
        // Drops whatever was half built, parts and feet included. The box is 0.6 metres wide and
        // its middle is 0.3 metres up, so it stands on the floor.
        model_ = {};
        model_.name = name;
        for (Mesh* const mesh : {&model_.fine, &model_.coarse}) {
            mesh_ = mesh;
            AddBox(Vector3(0.6f), glm::translate(Matrix(1), {0, 0.3f, 0}), 0);
            MeasureMesh();
        }
    }
    model_.bounds = model_.fine.bounds;
    model_.flat = model_.bounds.most.y < 0.03f;
    model_.tile = IsTile(model_.fine);
    return std::move(model_);
}

// Shapes and motions may name parts that the recipe does not describe; these get a number too. All
// of it has to happen before BuildMesh, which only looks parts up.
void ModelBuilder::ReadParts(const Json& recipe) {
    const Json& parts = recipe["parts"];
    for (const auto& [name, part] : parts.Members()) AddPart(parts, name);
    for (const Json& shape : recipe["shapes"].Elements())
        if (shape.Has("in")) AddPart(parts, shape["in"].Text());

    using Curve = ModelMotion::Curve;
    static constexpr std::pair<const char*, Curve> curves[] = {{"run", Curve::Run}, {"ease", Curve::Ease}};
    for (const auto& [name, list] : recipe["motions"].Members())
        for (const Json& entry : list.Elements()) {
            const uint8_t part = AddPart(parts, entry["part"].Text());
            if (!part) continue;
            // Model::Pose divides by the time of an idle motion, hence its lower limit.
            model_.motions.push_back({.name = name,
                                      .part = part,
                                      .move = VectorOf(entry["move"]),
                                      .turn = VectorOf(entry["turn"]),
                                      .curve = Choice(entry["curve"], curves, Curve::Sway),
                                      .lag = entry["lag"].Float(),
                                      .beats = entry["beats"].Float(1),
                                      .time = std::max(entry["time"].Float(1), 0.01f)});
        }
}

// Gives the number of a part and adds it, after its carrier, when it is new. The depth ends a
// chain of carriers that leads back to itself. 0 means that the part was refused.
uint8_t ModelBuilder::AddPart(const Json& parts, const std::string& name, int depth) {
    if (const uint8_t known = model_.Part(name)) return known;
    if (model_.parts.size() >= mostParts || depth > deepestUse) {
        Complain(Format("part {0} is one too many, or carries itself", name));
        return 0;
    }
    using Follows = ModelPart::Follows;
    using Shown = ModelPart::Shown;
    static constexpr std::pair<const char*, Follows> hands[] = {
        {"hands", Follows::Hands}, {"hand_l", Follows::LeftHand}, {"hand_r", Follows::RightHand}};
    static constexpr std::pair<const char*, Shown> times[] = {{"work", Shown::Working}, {"rest", Shown::Resting}};
    const Json& entry = parts[name];
    // The carrier has to be added before this part is: Model::Hidden and Model::Pose count on that
    // order.
    const uint8_t carrier = entry.Has("in") ? AddPart(parts, entry["in"].Text(), depth + 1) : 0;
    model_.parts.push_back({.name = name,
                            .carrier = carrier,
                            .at = VectorOf(entry["at"]),
                            .follows = Choice(entry["follow"], hands, Follows::Nothing),
                            .shown = Choice(entry["show"], times, Shown::Always)});
    const auto number = static_cast<uint8_t>(model_.parts.size());
    // The cord's fixed end is a part of its own, directly after the one that pulls at it; AddCord
    // relies on this with number + 1.
    if (entry.Has("cord")) model_.parts.push_back({.name = name + " cord", .carrier = number, .stays = true});
    return number;
}

void ModelBuilder::ReadPlaces(const Json& recipe) {
    // Cells are half a metre wide, as Model::Footprint shows: a size of [3, 2] covers 1.5 by 1
    // metres.
    if (recipe["size"].IsList()) {
        model_.cellsX = static_cast<int>(recipe["size"][0].Whole(1));
        model_.cellsZ = static_cast<int>(recipe["size"][1].Whole(1));
    }
    if (recipe.Has("seenFrom")) model_.seenFrom = PairOf(recipe["seenFrom"], 0);
    model_.onWall = recipe["wall"].Flag();
    model_.takesFloor = recipe["floor"].Flag(true);
    model_.clip = recipe["clip"].Text();
    for (const auto& [name, point] : recipe["points"].Members())
        model_.points.push_back({name, VectorOf(point["at"]), point["yaw"].Float()});
    for (const Json& light : recipe["lights"].Elements())
        model_.lights.push_back({{light[0].Float(), light[1].Float()}, light[2].Float(), light[3].Float()});
}

void ModelBuilder::BuildMesh(const Json& recipe, Mesh& mesh, SurfaceDetail detail) {
    SurfaceBuilder surfaces(detail);
    // Points to a local object and so is valid only until this method returns. AddBox brings a
    // builder of its own, since Build also calls it afterwards.
    surfaces_ = &surfaces;
    mesh_ = &mesh;
    static const Json none;
    AddShapes(recipe, Matrix(1), {.paint = none, .slots = recipe["slots"]}, 0, 0);
    for (const auto& [name, part] : recipe["parts"].Members())
        if (part.Has("cord")) AddCord(VectorOf(part["cord"]), model_.parts[model_.Part(name) - 1]);
    MeasureMesh();
    mesh.vertices.shrink_to_fit(); // it is kept for as long as the program runs
    mesh.triangles.shrink_to_fit();
}

// Adds all shapes of a recipe, and calls itself for a shape that uses another recipe. The place
// leads from this recipe's space into that of the thing.
void ModelBuilder::AddShapes(const Json& recipe, const Matrix& place, const Names& names, uint8_t part, int depth) {
    for (const Json& shape : recipe["shapes"].Elements()) {
        // Only the outermost recipe assigns parts. Whatever it uses belongs wholly to the part of
        // the shape that uses it.
        const uint8_t own = depth ? part : model_.Part(shape["in"].Text());
        const std::string& mirror = shape["mirror"].Text();
        const Json* const used = shape.Find("use");
        const Matrix first = MatrixOf(VectorOf(shape["at"]), VectorOf(shape["turn"]), VectorOf(shape["scale"], 1));
        const Vector3 about = VectorOf(shape["about"]);
        try {
            const Json* const inner = used ? &library_.Recipe(used->Text(), true) : nullptr;
            // Shapes are built at depths 0 to 4. A recipe that uses itself therefore ends in small
            // boxes instead of running on forever.
            if (depth >= deepestUse) throw JsonError("recipes use each other too deeply");
            // Surface and colour are the same for all copies, so they are found once before the
            // loop.
            const Surface* const surface = used ? nullptr : &surfaces_->Build(shape);
            const uint8_t color = used ? 0 : ColorOf(names.Find(shape["color"].Text("white")), own);
            // Copy 0 stands where the shape itself does; each further one is moved by another step
            // and turned by another swing about the given point. Four times with a swing of 90
            // degrees makes a full circle. A count of 0 adds nothing.
            for (int64_t copy = 0; copy < std::clamp<int64_t>(shape["times"].Whole(1), 0, 1000); ++copy) {
                const auto count = static_cast<float>(copy);
                Matrix at =
                    MatrixOf(VectorOf(shape["step"]) * count + about, VectorOf(shape["swing"]) * count, Vector3(1));
                at = glm::translate(at, -about) * first;
                // Reflects the finished copy across the middle of its recipe: at x = 0.4, "x" adds
                // one at -0.4, and "xz" makes four in all.
                for (const float x : {1.0f, -1.0f})
                    for (const float z : {1.0f, -1.0f}) {
                        if ((x < 0 && mirror.find('x') == mirror.npos) || (z < 0 && mirror.find('z') == mirror.npos))
                            continue;
                        const Matrix whole = place * glm::scale(Matrix(1), {x, 1, z}) * at;
                        if (!inner)
                            AddShape(shape, *surface, whole, color, own);
                        else
                            AddShapes(*inner, whole, {&names, shape["paint"], (*inner)["slots"]}, own, depth + 1);
                    }
            }
        } catch (const JsonError& error) {
            // Both meshes meet the same error, so only one of them reports it.
            if (mesh_ == &model_.fine) Complain(error.what());
            AddBox(Vector3(0.2f), place * first, own);
        }
    }
}

void ModelBuilder::AddShape(const Json& shape, const Surface& surface, const Matrix& place, uint8_t color,
                            uint8_t part) {
    // Remembers where this shape's vertices begin, since AddFoot must not see those of earlier
    // shapes.
    const size_t first = mesh_->vertices.size();
    AddSurface(surface, place, color, part, PairOf(shape["shade"], 1), shape["mottle"].Float());
    const bool round = !shape.Has("box") && !shape.Has("plate") && !shape.Has("pipe");
    if (mesh_ == &model_.fine) AddFoot(first, round);
}

void ModelBuilder::AddSurface(const Surface& surface, const Matrix& place, uint8_t color, uint8_t part, Vector2 shade,
                              float mottle) {
    const auto base = static_cast<uint32_t>(mesh_->vertices.size());
    /*  No fault of a single shape: the whole thing is given up.  */
    if (base + surface.places.size() > mostVertices) throw std::length_error("it has too many vertices");
    const Vector3 x(place[0]), y(place[1]), z(place[2]);
    // A negative determinant means that the matrix turns the surface inside out. The cofactors
    // then point inwards and need the other sign: mirrored in x, a normal (1, 0, 0) becomes (-1,
    // 0, 0), while (0, 1, 0) stays up. The corners of the triangles are swapped below for the same
    // reason.
    const bool mirrored = glm::dot(x, glm::cross(y, z)) < 0;
    /*  A normal stays across its surface under the cofactors, whatever the matrix does.  */
    const glm::mat3 upright =
        glm::mat3(glm::cross(y, z), glm::cross(z, x), glm::cross(x, y)) * (mirrored ? -1.0f : 1.0f);

    mesh_->vertices.resize(base + surface.places.size());
    const std::span vertices(mesh_->vertices.begin() + base, mesh_->vertices.end());
    float low = std::numeric_limits<float>::max(), high = std::numeric_limits<float>::lowest();
    for (size_t i = 0; i < vertices.size(); ++i) {
        const Vector3 at(place * Vector4(surface.places[i], 1));
        vertices[i] = {at, PackNormal(glm::normalize(upright * surface.normals[i])), color, part, 0};
        low = std::min(low, at.y);
        high = std::max(high, at.y);
    }
    // Needs a second pass, because the lowest and highest vertex must be known first. Heights are
    // those after placing, so a shape lying on its side is shaded from the floor up. With a shade
    // of [0.6, 1] between 0 and 2 metres, a vertex at 0.5 gets 0.7. A level surface takes the
    // upper shade.
    for (Vertex& vertex : vertices) {
        const float byHeight = Mix(shade.x, shade.y, high > low ? (vertex.place.y - low) / (high - low) : 1);
        vertex.shade = PackHalf(mottle > 0 ? byHeight * (1 + mottle * Patchiness(vertex.place)) : byHeight);
    }
    std::vector<uint16_t>& triangles = mesh_->triangles;
    for (size_t i = 0; i < surface.triangles.size(); i += 3)
        for (const size_t corner : {i, i + (mirrored ? 2 : 1), i + (mirrored ? 1 : 2)})
            triangles.push_back(static_cast<uint16_t>(base + surface.triangles[corner]));
}

// Leaves out parts that show only during work, so that the bounds fit the resting thing. They
// start at a real vertex, as the origin may lie outside. With no such vertex they stay as they
// are.
void ModelBuilder::MeasureMesh() {
    const auto rests = [&](const Vertex& vertex) { return !OnlyWorks(vertex.part); };
    const auto first = std::ranges::find_if(mesh_->vertices, rests);
    if (first == mesh_->vertices.end()) return;
    mesh_->bounds = {first->place, first->place};
    for (const Vertex& vertex : mesh_->vertices)
        if (rests(vertex)) mesh_->bounds.Add(vertex.place);
}

bool ModelBuilder::OnlyWorks(uint8_t part) const {
    return part && model_.parts[part - 1].shown == ModelPart::Shown::Working;
}

/*  A thin cord between two ends that move apart in any direction: a tiny pyramid at each, and between their edges
    surfaces that are seen from both sides.  */
void ModelBuilder::AddCord(const Vector3& from, const ModelPart& part) {
    constexpr float radius = 0.009f;
    const Vector3 corners[] = {{1, 1, 1}, {1, -1, -1}, {-1, 1, -1}, {-1, -1, 1}};
    const uint8_t number = model_.Part(part.name);
    const uint8_t color = ColorOf({"graphite", "graphite"}, number);
    const auto base = static_cast<int>(mesh_->vertices.size());
    // Vertices 0 to 3 lie at the fixed end and 4 to 7 at the moving one. Each end belongs to a
    // different part, so the cord stretches when Model::Pose moves one of them.
    for (const bool end : {false, true})
        for (const Vector3& corner : corners)
            mesh_->vertices.push_back({(end ? part.at : from) + corner * radius, PackNormal(glm::normalize(corner)),
                                       color, static_cast<uint8_t>(end ? number : number + 1), PackHalf(1)});
    // A pair of corners and the same two at the other end make two triangles. The 12 ordered pairs
    // give 24 in all.
    for (int a = 0; a < 4; ++a)
        for (int b = 0; b < 4; ++b) // each edge comes twice, once for each side
            if (a != b)
                for (const int corner : {a, b, b + 4, a, b + 4, a + 4})
                    mesh_->triangles.push_back(static_cast<uint16_t>(base + corner));
}

void ModelBuilder::AddBox(const Vector3& size, const Matrix& place, uint8_t part) {
    const Json::Items sides{size.x, size.y, size.z};
    SurfaceBuilder surfaces(SurfaceDetail::Usual);
    AddSurface(surfaces.Build(Json::Map({{"box", Json::List(sides)}})), place, ColorOf({"stone", "stone"}, part), part,
               {1, 1});
}

// Records where a shape touches the floor, judged at rest. All its vertices belong to one part, so
// the first tells whether it shows only during work.
void ModelBuilder::AddFoot(size_t firstVertex, bool round) {
    const std::span vertices(mesh_->vertices.begin() + static_cast<std::ptrdiff_t>(firstVertex), mesh_->vertices.end());
    if (vertices.empty() || OnlyWorks(vertices[0].part)) return;
    const auto height = [](const Vertex& vertex) { return vertex.place.y; };
    const auto [lowest, highest] = std::ranges::minmax(vertices, {}, height);
    const float low = lowest.place.y, high = highest.place.y;
    // Skips what hovers, what reaches below the floor, and what is too thin to darken anything.
    if (low >= 0.05f || low <= -0.03f || high <= 0.012f) return;

    ModelFoot foot{Vector2(std::numeric_limits<float>::max()), Vector2(std::numeric_limits<float>::lowest())};
    for (const Vertex& vertex : vertices) {
        // Only the lowest ten centimetres count, so a shape that widens further up keeps a small
        // foot.
        if (vertex.place.y >= low + 0.1f) continue;
        const Vector2 at(vertex.place.x, vertex.place.z);
        foot.least = glm::min(foot.least, at);
        foot.most = glm::max(foot.most, at);
    }
    const Vector2 size = foot.most - foot.least;
    // Taller shapes darken more: 0.3 metres give 0.7, and the limit of 1 is reached just below
    // half a metre.
    foot.strength = std::min(1.0f, 0.22f + (high - low) * 1.6f);
    foot.round = round && std::abs(size.x - size.y) < 0.12f * (size.x + 0.01f);
    model_.feet.push_back(foot);
}

/*  Rectangles that nearly fill the one around them become one.  */
void ModelBuilder::JoinFeet() {
    std::vector<ModelFoot>& feet = model_.feet;
    const auto area = [](const ModelFoot& foot) {
        // The added 0.1 gives even a foot without width some area. Two squares of one metre side
        // by side make 2.31, below 1.2 * 2.42, and join; two legs of 0.1 metres a metre apart make
        // 0.24 against 0.096 and stay separate.
        const Vector2 size = foot.most - foot.least + 0.1f;
        return size.x * size.y;
    };
    for (size_t i = 0; i < feet.size(); ++i)
        for (size_t j = i + 1; j < feet.size(); ++j) {
            const ModelFoot &a = feet[i], &b = feet[j];
            const ModelFoot both{glm::min(a.least, b.least), glm::max(a.most, b.most), std::max(a.strength, b.strength),
                                 a.round && b.round};
            if (area(both) >= 1.2f * (area(a) + area(b))) continue;
            feet[i] = both;
            feet.erase(feet.begin() + static_cast<std::ptrdiff_t>(j));
            // The loop goes on with the pair 0 and 1. It ends because each joining leaves one foot
            // fewer.
            i = j = 0; // the larger one may reach others now
        }
}

// An entry is shared only if part, slot and colour all agree: a paint may be meant for one part
// alone, and one slot name may have different colours in different recipes. A colour that the
// palette lacks gets an entry too, so later uses find it.
uint8_t ModelBuilder::ColorOf(const Slot& slot, uint8_t part) {
    for (size_t i = 0; i < model_.slots.size(); ++i)
        if (model_.slots[i].part == part && model_.slots[i].slot == slot.name && colorNames_[i] == slot.color)
            return static_cast<uint8_t>(i);
    const Vector4* const color = library_.Colors().Find(slot.color);
    if (!color) Complain(Format("the palette has no colour {0}", slot.color));
    // Vertices hold this index in a byte, so the 256th entry, number 255, is the last. The error
    // is no JsonError and therefore passes AddShapes and ends the whole recipe.
    if (model_.slots.size() > 255) throw std::length_error("it has too many colours");
    model_.slots.push_back({slot.name, part});
    model_.colors.push_back(color ? *color : Vector4(1, 1, 1, 0));
    colorNames_.push_back(slot.color);
    return static_cast<uint8_t>(model_.slots.size() - 1);
}

void ModelBuilder::Complain(std::string_view what) const {
    Log::Warning("[Drawing] recipe {0}: {1}; a plain stand-in is drawn where it matters", model_.name, what);
}

}
