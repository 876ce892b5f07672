#include "engine/navigation/Navigation.h"

#include "engine/navigation/NavMover.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {

namespace {
constexpr int mostRounds = 3;           /* of pushing apart */
constexpr size_t mostLookingRound = 50; /* in a step */
constexpr size_t crowd = 100;           /* so many stand shoulder to shoulder */
}

void Navigation::Advance(float seconds) {
    mesh_.Follow();
    if (movers_.empty()) return; // nobody needs the mesh yet, and more of the scene may be on its way
    mesh_.Renew();
    const NavNeighbours* const minded =
        movers_.size() > crowd ? nullptr : &neighbours_; // in a crowd, all ways are full
    for (NavMover* mover : movers_) mover->ReadObject();
    if (minded && std::ranges::any_of(movers_, &NavMover::IsPathPending)) neighbours_.Sort(movers_); // some have gone
    int left = pathsInAFrame;
    for (NavMover* mover : movers_) {
        const bool isWaiting = mover->IsPathPending() && !mover->IsSqueezing(); // who squeezes comes out first
        if (isWaiting && left-- > 0) mover->FindPath(minded);
    }
    const int steps = static_cast<int>(std::ceil(seconds / longestStep));
    for (int step = 0; step < steps; ++step) Step(seconds / static_cast<float>(steps));
    for (NavMover* mover : movers_) mover->WriteObject(seconds);
}

std::vector<Vector2> Navigation::TakenPlaces(const Vector3& around, float reach, const NavAgent* except) const {
    std::vector<Vector2> places;
    if (movers_.size() > crowd) return places;
    for (const NavMover* mover : movers_) {
        if (&mover->Agent() == except || !mover->IsOnGround()) continue;
        for (const Vector3& place : {mover->Place(), mover->Goal()})
            if (const Vector2 way(place.x - around.x, place.z - around.z); glm::dot(way, way) < reach * reach)
                places.emplace_back(place.x, place.z);
    }
    return places;
}

void Navigation::Step(float seconds) {
    // In a large crowd they take turns at looking round, and go on meanwhile in the way that each has chosen.
    const size_t turns = movers_.size() / mostLookingRound + 1;
    turn_ = (turn_ + 1) % turns;
    const auto isTurnOf = [&](size_t at) { return at % turns == turn_; };

    for (size_t at = 0; at < movers_.size(); ++at) movers_[at]->Plan(seconds, isTurnOf(at));
    neighbours_.Sort(movers_);
    urgent_.TakeUrgentOf(neighbours_); // who stands minds nobody else
    for (size_t at = 0; at < movers_.size(); ++at)
        if (NavMover& mover = *movers_[at]; isTurnOf(at))
            mover.AvoidOthers(mover.IsWalking() ? neighbours_ : urgent_, seconds * static_cast<float>(turns));
        else
            mover.KeepAvoiding();
    for (NavMover* mover : movers_) mover->Move(seconds);
    Separate(seconds);
    for (NavMover* mover : movers_) mover->KeepToGround(seconds, movers_.size() > mostLookingRound);
}

void Navigation::Separate(float seconds) {
    const bool isCrowd = movers_.size() > crowd;
    if (isCrowd && turn_ % 2) return; // a large crowd has the next frames for it
    const int rounds = isCrowd ? 1 : mostRounds;
    const float secondsEach = isCrowd ? 2 * seconds : seconds / mostRounds;
    for (int round = 0; round < rounds; ++round) {
        const bool takesElbowRoom = !isCrowd && round == 0;
        bool isAnyPushed = false;
        neighbours_.Sort(movers_);
        neighbours_.Close(takesElbowRoom ? NavAgent::elbowRoom : 0, [&](const auto& one, const auto& other) {
            if (NavMover::PushApart(one, other, isCrowd))
                isAnyPushed = true;
            else if (takesElbowRoom)
                NavMover::TakeElbowRoom(one, other, seconds);
        });
        for (NavMover* mover : movers_) mover->TakePush(secondsEach);
        if (!isAnyPushed) return;
    }
}

}
