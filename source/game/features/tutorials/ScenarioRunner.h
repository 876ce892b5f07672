/*  Keeps the running copies of tutorials and cut scenes. No save is written while a tutorial runs, so one that hangs
    costs progress: for support, each start and end of one is noted on the device, and logged with where the others
    stand.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "game/features/tutorials/IScenarioRunner.h"

namespace Quillfen::Liftora {

class ScenarioRunner : public Object, public IScenarioRunner {
public:
    static constexpr std::string_view RootName = "Active Scenarios";

    bool IsAnyScenarioRunning() const override { return !activeScenarios_.empty(); }
    bool IsAnyCutSceneRunning() const override;
    void Stop(std::string_view id) override;

private:
    Scenario& RunCopyOf(const Scenario& prefab) override;
    SceneObject& Root();
    std::vector<Scenario*> Blockers() const;
    /*  Returns the names of the tutorials that run now.  */
    std::string NoteInHistory(std::string_view change, std::string_view name) const;
    void ReportStart(std::string_view name) const;

    std::vector<Handle<Scenario>> activeScenarios_; /* the oldest first */
    Handle<SceneObject> root_;
};

}
