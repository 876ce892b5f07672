/*
 * Weaves nets of points into one skinned mesh. Add first gathers a net's triangles and sums their
 * normals by place, and only then writes vertices, because a normal is complete only after the
 * last triangle. AddVertex stores each point relative to its joint, and its numbers run on over
 * everything added before.
 */
#include "engine/drawing/people/SkinWeaver.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
/*  Points at the same place (to a fifth of a millimetre) get the number of the first of them.  */
std::vector<uint32_t> FindSamePlaces(const std::vector<SkinPoint>& points) {
    std::vector<std::pair<uint64_t, uint32_t>> places;
    for (const SkinPoint& point : points) {
        uint64_t key = 0;
        // Each axis takes 21 bits of the key: 0.5 becomes 2500 steps plus 1048576, which keeps
        // negative places positive. Places must stay within about 209 units of the origin, or they
        // wrap.
        for (int axis = 0; axis < 3; ++axis)
            key = key << 21 | (static_cast<uint64_t>(std::lround(point.place[axis] * 5000) + (1 << 20)) & 0x1fffff);
        places.emplace_back(key, static_cast<uint32_t>(places.size()));
    }
    // Pairs with equal keys are sorted by number, so each run starts with its lowest one, which
    // the loop below hands on along the run.
    std::sort(places.begin(), places.end());
    std::vector<uint32_t> first(points.size());
    for (size_t i = 0; i < places.size(); ++i) {
        const bool same = i > 0 && places[i].first == places[i - 1].first;
        first[places[i].second] = same ? first[places[i - 1].second] : places[i].second;
    }
    return first;
}
}

void SkinWeaver::Add(const SkinNet& net) {
    struct Triangle {
        std::array<size_t, 3> corners;
        Vector3 color;
    };
    const std::vector<uint32_t> same = FindSamePlaces(net.points);
    std::vector<Vector3> normals(net.points.size(), Vector3(0));
    std::vector<Triangle> triangles;
    const auto add = [&](size_t a, size_t b, size_t c, const Vector3& color) {
        const Vector3& from = net.points[a].place;
        // Its length is twice the triangle's area, which gives large triangles more say in the
        // sum.
        const Vector3 normal = glm::cross(net.points[b].place - from, net.points[c].place - from);
        // Where a row closes to a single point, one half of each quad has no area and is dropped.
        if (glm::length(normal) < 1e-7f) return;
        // Summing by place instead of by point leaves no crease where a net meets itself.
        for (const size_t corner : {a, b, c}) normals[same[corner]] += normal;
        triangles.push_back({{a, b, c}, color});
    };
    // There is one colour per row of quads, so the net needs one more row of points: 8 columns and
    // 3 colours take 32 points and give up to 48 triangles when round.
    for (size_t row = 0; row < net.rowColors.size(); ++row)
        for (size_t column = 0; column < (net.round ? net.columns : net.columns - 1); ++column) {
            const size_t next = (column + 1) % net.columns;
            const size_t low = row * net.columns, high = low + net.columns;
            std::array<size_t, 4> quad{low + column, low + next, high + next, high + column};
            // Reversing the corners flips the normals along with the winding.
            if (net.turned) std::reverse(quad.begin(), quad.end());
            const bool striped = !net.columnColors.empty() && net.columnColors[column];
            const Vector3& color = striped ? *net.columnColors[column] : net.rowColors[row];
            add(quad[0], quad[1], quad[2], color);
            add(quad[0], quad[2], quad[3], color);
        }

    /*  A place keeps its vertex as long as the colour stays the same.  */
    struct Known {
        // Not a colour that is used, so the first triangle at a place makes a vertex.
        Vector3 color{-1};
        uint16_t vertex = 0;
    };
    std::vector<Known> known(net.points.size());
    for (const Triangle& triangle : triangles)
        for (const size_t corner : triangle.corners) {
            const size_t place = same[corner];
            // Only the latest colour is remembered. A new one gets its own vertex with the same
            // normal, so the shading stays smooth across a colour border.
            if (known[place].color != triangle.color)
                known[place] = {triangle.color,
                                AddVertex(net.points[corner], glm::normalize(normals[place]), triangle.color)};
            mesh_.triangles.push_back(known[place].vertex);
        }
}

uint16_t SkinWeaver::AddVertex(const SkinPoint& point, const Vector3& normal, const Vector3& color) {
    const Vector3 paint = color * point.shade;
    // Starts from the first point, as the origin would otherwise count as part of the bounds.
    if (mesh_.vertices.empty()) mesh_.bounds = {point.place, point.place};
    mesh_.bounds.Add(point.place);
    // The bounds stay in the space of the resting body, while the vertex is relative to its
    // joint's rest place.
    mesh_.vertices.push_back({.place = point.place - skeleton_[point.joint].rest,
                              .normal = PackNormal(normal),
                              .color = {PackHalf(paint.x), PackHalf(paint.y), PackHalf(paint.z)},
                              .joint = static_cast<uint8_t>(point.joint),
                              .weight = static_cast<uint8_t>(std::lround(point.weight * 255))});
    // Numbers have 16 bits, so a mesh must not exceed 65536 vertices.
    return static_cast<uint16_t>(mesh_.vertices.size() - 1);
}

}
