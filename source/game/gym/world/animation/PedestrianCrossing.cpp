/*
 * Slows all cars to a halt while a person is about to cross and a car is close, and then lets them
 * go again. Each frame turns the two tests into one shared pace between 0 and 1, which the walkers
 * use to scale their time.
 */
#include "game/gym/world/animation/PedestrianCrossing.h"

#include "engine/objects/World.h"
#include "engine/time/Clock.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/Person.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/gym/world/animation/WaypointsWalker.h"

namespace Quillfen::Liftora {

void PedestrianCrossing::OnStart() {
    // The cars are gathered once, so walkers that are created later neither trigger the crossing
    // nor obey it.
    for (WaypointsWalker* const car : World::FindAll<WaypointsWalker>()) cars_.emplace_back(car);
}

void PedestrianCrossing::OnUpdate() {
    const bool waits =
        std::ranges::any_of(cars_, [this](const auto& car) { return IsAtStopLine(*car); }) && IsSomebodyCrossing();
    // At full pace there is nothing to write. The clamp below lands on exactly 1, so the
    // comparison is reliable.
    if (!waits && pace_ == 1) return;
    // With a brakingTime of 2 s and frames of 0.1 s the pace changes by 0.05 a frame, and a full
    // stop takes 20 frames. Speeding up takes as long.
    pace_ = std::clamp(pace_ + (waits ? -1.0f : 1.0f) * Clock::Current().FrameTime() / brakingTime(), 0.0f, 1.0f);
    for (const Handle<WaypointsWalker>& car : cars_) car->pace = pace_;
}

/*  Only who is on his way to the juice bar, or to its queue, comes over; the club's own guests stay on their side.  */
bool PedestrianCrossing::IsSomebodyCrossing() const {
    return std::ranges::any_of(personManager->Persons(), [this](const auto& entry) {
        const Person& person = *entry.second;
        const bool comesOver = person.State() == PersonState::Entering || person.State() == PersonState::InQueue;
        if (person.GetRoomType() != RoomType::JuiceBar || !comesOver || !person.GetActor()) return false;
        // Measured along the world's x and z, so turning the crossing does not turn this area.
        const Vector3 way = glm::abs(person.GetActor()->Position() - GetTransform().Position());
        return way.x < reach().x && way.z < reach().y;
    });
}

bool PedestrianCrossing::IsAtStopLine(const WaypointsWalker& car) const {
    const Vector3 way = GetTransform().Position() - car.GetTransform().Position();
    const float ahead = glm::dot(way, -car.GetTransform().Forward()); // things show their front towards -z
    // With stopFrom at 8 and stopUntil at 3, a car 5 m before the middle counts. One nearer than 3
    // m, or already past, does not, so it does not hold the traffic on its own account.
    return ahead > stopUntil() && glm::length(way) < stopFrom();
}

}
