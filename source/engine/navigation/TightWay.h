/*  The search for a way between and through passable obstacles, for somebody who has no other: from the navigation mesh
    they are cut out whole. It runs on a grid over the shapes of the mesh. Free ground is cheap, the gap between two
    obstacles costs more, and the way through one most. Walls and all other obstacles stay closed.

        for (const Vector2& point : TightWay(shapes, areas).Find(from, to)) …  */
#pragma once

#include "engine/navigation/NavShape.h"

#include <span>
#include <vector>

namespace engine {

class TightWay {
public:
    TightWay(std::span<const NavShape> shapes, uint32_t areas);

    /*  Places on the ground, as x and z, from near the one to near the other. None when walls are between them.  */
    std::vector<Vector2> Find(const Vector2& from, const Vector2& to) const;

private:
    static constexpr float step = 0.25f;                                  /* metres between two points of the grid */
    static constexpr uint8_t closed = 0, free = 1, gap = 6, through = 30; /* what a metre costs */

    /*  Sets what the points in the shape cost, and those within the margin round it,
        unless they cost more or are closed.  */
    void Mark(const NavShape& shape, float margin, uint8_t cost);
    void CloseEdges();

    int PointNear(const Vector2& place) const;
    Vector2 PlaceOf(int point) const { return corner_ + Vector2(point % width_, point / width_) * step; }

    Vector2 corner_{0};
    int width_ = 0, depth_ = 0;
    std::vector<uint8_t> costs_;
};

}
