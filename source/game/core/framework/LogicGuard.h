/*  Knows every component of the gym's logic that has started, tells them all when the game has, and has those that are
    saved in the order of their load.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/core/saves/IPersistent.h"

#include <vector>

namespace Quillfen::Liftora {

class LogicComponent;
struct GameStartedData;
namespace Signals {
class LogicComponentStartedSignal;
}

class LogicGuard : public Object, public IPersistentsProvider {
public:
    /*  Must run before the first component starts.  */
    void Init();
    /*  Tells the components in the order in which they started. One that starts meanwhile is not told; one that fails
        keeps no other from hearing it.  */
    void OnGameStarted(const GameStartedData& data);
    /*  Notes a component that has its services, and so should start before the game does.  */
    void Expect(LogicComponent& component);
    /*  Writes an error for each noted one that has not started, because it would silently do nothing. A friend's gym
        starts only some of them, so it is not asked there.  */
    void ReportIdle() const;

    /*  The higher their priority, the earlier; equal ones as they started. The parts of a component that is saved in
        several take their places with the next single one.  */
    const std::vector<Handle<IPersistent>>& Persistents() const override { return persistents_; }
    /*  The saver says so; the next component that starts takes it back.  */
    bool arePersistentsLoaded = false;

private:
    void OnLogicComponentStarted(Handle<LogicComponent> component);

    Inject<Signals::LogicComponentStartedSignal> logicComponentStarted{this};
    std::vector<Handle<LogicComponent>> expected_;
    std::vector<Handle<LogicComponent>> logics_;
    std::vector<Handle<IPersistent>> persistents_;
};

}
