/*
 * Turns the shapes in and near one tile into data for a Detour mesh. Ground is drawn into a field
 * of cells, obstacles are cut out of it, and Recast makes polygons from what is left. Pack then
 * adds the links and hands over one block of data. Each step reads what the one before has filled,
 * so MakePolygons must have succeeded before Pack. Build sees to that order, and to there being
 * ground at all.
 */
#include "engine/navigation/NavTile.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <cmath>
#include <memory>

namespace engine {

namespace {
constexpr float cellHeight = 0.05f;
// Must cover the same strip as NavTile::border: 5 cells of 0.1 m are its 0.5 m. One sizes the
// field, the other the space that it fills.
constexpr int borderCells = 5;
constexpr int mostCorners = 6; /* of a polygon */
constexpr float edgeError = 1; /* cells by which an edge may be off when that saves corners */
// In cells, so 0.06 square metres. Smaller regions are joined to a neighbour or dropped.
constexpr int smallestIsland = 6;

// Rounds, because a quotient such as 0.35 / 0.05 may come out just below 7 and would lose a cell
// if cut off.
int Cells(float length, float cell) { return static_cast<int>(std::lround(length / cell)); }

template <class T, T* Allocate(), void Free(T*)> struct RecastOwned : std::unique_ptr<T, void (*)(T*)> {
    RecastOwned()
        : std::unique_ptr<T, void (*)(T*)>(Allocate(), Free) {}
};

/*  Makes polygons from shapes, step by step.  */
class TileBuild {
public:
    // Only ground sets the height of the space, so without any the limits stay at their extremes.
    // Sideways it is the tile and its border: for x = 2 the tile begins at 8, and the space goes
    // from 7.5 to 12.5.
    TileBuild(const NavTile& tile, std::span<const NavShape> shapes)
        : tile_(tile)
        , shapes_(shapes) {
        float lowest = std::numeric_limits<float>::max(), highest = std::numeric_limits<float>::lowest();
        for (const NavShape& shape : shapes) {
            if (shape.kind != NavShape::Kind::Ground) continue;
            const Box bounds = shape.Bounds();
            lowest = std::min(lowest, bounds.least.y);
            highest = std::max(highest, bounds.most.y);
        }
        const Vector2 corner = Vector2(tile.x, tile.z) * NavTile::size;
        space_.least = {corner.x - NavTile::border, lowest, corner.y - NavTile::border};
        space_.most = {corner.x + NavTile::size + NavTile::border, highest + 1,
                       corner.y + NavTile::size + NavTile::border};
    }

    // False as soon as a step fails, and also when obstacles leave no polygon. Cutting comes
    // before the regions, which form only from cells that are still open.
    bool MakePolygons() {
        return DrawGround() && CutObstacles() &&
               rcBuildRegionsMonotone(&context_, *open_, borderCells, smallestIsland, smallestIsland) &&
               rcBuildContours(&context_, *open_, edgeError, 0, *outlines_) &&
               rcBuildPolyMesh(&context_, *outlines_, mostCorners, *polygons_) && polygons_->npolys > 0;
    }

    std::span<unsigned char> Pack() {
        for (int at = 0; at < polygons_->npolys; ++at) polygons_->areas[at] -= 1; // 0 was for no ground
        // Before the pointers below are taken, as the vectors move their contents when they grow.
        AddLinks();

        dtNavMeshCreateParams from{};
        from.verts = polygons_->verts;
        from.vertCount = polygons_->nverts;
        from.polys = polygons_->polys;
        from.polyAreas = polygons_->areas;
        from.polyFlags = polygons_->flags;
        from.polyCount = polygons_->npolys;
        from.nvp = polygons_->nvp;
        from.offMeshConVerts = passageEnds_.data();
        from.offMeshConRad = passageReaches_.data();
        from.offMeshConDir = passageWays_.data();
        from.offMeshConAreas = passageAreas_.data();
        from.offMeshConFlags = passageFlags_.data();
        from.offMeshConUserID = passageIds_.data();
        from.offMeshConCount = static_cast<int>(passageReaches_.size());
        from.walkableHeight = NavTile::agentHeight;
        from.walkableRadius = NavTile::agentRadius;
        from.walkableClimb = NavTile::highestStep;
        from.tileX = tile_.x;
        from.tileY = tile_.z;
        // Not from space_: Recast has taken the border off again, so these are the bounds of the
        // tile itself, 8 to 12 for x = 2.
        std::copy_n(polygons_->bmin, 3, from.bmin);
        std::copy_n(polygons_->bmax, 3, from.bmax);
        // Heights are stored relative to this bound, so lowering it lowers the whole mesh. The
        // lowest floor ends at height 1 in cells, and comes back to where it was drawn.
        from.bmin[1] -= cellHeight; // a floor fills the cell above it
        from.cs = NavTile::cell;
        from.ch = cellHeight;
        from.buildBvTree = true;

        unsigned char* data = nullptr;
        int size = 0;
        if (!dtCreateNavMeshData(&from, &data, &size)) return {};
        return {data, static_cast<size_t>(size)};
    }

private:
    bool DrawGround() {
        constexpr int width = NavTile::cells + 2 * borderCells;
        if (!rcCreateHeightfield(&context_, *drawn_, width, width, &space_.least.x, &space_.most.x, NavTile::cell,
                                 cellHeight))
            return false;
        for (const NavShape& shape : shapes_) {
            if (shape.kind != NavShape::Kind::Ground) continue;
            const auto& [a, b, c, d] = shape.corners;
            // Shifted by one because Recast takes area 0 for closed; Pack shifts it back. Recast's
            // spans keep six bits of it, so a shape's area may go from 0 to 62.
            const auto area = static_cast<unsigned char>(shape.area + 1);
            // Two triangles that share the diagonal from a to c, so the corners must go round the
            // shape in order.
            if (!rcRasterizeTriangle(&context_, &a.x, &b.x, &c.x, area, *drawn_) ||
                !rcRasterizeTriangle(&context_, &a.x, &c.x, &d.x, area, *drawn_))
                return false;
        }
        // In cells: neighbours connect where 36 are clear above them and the step is 7 at most. No
        // slope is tested, only these steps.
        return rcBuildCompactHeightfield(&context_, Cells(NavTile::agentHeight, cellHeight),
                                         Cells(NavTile::highestStep, cellHeight), *drawn_, *open_);
    }

    bool CutObstacles() {
        for (const NavShape& shape : shapes_) {
            if (shape.kind != NavShape::Kind::Obstacle) continue;
            const Box bounds = shape.Bounds();
            // Passable obstacles are cut out like the others. The limits in height leave other
            // storeys alone: an obstacle lying flat at 0 does not touch a floor at 3.
            rcMarkConvexPolyArea(&context_, &shape.corners[0].x, static_cast<int>(shape.corners.size()),
                                 bounds.least.y - NavTile::highestStep, bounds.most.y + NavTile::agentHeight,
                                 RC_NULL_AREA, *open_);
        }
        // After the obstacles, so that the 2 cells of distance are kept from them as well as from
        // the edge of the ground. The border is wider than that, so the tile's own edge does not
        // shrink.
        return rcErodeWalkableArea(&context_, Cells(NavTile::agentRadius, NavTile::cell), *open_);
    }

    // Each link adds six floats to the ends and one entry to each other list; Detour reads them by
    // the same index. A link that reaches into another tile may be given to both, since Detour
    // stores it only where it starts.
    void AddLinks() {
        for (const NavShape& shape : shapes_) {
            if (shape.kind != NavShape::Kind::Link) continue;
            for (size_t end = 0; end < 2; ++end)
                passageEnds_.insert(passageEnds_.end(),
                                    {shape.corners[end].x, shape.corners[end].y, shape.corners[end].z});
            passageReaches_.push_back(NavTile::linkReach);
            passageWays_.push_back(DT_OFFMESH_CON_BIDIR);
            passageAreas_.push_back(static_cast<unsigned char>(shape.area));
            passageFlags_.push_back(0);
            // The user id carries the flag through Detour, as 1 or 0.
            passageIds_.push_back(shape.waits);
        }
    }

    const NavTile& tile_;
    std::span<const NavShape> shapes_;
    Box space_;
    rcContext context_{false};
    RecastOwned<rcHeightfield, rcAllocHeightfield, rcFreeHeightField> drawn_;
    RecastOwned<rcCompactHeightfield, rcAllocCompactHeightfield, rcFreeCompactHeightfield> open_;
    RecastOwned<rcContourSet, rcAllocContourSet, rcFreeContourSet> outlines_;
    RecastOwned<rcPolyMesh, rcAllocPolyMesh, rcFreePolyMesh> polygons_;
    std::vector<float> passageEnds_, passageReaches_;
    std::vector<unsigned char> passageWays_, passageAreas_;
    std::vector<unsigned short> passageFlags_;
    std::vector<unsigned int> passageIds_;
};
}

std::span<unsigned char> NavTile::Build(std::span<const NavShape> shapes) const {
    const bool hasGround =
        std::ranges::any_of(shapes, [](const NavShape& shape) { return shape.kind == NavShape::Kind::Ground; });
    if (!hasGround) return {};
    TileBuild build(*this, shapes);
    if (!build.MakePolygons()) return {};
    return build.Pack();
}

}
