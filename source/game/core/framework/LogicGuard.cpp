/*
 * Gathers components as their start signals arrive, and sorts out which of them are saved. Those
 * noted by Expect are later compared with those that started, which shows the ones nobody
 * prepared.
 */
#include "game/core/framework/LogicGuard.h"

#include "engine/Log.h"
#include "game/core/framework/Debug.h"
#include "game/core/framework/LogicComponent.h"
#include "game/core/state/ApplicationSignals.h"

#include <algorithm>

namespace Quillfen::Liftora {

void LogicGuard::Init() { logicComponentStarted->AddListener(this, &LogicGuard::OnLogicComponentStarted); }

void LogicGuard::OnLogicComponentStarted(Handle<LogicComponent> component) {
    arePersistentsLoaded = false;
    logics_.push_back(component);
    // Asked first, so a component that is both kinds enters only its parts and not itself.
    if (auto* const multi = dynamic_cast<IPersistentMulti*>(component.Get())) {
        const std::vector<Handle<IPersistent>> parts = multi->Persistents();
        persistents_.insert(persistents_.end(), parts.begin(), parts.end());
    } else if (auto* const single = dynamic_cast<IPersistent*>(component.Get())) {
        persistents_.emplace_back(single);
        // The stable sort keeps equal ones in the order of their start: priorities 0, 5, 0 become
        // 5, 0, 0 with the first 0 still ahead.
        std::ranges::stable_sort(persistents_, std::greater(), [](const auto& each) { return each->LoadPriority(); });
    }
}

/*  It would fail at every start: the player loses that feature, not his game.  */
void LogicGuard::OnGameStarted(const GameStartedData& data) {
    // Runs over a copy, because a component that starts inside the call is added to logics_ and
    // could move its elements.
    for (const Handle<LogicComponent>& logic : std::vector(logics_))
        Guard([&logic] { return "[Start] " + ClassName(*logic); }, [&] { logic->OnGameStarted(data); });
}

void LogicGuard::Expect(LogicComponent& component) { expected_.emplace_back(&component); }

void LogicGuard::ReportIdle() const {
    for (const Handle<LogicComponent>& each : expected_)
        if (each && std::ranges::find(logics_, each) == logics_.end())
            Debug::LogError("[Start] Nobody has started {0}: its feature's prepareLogic does it, or its presenter",
                            ClassName(*each));
}

}
