/*
 * Guards the one transition with isUnderway_, and holds arrival_ from the switch to
 * GameState::Game until Finish, so that a later transition can wait on it.
 */
#include "game/app/startup/GymTransitions.h"

namespace Quillfen::Liftora {

void GymTransitions::OnInjected() {
    switchGameState->AddListener(this, [this](GameState state) {
        if (state == GameState::Game && isUnderway_ && !arrival_) arrival_.emplace();
    });
}

bool GymTransitions::TryBegin() {
    if (std::exchange(isUnderway_, true)) return false;
    lifetime_ = Make<Object>();
    startupWatch->Start();
    return true;
}

Task<bool> GymTransitions::BeginWhenFree() {
    if (arrival_ && !co_await *arrival_) co_return false;
    co_return TryBegin();
}

void GymTransitions::Finish(bool hasArrived) {
    isUnderway_ = false;
    // arrival_ is emptied before Complete, so a waiter resumed from there finds none left.
    if (std::optional<Completion<bool>> arrival = std::exchange(arrival_, std::nullopt)) arrival->Complete(hasArrived);
}

}
