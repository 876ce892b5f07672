/*  One square tile of the navigation mesh. It is rebuilt when something in it or close to it changes.  */
#pragma once

#include "engine/navigation/NavShape.h"

#include <span>
#include <vector>

namespace engine {

struct NavTile {
    static constexpr int cells = 40;
    static constexpr float cell = 0.1f;
    static constexpr float size = cells * cell;

    static constexpr float agentRadius = 0.2f; /* how far the mesh keeps from walls and obstacles */
    static constexpr float agentHeight = 1.8f;
    static constexpr float highestStep = 0.35f;
    static constexpr float linkReach = 0.6f; /* how far its ends may lie from the mesh */
    static constexpr float border = 0.5f;    /* what lies so near outside matters too */

    int x = 0, z = 0;
    auto operator<=>(const NavTile&) const = default;

    /*  Data for the mesh that the caller frees with dtFree; none when nobody can walk there.  */
    std::span<unsigned char> Build(std::span<const NavShape> shapes) const;
};

}
