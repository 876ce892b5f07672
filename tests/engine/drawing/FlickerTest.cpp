/*
 * Looks through all recipes for places where two colours lie in one plane and can be seen. Each
 * model is taken apart into triangles, which are grouped by the direction and position of their
 * plane. Triangles of different colours in the same or a neighbouring group are cut against each
 * other, and an overlap counts if it is large enough and not buried inside a shape. Each pair of
 * colours is reported once for a model, with one place.
 */
#include "engine/drawing/ModelLibrary.h"

#include <gtest/gtest.h>

#include <map>

using namespace engine;

namespace {
struct Face {
    Vector3 corners[3], normal;
    // Only a view, so the text behind it must live as long as the faces and the pairs found from
    // them.
    std::string_view color;
};

std::vector<Face> FacesOf(const Model& model) {
    std::vector<Face> faces;
    const Mesh& mesh = model.fine;
    for (size_t at = 0; at < mesh.triangles.size(); at += 3) {
        const Vertex& first = mesh.vertices[mesh.triangles[at]];
        const Vector3 second = mesh.vertices[mesh.triangles[at + 1]].place;
        const Vector3 third = mesh.vertices[mesh.triangles[at + 2]].place;
        const Vector3 across = glm::cross(second - first.place, third - first.place);
        // A triangle without area has no direction, and normalizing its zero vector would give no
        // usable normal.
        if (glm::length(across) < 1e-8f) continue;
        faces.push_back({{first.place, second, third}, glm::normalize(across), model.slots[first.color].slot});
    }
    return faces;
}

struct Patch {
    float area;
    Vector3 middle;
};

/*  What two faces of one plane have in common.  */
Patch Overlap(const Face& face, const Face& other) {
    // Starts with the whole first triangle and cuts it along each side of the other. If nothing is
    // left, the loops below do not run and the area is 0.
    std::vector<Vector3> shape(face.corners, face.corners + 3);
    for (int side = 0; side < 3; ++side) {
        const Vector3 from = other.corners[side];
        // The normal comes from the same order of corners, so this points to the inner side of the
        // edge.
        const Vector3 inwards = glm::cross(other.normal, other.corners[(side + 1) % 3] - from);
        std::vector<Vector3> cut;
        for (size_t at = 0; at < shape.size(); ++at) {
            const Vector3 here = shape[at], next = shape[(at + 1) % shape.size()];
            const float depth = glm::dot(here - from, inwards), nextDepth = glm::dot(next - from, inwards);
            if (depth >= 0) cut.push_back(here);
            // Adds the point where the side crosses the edge: depths of 3 and -1 put it at 3/4 of
            // the way. The signs differ, so the divisor is not zero.
            if ((depth >= 0) != (nextDepth >= 0)) cut.push_back(glm::mix(here, next, depth / (depth - nextDepth)));
        }
        shape = std::move(cut);
    }
    Vector3 twice{0}, middle{0};
    for (size_t at = 0; at < shape.size(); ++at) {
        // Adds up a fan of triangles from the first corner; each cross product is twice an area,
        // hence the half below.
        twice += glm::cross(shape[at] - shape[0], shape[(at + 1) % shape.size()] - shape[0]);
        middle += shape[at] / static_cast<float>(shape.size());
    }
    return {glm::length(twice) / 2, middle};
}

/*  The first face ahead shows its back to whoever stands inside a shape.  */
bool IsInside(const std::vector<Face>& faces, const Vector3& from, const Vector3& ahead) {
    float nearest = INFINITY;
    bool isBack = false;
    for (const Face& face : faces) {
        const float slope = glm::dot(face.normal, ahead);
        // With a slope of zero this gives no usable number, but the test of the slope on the next
        // line drops it.
        const float way = glm::dot(face.corners[0] - from, face.normal) / slope;
        if (std::abs(slope) < 1e-4f || way <= 0 || way >= nearest) continue;
        const Vector3 hit = from + way * ahead;
        const auto isWithin = [&](int side) {
            const Vector3 edge = face.corners[(side + 1) % 3] - face.corners[side];
            // The small allowance keeps a ray from slipping through between two triangles that
            // share an edge.
            return glm::dot(glm::cross(edge, hit - face.corners[side]), face.normal) >= -1e-7f;
        };
        if (!isWithin(0) || !isWithin(1) || !isWithin(2)) continue;
        nearest = way;
        isBack = slope > 0;
    }
    return isBack;
}

constexpr float apart = 0.0025f;  /* metres; planes that are nearer to each other are one for a camera far away */
constexpr float noticed = 0.004f; /* square metres */

using Colors = std::pair<std::string_view, std::string_view>;

/*  Each two colours that are seen in one plane, with a place where they are.  */
std::map<Colors, Vector3> ColorsInOnePlane(const Model& model, bool hangs) {
    const std::vector<Face> faces = FacesOf(model);
    std::map<std::array<long, 4>, std::map<std::string_view, std::vector<const Face*>>> planes; /* by tilt and place */
    std::map<Colors, Vector3> found;
    const auto compare = [&](const Face& face, const Face& other) {
        if (std::abs(glm::dot(face.normal, other.corners[0] - face.corners[0])) > apart) return;
        const Patch patch = Overlap(face, other);
        // Starts a little in front of the face, so that the search does not meet the face itself.
        if (patch.area > noticed && !IsInside(faces, patch.middle + apart * face.normal, face.normal))
            found.emplace(std::minmax(face.color, other.color), patch.middle);
    };
    for (const Face& face : faces) {
        if (face.normal.y < -0.5f || (hangs && face.normal.z > 0.99f)) continue; // the floor or the wall covers it
        const Vector3 tilt = face.normal * 200.0f;
        // Counts the distance from the origin in steps of 2.5 mm, so a plane one metre away is
        // layer 400.
        const long layer = std::lround(glm::dot(face.normal, face.corners[0]) / apart);
        std::array<long, 4> plane{std::lround(tilt.x), std::lround(tilt.y), std::lround(tilt.z), layer};
        planes[plane][face.color].push_back(&face);
        // Two planes that almost touch may still be rounded to different layers, so the neighbours
        // are searched as well; compare then measures the true distance.
        for (const long near : {layer - 1, layer, layer + 1}) {
            plane[3] = near;
            if (const auto there = planes.find(plane); there != planes.end())
                for (const auto& [color, others] : there->second)
                    if (color != face.color && !found.contains(std::minmax(color, face.color)))
                        for (const Face* other : others) compare(face, *other);
        }
    }
    return found;
}
}

/*  Where two colours lie in one plane, now one is seen and now the other as the camera moves.  */
TEST(Recipes, NoTwoColoursAreSeenInOnePlane) {
    ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
    models.AddFolder("look/world/recipes");
    for (const auto& file : std::filesystem::recursive_directory_iterator("look/world/recipes")) {
        if (file.path().extension() != ".json") continue;
        const auto model = models.Get(file.path().stem().string());
        const bool hangs = model->onWall || file.path().parent_path().stem() == "walls";
        for (const auto& [colors, place] : ColorsInOnePlane(*model, hangs))
            ADD_FAILURE() << Format("{0}: {1} and {2} near {3:F2}, {4:F2}, {5:F2}", model->name, colors.first,
                                    colors.second, place.x, place.y, place.z);
    }
}
