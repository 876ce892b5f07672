/*  Puts a skinned mesh together from nets of points (skin, cloth, hair) and from flat pieces.  */
#pragma once

#include "engine/drawing/Mesh.h"
#include "engine/drawing/people/Skeleton.h"

#include <optional>
#include <vector>

namespace engine {

/*  A place of the body at rest, and how it bends.  */
struct SkinPoint {
    Vector3 place{0};
    Joint joint = Joint::Hips;
    float weight = 1;
    float shade = 1;
};

/*  A net of rows that have as many points each. The quads between them have the colour of their row, if their column
    has none.  */
struct SkinNet {
    size_t columns = 0;
    std::vector<SkinPoint> points = {};
    std::vector<Vector3> rowColors = {};
    std::vector<std::optional<Vector3>> columnColors = {};
    bool round = true;   /* the last column meets the first one */
    bool turned = false; /* the points run the other way round */
};

class SkinWeaver {
public:
    explicit SkinWeaver(const Skeleton& skeleton)
        : skeleton_(skeleton) {}

    /*  Adds a net with smooth normals: at each place the sum of those of all the net's triangles there, by their
        area.  */
    void Add(const SkinNet& net);
    uint16_t AddVertex(const SkinPoint& point, const Vector3& normal, const Vector3& color);
    void AddTriangle(uint16_t a, uint16_t b, uint16_t c) { mesh_.triangles.insert(mesh_.triangles.end(), {a, b, c}); }

    SkinnedMesh Finish() { return std::move(mesh_); }

private:
    const Skeleton& skeleton_;
    SkinnedMesh mesh_;
};

}
