#include "engine/navigation/Navigation.h"

#include "engine/navigation/NavMover.h"

#include <cmath>
#include <stdexcept>

namespace engine {

namespace {
constexpr int rounds = 3; /* of pushing apart */
}

void Navigation::Advance(float seconds) {
    mesh_.Follow();
    int left = pathsInAFrame;
    for (NavMover* mover : movers_) {
        mover->ReadObject();
        if (mover->IsPathPending() && left-- > 0) mover->FindPath();
    }
    const int steps = static_cast<int>(std::ceil(seconds / longestStep));
    for (int step = 0; step < steps; ++step) Step(seconds / static_cast<float>(steps));
    for (NavMover* mover : movers_) mover->WriteObject(seconds);
}

void Navigation::Step(float seconds) {
    for (NavMover* mover : movers_) mover->Plan(movers_, seconds);
    for (NavMover* mover : movers_) mover->Move(seconds);
    Separate();
    for (NavMover* mover : movers_) mover->KeepToGround(seconds);
}

void Navigation::Separate() {
    for (int round = 0; round < rounds; ++round) {
        bool isAnyPushed = false;
        for (size_t at = 0; at < movers_.size(); ++at)
            for (size_t other = at + 1; other < movers_.size(); ++other)
                isAnyPushed |= NavMover::PushApart(*movers_[at], *movers_[other]);
        if (!isAnyPushed) return;
        for (NavMover* mover : movers_) mover->TakePush();
    }
}

}
