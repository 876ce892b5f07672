/*
 * Holds one walker's way as a Detour corridor, a chain of polygons from his place to the goal,
 * together with the walls close to him. StandAt sets him on the mesh and Find lays a way into the
 * corridor; then Corners reads the next turns from it, MoveTo takes his place along it and Cross
 * carries it over a link. Walls starts from the corridor's first polygon, so it depends on the
 * place being kept up to date.
 */
#include "engine/navigation/NavPath.h"

#include <recastnavigation/DetourCommon.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <algorithm>

namespace engine {

namespace {
constexpr float straightened = 8; /* metres ahead in which the way is made straighter while somebody walks it */
constexpr float wallSight = 1;
/*  In so many metres from a corner the wall holds up those less and less who go round it.  */
constexpr float wayRound = 0.2f, slackAtCorner = 0.3f;
}

NavPath::NavPath(NavMesh& mesh)
    : mesh_(mesh)
    , filter_(&mesh.FilterFor(allAreas)) {
    corridor_.init(WaySearch::longest);
}

// Forgetting the walls as well makes the next call of Walls gather them anew, even if he was set
// down close to where he stood.
void NavPath::StandAt(const MeshPoint& ground) {
    corridor_.reset(ground.polygon, &ground.at.x);
    boundary_.reset();
    hasPath_ = false;
}

void NavPath::Drop() {
    const Vector3 at = At();
    corridor_.reset(corridor_.getFirstPoly(), &at.x);
    hasPath_ = false;
}

// If there is no way at all, the corridor keeps its old polygons and only hasPath_ tells that they
// lead nowhere; the next real move in MoveTo cuts them off.
PathStatus NavPath::Find(const MeshPoint& goal, const NavNeighbours* others) {
    WaySearch search(mesh_, *filter_, {At(), 0, corridor_.getFirstPoly()}, goal);
    if (others) search.KeepFromStanders(*others);
    const std::span<const uint32_t> way = search.Polygons();
    isDetour_ = search.IsDetour();
    hasPath_ = !way.empty();
    if (!hasPath_) return PathStatus::Invalid;

    Vector3 end = goal.at;
    // The corridor's target has to lie on its last polygon, so a way that stops short ends at the
    // point there nearest to the goal.
    if (!search.IsWhole()) mesh_.Query().closestPointOnPoly(way.back(), &goal.at.x, &end.x, nullptr);
    corridor_.setCorridor(&end.x, way.data(), static_cast<int>(way.size()));
    return search.IsWhole() ? PathStatus::Complete : PathStatus::Partial;
}

/*  The way begins with his own place. A corner is passed only when he is exactly there: a little before it, the ground
    that leads on may still be closed to him.  */
std::span<const NavPath::Corner> NavPath::Corners() {
    // One place more than is handed out, because Detour puts his own place first and the loop
    // drops it. It is kept only if it is a link's entry, where he has to cross now.
    float places[(mostCorners + 1) * 3];
    unsigned char flags[mostCorners + 1];
    uint32_t polygons[mostCorners + 1];
    int found = 0;
    mesh_.Query().findStraightPath(corridor_.getPos(), corridor_.getTarget(), corridor_.getPath(),
                                   corridor_.getPathCount(), places, flags, polygons, &found, mostCorners + 1);
    size_t count = 0;
    for (int at = 0; at < found; ++at) {
        const bool isLink = (flags[at] & DT_STRAIGHTPATH_OFFMESH_CONNECTION) != 0;
        if (at == 0 && !isLink) continue;
        corners_[count++] = {{places[at * 3], places[at * 3 + 1], places[at * 3 + 2]},
                             isLink,
                             (flags[at] & DT_STRAIGHTPATH_END) != 0,
                             polygons[at]};
        // Nothing behind a link counts until Cross has taken him to its other end.
        if (isLink || count == corners_.size()) break;
    }
    // Aims at the second corner if there is one, to cut off polygons that a straight line makes
    // needless. The corners already noted stay as they are; a shorter way shows at the next call.
    if (count > 0)
        corridor_.optimizePathVisibility(&corners_[std::min<size_t>(1, count - 1)].at.x, straightened, &mesh_.Query(),
                                         filter_);
    cornerCount_ = count;
    return KnownCorners();
}

Vector3 NavPath::MoveTo(const Vector3& point, float tolerance) {
    // Within the tolerance the corridor stays where it was, so At() may lag behind the point
    // returned.
    if (glm::distance(point, At()) <= tolerance) return point;
    const int before = corridor_.getPathCount();
    corridor_.movePosition(&point.x, &mesh_.Query(), filter_);
    // More polygons than before mean that he was pushed off the way and the corridor grew back to
    // him. A local search then looks for a shorter link to it, but not on a detour: it knows
    // nothing of the standers and could lead him back past them.
    const bool isBesideWay = hasPath_ && corridor_.getPathCount() > before;
    if (isBesideWay && !isDetour_) corridor_.optimizePathTopology(&mesh_.Query(), filter_);
    // Without a goal the polygons he crosses would pile up as a way back to the old target.
    if (!hasPath_) Drop();
    return At();
}

// Cuts off the way up to and including the link and sets the corridor's place at the far end at
// once, before anybody has moved there. Gives none if that fails, for instance if the link is not
// on the way.
std::optional<NavPath::Crossing> NavPath::Cross(const Corner& link) {
    uint32_t around[2];
    Vector3 start, end;
    if (!corridor_.moveOverOffmeshConnection(link.polygon, around, &start.x, &end.x, &mesh_.Query()))
        return std::nullopt;
    const dtNavMesh& mesh = *mesh_.Query().getAttachedNavMesh();
    return Crossing{end, mesh.getOffMeshConnectionByRef(link.polygon)->userId != 0};
}

/*  Whether one goes round the end of that wall: no other goes on from there, straight or towards him.  */
bool NavPath::IsCorner(int wall, const Vector2& end, const Vector2& intoWall) const {
    constexpr float touching = 0.02f, straight = 0.1f; /* metres; share of a length */
    for (int next = 0; next < boundary_.getSegmentCount(); ++next) {
        const float* const ends = boundary_.getSegment(next);
        const Vector2 one(ends[0], ends[2]), other(ends[3], ends[5]);
        for (const auto& [near, far] : {std::pair(one, other), std::pair(other, one)}) {
            const bool beginsThere = next != wall && glm::distance(near, end) < touching;
            // A wall 2 metres long that goes on from this end must lead at least 0.2 metres
            // deeper, away from him, to leave the corner open. Either of its ends may be the one
            // that touches.
            if (beginsThere && glm::dot(far - near, intoWall) < straight * glm::distance(near, far)) return false;
        }
    }
    return true;
}

std::span<const NavPath::Wall> NavPath::Walls(const Vector3& at) {
    const Vector2 here(at.x, at.z), seenFrom(boundary_.getCenter()[0], boundary_.getCenter()[2]);
    // Gathered again after a quarter of a metre, or when a polygon they came from is no longer
    // valid.
    if (glm::distance(here, seenFrom) > wallSight / 4 || !boundary_.isValid(&mesh_.Query(), filter_))
        boundary_.update(corridor_.getFirstPoly(), &at.x, wallSight, &mesh_.Query(), filter_);
    size_t count = 0;
    for (int wall = 0; wall < boundary_.getSegmentCount() && count < mostWalls; ++wall) {
        const float* const ends = boundary_.getSegment(wall);
        const Vector2 from(ends[0], ends[2]), along = Vector2(ends[3], ends[5]) - from, way = here - from;
        const float length = glm::length(along), place = glm::dot(way, along) / length;
        const bool isBeyondEnds = place <= 0 || place >= length; // one may go round them
        const Vector2 towards = Vector2(-along.y, along.x) / length;
        const float distance = -glm::dot(way, towards);
        // Somebody less than a cell behind the wall still counts as touching it, with distance 0,
        // so that it goes on holding him.
        if (isBeyondEnds || distance < -NavTile::cell) continue;
        const float toEnd = std::min(place, length - place);
        const Vector2 end = place < length / 2 ? from : from + along;
        const float slack =
            toEnd < wayRound && IsCorner(wall, end, towards) ? slackAtCorner * (1 - toEnd / wayRound) : 0;
        // The slack grows towards the end of the wall: 0.05 metres from it, it is 0.3 * (1 - 0.05
        // / 0.2) = 0.225, and from 0.2 metres on there is none.
        walls_[count++] = {towards, std::max(distance, 0.0f) + slack};
    }
    // The span looks into walls_, which the next call overwrites.
    return std::span(walls_).first(count);
}

}
