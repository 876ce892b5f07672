/*  Finds a way over the mesh from polygon to polygon. The shortest may lead past somebody who stands where there is no
    room for two; then a way that is hardly longer is taken instead.  */
#pragma once

#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavNeighbours.h"

#include <span>

namespace engine {

class WaySearch {
public:
    static constexpr int longest = 256; /* polygons */

    WaySearch(NavMesh& mesh, const dtQueryFilter& filter, const MeshPoint& from, const MeshPoint& to);
    /*  The way leads as near to the goal as one gets; it is empty where nothing leads on.  */
    std::span<const uint32_t> Polygons() const { return way_; }
    bool IsWhole() const { return !way_.empty() && way_.back() == to_.polygon; }
    void KeepFromStanders(const NavNeighbours& others);
    /*  Whether the way is longer than need be, to keep from somebody.  */
    bool IsDetour() const { return isDetour_; }

private:
    struct Meeting {
        const NavNeighbours::Neighbour* stander;
        Vector2 from, to; /* where the way comes near him, and leaves him */
        float distance;
        uint32_t polygon;
    };
    struct Rating {
        float length = 0, cost = 0;
        std::vector<uint32_t> tight; /* polygons in which it leads past somebody without room */
    };

    std::vector<uint32_t> Find() const;
    std::vector<uint32_t> FindWithout(std::span<const uint32_t> polygons) const;
    Rating Rate(const std::vector<uint32_t>& way, const NavNeighbours& others) const;
    bool HasRoomToPass(const Meeting& meeting) const;

    NavMesh& mesh_;
    const dtQueryFilter& filter_;
    MeshPoint from_, to_;
    std::vector<uint32_t> way_;
    bool isDetour_ = false;
};

}
