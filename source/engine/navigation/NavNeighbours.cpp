/*
 * Keeps those who are on the ground in one array, ordered by strip, then x, then number, with an
 * index of where each strip begins; the searches in the header rely on both. Sort fills them from
 * the movers, while TakeUrgentOf picks entries, in their order, out of an instance already sorted.
 * Both end in FindStrips, since the index is stale once the array changes.
 */
#include "engine/navigation/NavNeighbours.h"

#include "engine/navigation/NavMover.h"

#include <numeric>
#include <tuple>

namespace engine {

/*  Somebody who has been held up for long goes before his equals, and before all who stand in his way.  */
bool NavNeighbours::Neighbour::GoesBefore(const Neighbour& other) const {
    if (isWalking != other.isWalking && (isWalking ? *this : other).blockedSeconds > patience) return isWalking;
    if (priority != other.priority) return priority < other.priority;
    // Between equals 0.8 seconds goes before 0.6, but with 0.4 and 0.2 neither goes before the
    // other.
    return blockedSeconds > patience && blockedSeconds > other.blockedSeconds;
}

/*  An insertion sort that begins with the last order: from one step to the next hardly
    anybody has overtaken another.  */
void NavNeighbours::Sort(std::span<NavMover* const> movers) {
    const bool isNew = order_.size() != movers.size();
    if (isNew) {
        order_.resize(movers.size());
        std::iota(order_.begin(), order_.end(), 0u);
    }
    neighbours_.clear();
    largestRadius_ = 0;
    for (const unsigned number : order_) {
        if (!movers[number]->IsOnGround()) continue;
        Neighbour& added = neighbours_.emplace_back(movers[number]->AsNeighbour());
        added.strip = StripAt(added.at.y);
        added.number = number;
        largestRadius_ = std::max(largestRadius_, added.radius);
    }
    const auto isBefore = [](const Neighbour& one, const Neighbour& other) {
        return std::tie(one.strip, one.at.x, one.number) < std::tie(other.strip, other.at.x, other.number);
    };
    if (isNew) {
        std::ranges::sort(neighbours_, isBefore);
    } else {
        for (auto each = neighbours_.begin(); each != neighbours_.end(); ++each) {
            if (each == neighbours_.begin() || !isBefore(*each, *(each - 1))) continue;
            std::rotate(std::upper_bound(neighbours_.begin(), each, *each, isBefore), each, each + 1);
        }
    }
    // The transform below overwrites only the front of the order, so the numbers found there must
    // be the same set, or some would be lost and others doubled. With 0 off the ground, 2 0 1
    // becomes 2 1 0, and only the first two are rewritten.
    if (neighbours_.size() < order_.size()) // those who are off the ground come last
        std::ranges::stable_partition(order_, [&](unsigned number) { return movers[number]->IsOnGround(); });
    std::ranges::transform(neighbours_, order_.begin(), &Neighbour::number);
    FindStrips();
}

void NavNeighbours::TakeUrgentOf(const NavNeighbours& all) {
    // Stays at the lowest value if nobody stands, so that no walker is taken for his priority
    // being smaller.
    int mostPatient = INT_MIN;
    for (const Neighbour& each : all.neighbours_)
        if (!each.isWalking) mostPatient = std::max(mostPatient, each.priority);
    neighbours_.clear();
    for (const Neighbour& each : all.neighbours_)
        if (each.isWalking &&
            (each.priority < mostPatient || each.priority == unyielding || each.blockedSeconds > patience))
            neighbours_.push_back(each);
    FindStrips();
}

void NavNeighbours::FindStrips() {
    begins_.clear();
    if (neighbours_.empty()) return;
    firstStrip_ = neighbours_.front().strip;
    // A strip that is skipped gets the same beginning as the next and so is empty: strips 3, 3, 5
    // give 0, 2, 2, and the closing 3 ends the last.
    for (size_t at = 0; at < neighbours_.size(); ++at)
        begins_.resize(static_cast<size_t>(neighbours_[at].strip - firstStrip_) + 1, at);
    begins_.push_back(neighbours_.size());
}

}
