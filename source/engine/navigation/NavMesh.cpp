/*
 * Keeps a Detour mesh in step with the shapes of the scenes and answers questions about walking on
 * it. Add, Remove and Follow mark the tiles that a shape touches in changes_. BuildUrgent and
 * Renew take them from there, Build makes their data, and Replace swaps it into the mesh and
 * raises version_. Nearest builds urgent tiles first, so whoever starts with it finds new ground
 * in the same frame. Detour's queries get their mask of areas as a filter from FilterFor, which
 * gives each mask a bit in the flags of the polygons.
 */
#include "engine/navigation/NavMesh.h"

#include "engine/Log.h"
#include "engine/navigation/NavMeshSource.h"
#include "engine/objects/SceneObject.h"

#include <recastnavigation/DetourAlloc.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <stdexcept>
#include <thread>

namespace engine {

namespace {
// It sizes both the node pool of the query and the buffer in Joins.
constexpr int mostSearched = 2048; /* polygons on the way to a goal */

bool IsWorking(dtStatus status) { return dtStatusSucceed(status); }

// Height is ignored. The comparison is strict, so two boxes that merely touch overlap only with a
// border above 0.
bool Overlaps(const Box& one, const Box& other, float border) {
    return one.least.x < other.most.x + border && other.least.x < one.most.x + border &&
           one.least.z < other.most.z + border && other.least.z < one.most.z + border;
}
Box BoundsOf(const NavTile& tile) {
    const Vector3 least(static_cast<float>(tile.x) * NavTile::size, 0, static_cast<float>(tile.z) * NavTile::size);
    return {least, least + Vector3(NavTile::size, 0, NavTile::size)};
}
}

NavMesh::NavMesh()
    : mesh_(dtAllocNavMesh(), dtFreeNavMesh)
    , query_(dtAllocNavMeshQuery(), dtFreeNavMeshQuery) {
    dtNavMeshParams size{};
    // The origin stays at zero, so tile x begins at x * size, which BoundsOf and Mark rely on.
    size.tileWidth = size.tileHeight = NavTile::size;
    size.maxTiles = mostTiles;
    size.maxPolys = mostPolygons;
    if (!mesh_ || !query_ || !IsWorking(mesh_->init(&size)) || !IsWorking(query_->init(mesh_.get(), mostSearched)))
        throw std::runtime_error("no memory for the walking mesh");
    // The mask of all areas thus comes first and gets bit 0; FilterFor falls back on it.
    FilterFor(allAreas);
}
NavMesh::~NavMesh() = default;

std::optional<MeshPoint> NavMesh::Nearest(const Vector3& point, float within, uint32_t areas) {
    BuildUrgent();
    const Vector3 around(within, std::max(within, NavTile::highestStep), within);
    MeshPoint found;
    query_->findNearestPoly(&point.x, &around.x, &FilterFor(areas), &found.polygon, &found.at.x);
    found.distance = glm::distance(point, found.at);
    // Detour picks polygons that touch the search box, so the point found may lie outside it. The
    // limit here is the larger of within and highestStep; who needs it closer must test the
    // distance again, as FindTightWay does.
    if (!found.polygon || found.distance > around.y) return std::nullopt;
    return found;
}

NavMesh::Edge NavMesh::NearestEdge(const MeshPoint& ground, float farthest, uint32_t areas) {
    Edge edge;
    Vector3 away{0}; // which is none from the edge itself
    // Where no wall is nearer, Detour gives the search radius itself as the distance, so a result
    // of farthest means "at least that".
    query_->findDistanceToWall(ground.polygon, &ground.at.x, farthest, &FilterFor(areas), &edge.distance, &edge.at.x,
                               &away.x);
    return edge;
}

float NavMesh::Clearance(const Vector3& place, float farthest, uint32_t areas) {
    const auto ground = Nearest(place, NavTile::cell, areas);
    return ground ? NearestEdge(*ground, farthest, areas).distance : 0;
}

std::optional<MeshPoint> NavMesh::NearestWithClearance(const Vector3& point, float within, float clearance,
                                                       uint32_t areas) {
    constexpr float onEdge = 0.01f;
    const auto ground = Nearest(point, within, areas);
    if (!ground) return std::nullopt;
    const Edge edge = NearestEdge(*ground, clearance, areas);
    if (edge.distance >= clearance) return ground;

    // On the edge itself there is no direction away from it, so the one from the point asked for
    // to the mesh is taken. If that is none either, the ground is returned as it is.
    const Vector3 inwards = (ground->at - (edge.distance > onEdge ? edge.at : point)) * Vector3(1, 0, 1);
    if (glm::length(inwards) < onEdge) return ground;
    const Vector3 direction = glm::normalize(inwards);
    const float ahead = 2 * clearance - edge.distance;
    const Vector3 end = ground->at + direction * ahead;
    float share = 1; // of the way there that is free
    Vector3 wall{0};
    query_->raycast(ground->polygon, &ground->at.x, &end.x, &FilterFor(areas), &share, &wall.x, nullptr, nullptr, 0);
    // The ray reports a huge share when it hits nothing, hence the limit of 1.
    const float width = edge.distance + ahead * std::min(share, 1.0f);
    return Nearest(ground->at + direction * (width / 2 - edge.distance), within, areas);
}

bool NavMesh::Joins(const Vector3& from, const Vector3& to, uint32_t areas) {
    constexpr float near = 1;
    const auto start = Nearest(from, near, areas), end = Nearest(to, near, areas);
    if (!start || !end) return false;
    std::array<uint32_t, mostSearched> polygons;
    int count = 0;
    query_->findPath(start->polygon, end->polygon, &start->at.x, &end->at.x, &FilterFor(areas), polygons.data(), &count,
                     mostSearched);
    // When the goal cannot be reached, findPath still gives a way to the polygon nearest to it, so
    // only the last polygon tells whether the two are joined.
    return count > 0 && polygons[static_cast<size_t>(count) - 1] == end->polygon;
}

// -------------------------------------------------------------------------------------------------- passable obstacles

bool NavMesh::IsInPassable(const Vector3& point) const {
    constexpr float reach = NavTile::agentRadius + 2 * NavTile::cell; // small pockets between them have no mesh either
    // The point is a box without size, so a shape counts when its bounds, not its exact outline,
    // come within reach.
    return std::ranges::any_of(parts_, [&](const Part& part) {
        return part.shape.isPassable && Overlaps(part.shape.Bounds(), {point, point}, reach);
    });
}

bool NavMesh::IsWallBetween(const Vector3& from, const Vector3& to) const {
    constexpr float sample = 0.1f, seam = 0.01f; // between two floors
    // For 0.25 metres this is 2, and the samples lie at 0, 0.1 and 0.2 metres from the start.
    const int last = static_cast<int>(glm::distance(from, to) / sample);
    for (int at = 0; at <= last; ++at) {
        const Vector3 point = MoveTowards(from, to, sample * static_cast<float>(at));
        if (std::ranges::none_of(parts_, [&](const Part& part) {
                return part.shape.kind == NavShape::Kind::Ground && Overlaps(part.shape.Bounds(), {point, point}, seam);
            }))
            return true;
    }
    return false;
}

const TightWay& NavMesh::TightWaysIn(uint32_t areas) {
    // The exchange notes the current version and yields the last one; if they differ, the ways
    // were made from older shapes and are dropped for all masks.
    if (std::exchange(tightVersion_, version_) != version_) tightWays_.clear();
    const auto known = tightWays_.find(areas);
    if (known != tightWays_.end()) return known->second;
    std::vector<NavShape> shapes;
    for (const Part& part : parts_) shapes.push_back(part.shape);
    return tightWays_.emplace(areas, TightWay(shapes, areas)).first->second;
}

// The first entry moves forward as long as places can be reached by walking, then the tight places
// are collected up to the next free one. If A and B can be walked to, C lies between obstacles and
// D is free behind them, the way becomes {A}, {B}, {B, C} and is returned as {B, C, D}.
std::vector<Vector3> NavMesh::FindTightWay(const Vector3& from, const Vector3& goal, uint32_t areas) {
    if (std::ranges::none_of(parts_, [](const Part& part) { return part.shape.isPassable; })) return {};
    const auto own = Nearest(from, NavTile::cell, areas);
    const bool isOnMesh = own && own->distance < NavTile::cell; // else what is nearest may lie behind a wall
    std::vector<Vector3> way{from};
    for (const Vector2& place : TightWaysIn(areas).Find({from.x, from.z}, {goal.x, goal.z})) {
        const Vector3 point(place.x, from.y, place.y);
        const auto ground = Nearest(point, NavTile::cell, areas);
        const bool isFree = ground && glm::distance(place, Vector2(ground->at.x, ground->at.z)) < NavTile::cell;
        // Once a tight place has been added, a free one restarts the way only if one can also walk
        // there from the start, which makes the squeeze needless.
        if (isFree && isOnMesh && (way.size() == 1 || Joins(from, ground->at, areas))) {
            way = {ground->at};
            continue;
        }
        way.push_back(isFree ? ground->at : point);
        if (isFree) return way;
    }
    // A single entry means that nothing tight was met, so squeezing would not help.
    if (way.size() == 1) return {};
    way.push_back(goal);
    return way;
}

// ---------------------------------------------------------------------------------------------------- what has changed

void NavMesh::Add(NavMeshSource& part) {
    const Part& added = parts_.emplace_back(Part{&part, part.GetTransform().Version(), part.GetShape()});
    Mark(added.shape, true);
}

void NavMesh::Remove(NavMeshSource& part) {
    const auto found = std::ranges::find(parts_, &part, &Part::part);
    if (found == parts_.end()) return;
    // The stored shape is marked, since the tiles were built from it, and this must come before
    // the entry is erased.
    Mark(found->shape, false);
    parts_.erase(found);
}

/*  Ground is there at once, everything else has a little time.  */
void NavMesh::Mark(const NavShape& shape, bool isUrgent) {
    const Box bounds = shape.Bounds();
    // Rounding down matters below zero: half a tile before the origin is tile -1, while a plain
    // cast would give 0.
    const auto tile = [](float at) { return static_cast<int>(std::floor(at / NavTile::size)); };
    // A shape changes the mesh beyond its own bounds, because agents keep their radius away from
    // it, so neighbouring tiles may need rebuilding too.
    constexpr float border = NavTile::agentRadius + NavTile::cell;
    for (int x = tile(bounds.least.x - border); x <= tile(bounds.most.x + border); ++x)
        for (int z = tile(bounds.least.z - border); z <= tile(bounds.most.z + border); ++z) {
            const auto known = std::ranges::find(changes_, NavTile{x, z}, &Change::tile);
            Change& change = known == changes_.end() ? changes_.emplace_back(Change{{x, z}, false}) : *known;
            // A tile that already waits keeps its turn in the queue; it can become urgent but does
            // not stop being so here.
            change.isUrgent |= isUrgent && shape.kind == NavShape::Kind::Ground;
        }
}

void NavMesh::Follow() {
    for (Part& part : parts_) {
        const uint32_t version = part.part->GetTransform().Version();
        if (version == part.version) continue;
        // Both the old and the new place are marked, or the mesh would keep a trace of the shape
        // where it was.
        Mark(part.shape, false);
        part.version = version;
        part.shape = part.part->GetShape();
        Mark(part.shape, true);
    }
}

void NavMesh::Renew() {
    BuildUrgent();
    // Urgent tiles do not count towards this limit; the rest go in the order in which they were
    // first marked.
    for (int built = 0; built < tilesInAFrame && !changes_.empty(); ++built) {
        const NavTile tile = changes_.front().tile;
        changes_.erase(changes_.begin());
        Build({&tile, 1});
    }
}

void NavMesh::BuildUrgent() {
    if (std::ranges::none_of(changes_, &Change::isUrgent)) return;
    Follow(); // what came with the ground has been moved to its place since
    std::vector<NavTile> urgent;
    // The list is gathered after Follow, which may itself have marked more urgent tiles.
    for (const Change& change : changes_)
        if (change.isUrgent) urgent.push_back(change.tile);
    Build(urgent);
    std::erase_if(changes_, &Change::isUrgent);
}

/*  Tiles do not depend on each other, so those of a new scene are shared out among all cores.  */
void NavMesh::Build(std::span<const NavTile> tiles) {
    constexpr size_t tilesForAThread = 8;
    // One is taken off for the calling thread, which builds as well.
    const size_t mostThreads = std::max(std::thread::hardware_concurrency(), 1u) - 1;
    // The shapes are copied out beforehand, so that the threads only read them and each writes
    // just the results of its own tiles.
    std::vector<std::vector<NavShape>> shapes(tiles.size());
    for (size_t at = 0; at < tiles.size(); ++at)
        for (const Part& part : parts_)
            if (Overlaps(part.shape.Bounds(), BoundsOf(tiles[at]), NavTile::border)) shapes[at].push_back(part.shape);

    std::vector<std::span<unsigned char>> built(tiles.size());
    std::atomic<size_t> next = 0;
    const auto build = [&] {
        // The atomic counter hands each index to exactly one thread.
        for (size_t at = next++; at < tiles.size(); at = next++) built[at] = tiles[at].Build(shapes[at]);
    };
    {
        // Twenty tiles get 20 / 8 = 2 helpers if there are cores enough; fewer than eight get
        // none. The helpers are joined at the end of this block, so all data is complete before
        // the mesh is touched.
        std::vector<std::jthread> helpers(std::min(tiles.size() / tilesForAThread, mostThreads));
        for (std::jthread& helper : helpers) helper = std::jthread(build);
        build();
    }
    // Only this thread changes the mesh, one tile after the other.
    for (size_t at = 0; at < tiles.size(); ++at) Replace(tiles[at], built[at]);
}

void NavMesh::Replace(const NavTile& tile, std::span<unsigned char> data) {
    const dtTileRef before = mesh_->getTileRefAt(tile.x, tile.z, 0);
    if (!before && data.empty()) return;

    ++version_;
    // Detour refuses a second tile in the same place, so the old one has to go first.
    if (before) mesh_->removeTile(before, nullptr, nullptr);
    if (data.empty()) return;
    // With this flag the mesh owns the data once the tile is added; if adding fails, it is still
    // ours and must be freed here.
    if (!IsWorking(mesh_->addTile(data.data(), static_cast<int>(data.size()), DT_TILE_FREE_DATA, 0, nullptr))) {
        dtFree(data.data());
        return Log::Error("[Walking] the ground is too large or too finely cut at {0}, {1}", BoundsOf(tile).least.x,
                          BoundsOf(tile).least.z);
    }
    // New polygons need the bits of the masks in use, or the filters would not let anybody onto
    // them.
    SetFlags(*mesh_->getTileAt(tile.x, tile.z, 0));
}

// --------------------------------------------------------------------------------------------------------------- areas

/*  A polygon has fewer flags than there are areas, so each mask that somebody uses has a flag, not each area.  */
const dtQueryFilter& NavMesh::FilterFor(uint32_t areas) {
    const auto known = std::ranges::find(filters_, areas, &Filter::areas);
    if (known != filters_.end()) return *known->filter;
    if (filters_.size() == mostFilters) {
        Log::Error("[Walking] more than {0} masks of areas are in use; somebody may walk anywhere", mostFilters);
        return *filters_.front().filter;
    }
    // The filter is allocated by itself, so references handed out earlier stay valid when the list
    // grows.
    Filter& filter = filters_.emplace_back(Filter{areas, std::make_unique<dtQueryFilter>()});
    // The third mask gets 1 << 2 = 4. The flags have 16 bits, so mostFilters cannot be larger than
    // that.
    filter.filter->setIncludeFlags(static_cast<unsigned short>(1u << (filters_.size() - 1)));
    // Tiles already in the mesh were flagged before this mask had a bit, so they are flagged
    // again; slots without a header are empty.
    for (int tile = 0; tile < mesh_->getMaxTiles(); ++tile)
        if (const dtMeshTile& each = *std::as_const(*mesh_).getTile(tile); each.header) SetFlags(each);
    return *filter.filter;
}

// It replaces all flags at once, so the caller needs the returned value to restore them. Flagging
// the tile anew overwrites what was set here.
unsigned short NavMesh::SetFlags(uint32_t polygon, unsigned short flags) {
    unsigned short before = 0;
    mesh_->getPolyFlags(polygon, &before);
    mesh_->setPolyFlags(polygon, flags);
    return before;
}

void NavMesh::SetFlags(const dtMeshTile& tile) {
    for (int at = 0; at < tile.header->polyCount; ++at) {
        dtPoly& polygon = tile.polys[at];
        const bool isLink = polygon.getType() == DT_POLYTYPE_OFFMESH_CONNECTION;
        polygon.flags = 0;
        // Links are open to each mask, whatever their area. For ground, mask 5 holds areas 0 and
        // 2: 5 >> 2 & 1 is 1, while 5 >> 1 & 1 is 0.
        for (size_t bit = 0; bit < filters_.size(); ++bit)
            if (isLink || filters_[bit].areas >> polygon.getArea() & 1)
                polygon.flags |= static_cast<unsigned short>(1u << bit);
    }
}

}
