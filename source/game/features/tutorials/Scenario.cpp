/*
 * Fills a scenario from its file and starts the file's state machine when the copy starts.
 */
#include "game/features/tutorials/Scenario.h"

#include "engine/objects/Setting.h"
#include "engine/statemachine/MachineFiles.h"
#include "engine/statemachine/StateMachine.h"
#include "game/core/framework/Debug.h"
#include "game/features/tutorials/IScenarioRunner.h"

namespace Quillfen::Liftora {

void Scenario::Read(Json file) {
    file_ = std::move(file);
    EachMember<SettingMember>([this](SettingMember& setting) {
        // A setting that the file does not name keeps its default, as SwitchCameraOnStart stays
        // true.
        if (const Json* const value = file_.Find(setting.Name())) setting.Read(*value);
    });
    // A file without states gets no machine, and OnStart then has nothing to run.
    if (file_.Has("states")) GetObject().Add<StateMachine>();
}

bool Scenario::CheckFile() const {
    const std::optional<std::string> fault = FindFaultOfMachine(file_);
    if (fault) Debug::LogError("[Tutorial] {0} is left out until its file is mended: {1}", GetObject().Name(), *fault);
    return !fault;
}

void Scenario::Finish() { scenarioRunner->Stop(Id()); }

void Scenario::OnStart() {
    if (const auto machine = GetObject().Get<StateMachine>()) machine->Run(GetObject().Name(), file_);
}

}
