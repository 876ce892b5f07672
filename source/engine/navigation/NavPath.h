/*  A path corridor: the polygon on which an agent stands, and those that lead to its goal. It adjusts itself when
    the agent is pushed off its line.

        path.Find(goal);
        const Vector3 next = path.Corners().front().at;
        at = path.MoveTo(at + step);                     // as far as the ground goes  */
#pragma once

#include "engine/navigation/WaySearch.h"

#include <recastnavigation/DetourLocalBoundary.h>
#include <recastnavigation/DetourPathCorridor.h>

#include <array>
#include <span>

namespace engine {

enum class PathStatus : uint8_t { Complete, Partial, Invalid };

class NavPath {
public:
    explicit NavPath(NavMesh& mesh);

    void SetAreas(uint32_t areas) { filter_ = &mesh_.FilterFor(areas); }
    Vector3 At() const { return {corridor_.getPos()[0], corridor_.getPos()[1], corridor_.getPos()[2]}; }
    /*  Forgets the way.  */
    void StandAt(const MeshPoint& ground);
    /*  False where only passable obstacles are.  */
    bool IsOnMesh() const { return corridor_.getFirstPoly() != 0; }
    /*  Finds the way to the goal, or as near to it as one gets. None and "Invalid" where nothing leads on. It keeps
        away from others who stand where it is narrow, if they are given.  */
    PathStatus Find(const MeshPoint& goal, const NavNeighbours* others = nullptr);
    bool HasPath() const { return hasPath_; }
    void Drop();
    /*  Whether the mesh still has all of its polygons.  */
    bool IsValid() { return corridor_.isValid(WaySearch::longest, &mesh_.Query(), filter_); }

    struct Corner {
        Vector3 at{0};
        bool isLink = false, isEnd = false;
        uint32_t polygon = 0;
    };
    /*  The next few, in a straight line from one to the other.  */
    std::span<const Corner> Corners();
    /*  The corners as they were the last time.  */
    std::span<const Corner> KnownCorners() const { return std::span(corners_).first(cornerCount_); }
    /*  Takes the point as it is if that lies no further than the tolerance from its place.  */
    Vector3 MoveTo(const Vector3& point, float tolerance = 0);

    struct Crossing {
        Vector3 end{0};
        bool waits = false;
    };
    /*  Goes on behind the link.  */
    std::optional<Crossing> Cross(const Corner& link);

    /*  A wall, seen from a point on the ground; as x and z.  */
    struct Wall {
        Vector2 towards{0};
        float distance = 0;
    };
    std::span<const Wall> Walls(const Vector3& at);

private:
    static constexpr int mostCorners = 4;
    static constexpr size_t mostWalls = 8;

    bool IsCorner(int wall, const Vector2& end, const Vector2& intoWall) const;

    NavMesh& mesh_;
    const dtQueryFilter* filter_;
    dtPathCorridor corridor_;
    dtLocalBoundary boundary_;
    std::array<Corner, mostCorners> corners_;
    size_t cornerCount_ = 0;
    std::array<Wall, mostWalls> walls_;
    bool hasPath_ = false;
    bool isDetour_ = false; /* which must not be shortened */
};

}
