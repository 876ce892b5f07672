#include "engine/navigation/NavNeighbours.h"

#include "engine/navigation/NavMover.h"

#include <tuple>

namespace engine {

void NavNeighbours::Sort(std::span<NavMover* const> movers, Who who) {
    entries_.clear();
    begins_.clear();
    largestRadius_ = 0;
    for (NavMover* const mover : movers) {
        if (!mover->IsOnGround() || (who == Who::Walkers && !mover->IsWalking())) continue;
        const Vector2 place = mover->GroundPlace();
        const auto number = static_cast<unsigned>(entries_.size());
        entries_.push_back({place, mover->Radius(), StripAt(place.y), number, mover});
        largestRadius_ = std::max(largestRadius_, mover->Radius());
    }
    std::ranges::sort(entries_, {},
                      [](const Entry& entry) { return std::tuple(entry.strip, entry.at.x, entry.number); });

    if (entries_.empty()) return;
    firstStrip_ = entries_.front().strip;
    for (size_t at = 0; at < entries_.size(); ++at)
        begins_.resize(static_cast<size_t>(entries_[at].strip - firstStrip_) + 1, at);
    begins_.push_back(entries_.size());
}

}
