/*
 * Collects the logic components as they announce their start, lists the persistent ones for
 * loading, and passes the start of the game on to every component collected.
 */
#include "game/framework/LogicGuard.h"

#include "game/application/ApplicationSignals.h"
#include "game/framework/LogicComponent.h"

#include <algorithm>

namespace Quillfen::Liftora {

void LogicGuard::Init() { logicComponentStarted->AddListener(this, &LogicGuard::OnLogicComponentStarted); }

void LogicGuard::OnLogicComponentStarted(Handle<LogicComponent> component) {
    arePersistentsLoaded = false;
    logics_.push_back(component);
    if (auto* const multi = dynamic_cast<IPersistentMulti*>(component.Get())) {
        const std::vector<Handle<IPersistent>> parts = multi->Persistents();
        persistents_.insert(persistents_.end(), parts.begin(), parts.end());
    } else if (auto* const single = dynamic_cast<IPersistent*>(component.Get())) {
        persistents_.emplace_back(single);
        // A higher LoadPriority comes first: a new 3 among 5 and 1 gives 5, 3, 1.
        const auto isEarlier = [](const auto& a, const auto& b) { return a->LoadPriority() > b->LoadPriority(); };
        for (auto at = persistents_.begin(); at != persistents_.end(); ++at) // equal ones stay in their order
            std::rotate(std::upper_bound(persistents_.begin(), at, *at, isEarlier), at, at + 1);
    }
}

void LogicGuard::OnGameStarted(const GameStartedData& data) {
    // Goes through a copy, as a component that starts during the loop is added to logics_ and
    // would invalidate the iteration.
    for (const Handle<LogicComponent>& logic : std::vector(logics_)) logic->OnGameStarted(data);
}

}
