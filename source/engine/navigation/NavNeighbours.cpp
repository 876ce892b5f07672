#include "engine/navigation/NavNeighbours.h"

#include "engine/navigation/NavMover.h"

namespace engine {

void NavNeighbours::Sort(std::span<NavMover* const> movers, Who who) {
    entries_.clear();
    largestRadius_ = 0;
    for (NavMover* const mover : movers) {
        if (!mover->IsOnGround() || (who == Who::Walkers && !mover->IsWalking())) continue;
        entries_.push_back({mover->GroundPlace(), mover->Radius(), static_cast<unsigned>(entries_.size()), mover});
        largestRadius_ = std::max(largestRadius_, mover->Radius());
    }
    std::ranges::sort(entries_, [](const Entry& one, const Entry& other) {
        return one.at.x != other.at.x ? one.at.x < other.at.x : one.number < other.number;
    });
}

}
