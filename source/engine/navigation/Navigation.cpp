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
    for (NavMover* walker : walkers_) {
        walker->Look();
        if (walker->IsPathPending() && left-- > 0) walker->FindPath();
    }
    const int steps = static_cast<int>(std::ceil(seconds / longestStep));
    for (int step = 0; step < steps; ++step) Step(seconds / static_cast<float>(steps));
    for (NavMover* walker : walkers_) walker->Show(seconds);
}

void Navigation::Step(float seconds) {
    for (NavMover* walker : walkers_) walker->Plan(walkers_, seconds);
    for (NavMover* walker : walkers_) walker->Move(seconds);
    Separate();
    for (NavMover* walker : walkers_) walker->KeepToGround(seconds);
}

void Navigation::Separate() {
    for (int round = 0; round < rounds; ++round) {
        bool isAnyPushed = false;
        for (size_t at = 0; at < walkers_.size(); ++at)
            for (size_t other = at + 1; other < walkers_.size(); ++other)
                isAnyPushed |= NavMover::PushApart(*walkers_[at], *walkers_[other]);
        if (!isAnyPushed) return;
        for (NavMover* walker : walkers_) walker->TakePush();
    }
}

}
