/*  The navigation mesh: the walkable polygons, kept clear of walls and obstacles. It follows what the scenes hold
    (see NavMeshSource): new ground is there at once, and tiles in which something has changed are rebuilt, a few in
    each frame, while agents walk on.

    Ground lies in areas that the project's data names (see Layers). Whoever asks says by a mask in which of them.  */
#pragma once

#include "engine/navigation/NavTile.h"
#include "engine/navigation/TightWay.h"

#include <map>
#include <memory>
#include <optional>
#include <vector>

class dtNavMesh;
class dtNavMeshQuery;
struct dtMeshTile;
class dtQueryFilter;

namespace engine {

class NavMeshSource;

constexpr uint32_t allAreas = ~0u;

struct MeshPoint {
    Vector3 at{0};
    float distance = 0; /* from where it was looked for */
    uint32_t polygon = 0;
};

class NavMesh {
public:
    NavMesh();
    NavMesh(const NavMesh&) = delete;
    ~NavMesh();

    /*  None when there is no ground of these areas so near.  */
    std::optional<MeshPoint> Nearest(const Vector3& point, float within, uint32_t areas = allAreas);
    /*  How far it is to the nearest edge of the mesh, if that is nearer than `farthest`; 0 where nobody can walk.  */
    float Clearance(const Vector3& place, float farthest, uint32_t areas = allAreas);
    /*  Does what Nearest does, but stays so far away from the edge; half-way between two edges where it is narrow.  */
    std::optional<MeshPoint> NearestWithClearance(const Vector3& point, float within, float clearance,
                                                  uint32_t areas = allAreas);
    /*  Whether one can walk from the one to the other.  */
    bool Joins(const Vector3& from, const Vector3& to, uint32_t areas = allAreas);
    /*  Whether the mesh is missing there only because of passable obstacles.  */
    bool IsInPassable(const Vector3& point) const;
    /*  Whether there is no ground at all on a part of the straight line.  */
    bool IsWallBetween(const Vector3& from, const Vector3& to) const;
    /*  Helps somebody whose way to the goal is closed by passable obstacles: it gives the next place where he can
        squeeze through them. It begins where the mesh ends, or at himself if he is among them, and ends where he can
        walk on, or at the goal. None when that does not help.  */
    std::vector<Vector3> FindTightWay(const Vector3& from, const Vector3& goal, uint32_t areas);

    void Add(NavMeshSource& part);
    void Remove(NavMeshSource& part);
    /*  Looks which parts have moved. Call it once a frame.  */
    void Follow();
    /*  Makes anew what has changed. Call it once in each frame in which somebody walks.  */
    void Renew();
    /*  Goes up when a square of the mesh is made anew: what one knows of polygons may not hold any more.  */
    uint32_t Version() const { return version_; }

    /*  Sets the flags of a polygon: those of the masks that may walk on it, see FilterFor. Returns what they were.  */
    unsigned short SetFlags(uint32_t polygon, unsigned short flags);

    dtNavMeshQuery& Query() { return *query_; }
    const dtQueryFilter& FilterFor(uint32_t areas);

private:
    static constexpr int mostTiles = 1024, mostPolygons = 1024; /* in all; in a tile */
    static constexpr int tilesInAFrame = 2;
    static constexpr size_t mostFilters = 16;

    struct Part {
        NavMeshSource* part;
        uint32_t version; /* of its place */
        NavShape shape;
    };
    struct Change {
        NavTile tile;
        bool isUrgent;
    };
    struct Filter {
        uint32_t areas;
        std::unique_ptr<dtQueryFilter> filter;
    };

    struct Edge {
        float distance = 0;
        Vector3 at{0};
    };
    Edge NearestEdge(const MeshPoint& ground, float farthest, uint32_t areas);
    const TightWay& TightWaysIn(uint32_t areas);
    void Mark(const NavShape& shape, bool isUrgent);
    void BuildUrgent();
    void Build(std::span<const NavTile> tiles);
    void Replace(const NavTile& tile, std::span<unsigned char> data);
    void SetFlags(const dtMeshTile& tile);

    std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)> mesh_;
    std::unique_ptr<dtNavMeshQuery, void (*)(dtNavMeshQuery*)> query_;
    std::vector<Part> parts_;
    std::vector<Change> changes_; /* first come, first served */
    std::vector<Filter> filters_; /* each has a bit in the flags of the polygons */
    uint32_t version_ = 0;

    std::map<uint32_t, TightWay> tightWays_; /* by the areas for which they were asked, in this version */
    uint32_t tightVersion_ = 0;
};

}
