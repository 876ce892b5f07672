/*
 * Searches the mesh for a way as a list of polygons, and then for a better one if people stand
 * where the first is narrow. The constructor finds the shortest way. KeepFromStanders rates it,
 * closes the polygons where somebody blocks it, searches again and keeps the cheapest. Closing
 * changes the flags of the shared mesh for the length of one search, so no other search may run
 * meanwhile.
 */
#include "engine/navigation/WaySearch.h"

#include "engine/navigation/NavMover.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <algorithm>
#include <numbers>
#include <ranges>
#include <tuple>

namespace engine {

namespace {
constexpr float elbowRoom = 0.35f; /* metres between two who pass each other */
// A way of 10 m past one such person costs 13, so a free one of 12 m is preferred.
constexpr float detour = 3;        /* metres that one rather walks than to squeeze past somebody */
// The first way counts, so at most three more searches follow.
constexpr int mostWays = 4;        /* that are compared */
// Detour stops when the list is full; a way with more places is rated only as far as that.
constexpr int mostPlaces = 128;    /* on a way */

Vector2 Flat(const float* place) { return {place[0], place[2]}; }

/*  Polygons that nobody finds while it lives.  */
class Closed {
public:
    Closed(NavMesh& mesh, std::span<const uint32_t> polygons)
        : mesh_(mesh) {
        for (const uint32_t polygon : polygons) flags_.emplace_back(polygon, mesh.SetFlags(polygon, 0));
    }
    // A copy would put the flags back too early, when it goes.
    Closed(const Closed&) = delete;
    ~Closed() { // backwards: of one that is there twice, the first flags are the true ones
        for (const auto& [polygon, flags] : std::views::reverse(flags_)) mesh_.SetFlags(polygon, flags);
    }

private:
    NavMesh& mesh_;
    std::vector<std::pair<uint32_t, unsigned short>> flags_;
};
}

// Find reads the four members before way_, so the class must declare them ahead of it.
WaySearch::WaySearch(NavMesh& mesh, const dtQueryFilter& filter, const MeshPoint& from, const MeshPoint& to)
    : mesh_(mesh)
    , filter_(filter)
    , from_(from)
    , to_(to)
    , way_(Find()) {}

std::vector<uint32_t> WaySearch::Find() const {
    std::vector<uint32_t> way(longest);
    int count = 0;
    // If the goal can't be reached, Detour gives the way to the polygon nearest to it, so the last
    // polygon tells whether the way is whole.
    mesh_.Query().findPath(from_.polygon, to_.polygon, &from_.at.x, &to_.at.x, &filter_, way.data(), &count, longest);
    way.resize(static_cast<size_t>(count));
    return way;
}

void WaySearch::KeepFromStanders(const NavNeighbours& others) {
    if (!IsWhole()) return;
    Rating best = Rate(way_, others);
    std::vector<uint32_t> tight = best.tight;
    // Goes on only while the last round has found new tight polygons, as the same ones would give
    // the same way. With costs of 16 for the first and 15 for the second way, a third of 15.5 m
    // ends the search.
    for (int ways = 1, known = 0; ways < mostWays && known < std::ssize(tight); ++ways) {
        known = static_cast<int>(tight.size());
        std::vector<uint32_t> way = FindWithout(tight);
        if (way.empty() || way.back() != to_.polygon) return;
        Rating rating = Rate(way, others);
        // The cost is never below the length, so this way can't win, and closing still more
        // polygons is not likely to give a shorter one.
        if (rating.length >= best.cost) return;
        // Even if the way is then rejected, so that the next search avoids its tight places too.
        tight.insert(tight.end(), rating.tight.begin(), rating.tight.end());
        if (rating.cost >= best.cost) continue;
        best = std::move(rating);
        way_ = std::move(way);
        isDetour_ = true;
    }
}

std::vector<uint32_t> WaySearch::FindWithout(std::span<const uint32_t> polygons) const {
    // Lives until the result is there. The flags are back before the way is rated, so
    // HasRoomToPass sees these polygons as ground.
    const Closed closed(mesh_, polygons);
    return Find();
}

/*  Nobody minds those beside whom he stands already, or will stand.  */
WaySearch::Rating WaySearch::Rate(const std::vector<uint32_t>& way, const NavNeighbours& others) const {
    float places[mostPlaces * 3];
    uint32_t polygons[mostPlaces];
    int count = 0;
    // With a place at every crossing, each stretch lies in one polygon, the one noted at its
    // beginning.
    mesh_.Query().findStraightPath(&from_.at.x, &to_.at.x, way.data(), static_cast<int>(way.size()), places, nullptr,
                                   polygons, &count, mostPlaces, DT_STRAIGHTPATH_ALL_CROSSINGS);
    Rating rating;
    std::vector<Meeting> meetings;
    for (int at = 0; at + 1 < count; ++at) {
        const Vector2 from = Flat(&places[at * 3]), to = Flat(&places[at * 3 + 3]);
        const float length = glm::distance(from, to);
        if (length == 0) continue;
        rating.length += length;
        const Vector2 along = (to - from) / length;
        others.Around((from + to) * 0.5f, length / 2 + elbowRoom, [&](const auto& other, float) {
            const float beside = glm::dot(other.at - from, along);
            const float distance = glm::distance(other.at, from + along * std::clamp(beside, 0.0f, length));
            // Those who walk or are about to will be elsewhere by then.
            const bool goesOn = other.mover->HasPath() || other.mover->IsPathPending();
            if (goesOn || distance >= elbowRoom) return;
            const float aside = glm::distance(other.at, from + along * beside);
            // Half the length of the line within his elbow room: 0.21 m aside gives 0.28 m, before
            // and behind him. The root is real, since he is never further from the line than from
            // the stretch, which was tested above.
            const float half = std::sqrt(elbowRoom * elbowRoom - aside * aside);
            const Vector2 begin = from + along * std::max(beside - half, 0.0f);
            const Vector2 end = from + along * std::min(beside + half, length);
            // The same person may be close to several stretches. They make one meeting, from where
            // the first comes near him to where the last leaves, in the polygon that passes
            // closest, so he is charged once.
            auto meeting = std::ranges::find(meetings, &other, &Meeting::stander);
            if (meeting == meetings.end())
                meeting = meetings.insert(meeting, {&other, begin, end, distance, polygons[at]});
            meeting->to = end;
            if (distance < meeting->distance)
                std::tie(meeting->distance, meeting->polygon) = std::tie(distance, polygons[at]);
        });
    }
    rating.cost = rating.length;
    for (const Meeting& meeting : meetings) {
        const Vector2& stander = meeting.stander->at;
        const bool isAtEnd = glm::distance(stander, Flat(&from_.at.x)) < elbowRoom ||
                             glm::distance(stander, Flat(&to_.at.x)) < elbowRoom;
        if (isAtEnd || HasRoomToPass(meeting)) continue;
        rating.cost += detour;
        // The polygons at both ends stay open, or there would be no way at all; the cost counts
        // all the same.
        if (meeting.polygon != from_.polygon && meeting.polygon != to_.polygon) rating.tight.push_back(meeting.polygon);
    }
    return rating;
}

/*  Whether one gets round him on free ground, on the one side or on the other.  */
bool WaySearch::HasRoomToPass(const Meeting& meeting) const {
    constexpr int directions = 16;
    const Vector2 middle = meeting.stander->at;
    const auto ground = mesh_.Nearest({middle.x, from_.at.y, middle.y}, elbowRoom);
    if (!ground) return true;
    const auto directionTo = [&](const Vector2& place) {
        const Vector2 way = place - middle;
        const float turns = std::atan2(way.y, way.x) / (2 * std::numbers::pi_v<float>);
        // Adding a whole turn keeps the number positive before the remainder: a quarter turn back,
        // -0.25, becomes 12.
        return static_cast<int>(std::lround((turns + 1) * directions)) % directions;
    };
    const auto isFree = [&](int direction) {
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(direction) / directions;
        const Vector3 end = ground->at + Vector3(std::cos(angle), 0, std::sin(angle)) * elbowRoom;
        float free = 0;
        int count = 0;
        mesh_.Query().raycast(ground->polygon, &ground->at.x, &end.x, &filter_, &free, nullptr, nullptr, &count, 0);
        // Detour gives the part of the ray before a wall, or a huge number if it meets none.
        return free >= 1;
    };
    const int from = directionTo(meeting.from), to = directionTo(meeting.to);
    // Adding 15 and taking the remainder of 16 is one step back.
    for (const int step : {1, directions - 1}) {
        // Only the directions in between must be free, not the two ends: from 8 to 0 these are 9
        // to 15, or 7 to 1. Ends that are equal or next to each other need no test.
        int at = from;
        while (at != to && isFree((at + step) % directions)) at = (at + step) % directions;
        if (at == to || (at + step) % directions == to) return true;
    }
    return false;
}

}
