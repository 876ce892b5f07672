/*
 * Copies a template into the scene, keeps a handle to the copy while it is active, and on Stop
 * halts its state machine and destroys it. Starts and ends of scenarios that can block saves are
 * also written to the tutorial history and the log, along with the state of each such scenario
 * still active.
 */
#include "game/features/tutorials/ScenarioRunner.h"

#include "engine/statemachine/StateMachine.h"
#include "game/core/framework/Debug.h"
#include "game/features/tutorials/Scenario.h"
#include "game/features/tutorials/TutorialHistory.h"
#include "platform/reports/CrashMetadata.h"

namespace Quillfen::Liftora {

namespace {
void LogStateOf(const Scenario& scenario) {
    const auto machine = scenario.GetObject().Get<StateMachine>();
    if (!machine) return Debug::Log("'{0}' does not have an FSM", scenario.Id());
    // Reading the variables may throw; that costs this log entry and not the start or end being
    // noted.
    try {
        std::string variables;
        for (const auto& [name, value] : machine->Variables())
            variables += Format("{0}'{1}' = '{2}'", variables.empty() ? "" : ", ", name, value.Text());
        Debug::Log("'{0}' has active state '{1}', all variables: {2}", scenario.Id(), machine->StateName(), variables);
    } catch (const std::exception&) {
        Debug::LogWarning("Exception happened while enumerating vars of '{0}'", scenario.Id());
    }
}
}

Scenario& ScenarioRunner::RunCopyOf(const Scenario& prefab) {
    const std::string& name = prefab.GetObject().Name();
    // The copy takes the template's name, which OnStart passes to the state machine and the
    // history shows.
    SceneObject& object = World::Copy(prefab.GetObject(), &Root(), [&](SceneObject& copy) { copy.SetName(name); });
    Scenario& scenario = *object.Get<Scenario>();
    activeScenarios_.emplace_back(&scenario);
    if (scenario.CanBlockSaves()) Guard("[Tutorial] noting a start", [&] { ReportStart(name); });
    return scenario;
}

bool ScenarioRunner::IsAnyCutSceneRunning() const {
    // A cut scene is told by CanBlockSaves being false, which is Scenario's default and which
    // CutScene leaves as it is.
    return std::ranges::any_of(activeScenarios_, [](const auto& each) { return each && !each->CanBlockSaves(); });
}

void ScenarioRunner::Stop(std::string_view id) {
    const auto found =
        std::ranges::find_if(activeScenarios_, [id](const auto& each) { return each && each->Id() == id; });
    if (found == activeScenarios_.end()) return;
    const Scenario& scenario = **found;
    // Leaves the list before anything else, so the history names only those that go on. The list
    // holds handles, so the copy itself lives until Destroy.
    activeScenarios_.erase(found);

    // Its steps take back what they show right now, before the next tutorial shows its own.
    SceneObject& object = scenario.GetObject();
    if (const auto machine = object.Get<StateMachine>()) machine->Stop();
    if (scenario.CanBlockSaves()) Guard("[Tutorial] noting an end", [&] { NoteInHistory("rem", object.Name()); });
    object.Destroy();
}

SceneObject& ScenarioRunner::Root() {
    // Looked up again whenever the handle is empty. Without the usual parent a substitute is made
    // under the game's context; if that is absent too, the throw comes before anything is copied
    // or listed.
    if (!root_) root_ = World::Find(RootName);
    if (root_) return *root_;

    Debug::LogError("ScenarioRunner error: could not find object 'Active Scenarios'");
    const auto context = World::Find("Game Context");
    if (!context) throw std::runtime_error("ScenarioRunner error: could not find GameContext object. ???");
    root_ = &World::Create("ScenarioRunnerFallback", context);
    CrashMetadata::Set("ScenarioFallbackUsed", "true");
    return *root_;
}

std::vector<Scenario*> ScenarioRunner::Blockers() const {
    std::vector<Scenario*> blockers;
    for (const Handle<Scenario>& scenario : activeScenarios_)
        if (scenario && scenario->CanBlockSaves()) blockers.push_back(scenario.Get());
    return blockers;
}

std::string ScenarioRunner::NoteInHistory(std::string_view change, std::string_view name) const {
    std::string running;
    // The list is already changed when this runs. Starting B beside A gives "add: B (A, B)", and
    // ending A then gives "rem: A (B)".
    for (const Scenario* blocker : Blockers()) running += (running.empty() ? "" : ", ") + blocker->GetObject().Name();

    const std::string history = NoteInTutorialHistory(Format("{0}: {1} ({2})", change, name, running));
    for (const Scenario* blocker : Blockers()) LogStateOf(*blocker);
    Debug::Log("Tutorials history:\r\n{0}", history);
    return running;
}

void ScenarioRunner::ReportStart(std::string_view name) const {
    const std::string running = NoteInHistory("add", name);
    CrashMetadata::Set("Active tutorials", running);
    // The new one is counted already, so a lone tutorial gives 1 and returns here.
    if (Blockers().size() < 2) return;
    // This is no fault by itself: a tutorial that does not block lets another one start beside it.
    Debug::Log("Have at least 2 tutorials running: {0}", running);
    CrashMetadata::Set("Multiple Tutorials", "yes");
}

}
