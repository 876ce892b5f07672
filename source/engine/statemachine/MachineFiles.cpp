/*
 * Loads the files of machines and finds the first name in them that leads nowhere.
 */
#include "engine/statemachine/MachineFiles.h"

#include "engine/Log.h"
#include "engine/files/Resources.h"
#include "engine/statemachine/StateMachine.h"

namespace engine {

Json ReadMachine(std::string_view path) {
    const Shared<Json> file = Resources::Load<Json>(path);
    if (!file) Log::Error("[Machines] there is no file {0}", path);
    return file ? *file : Json();
}

std::optional<std::string> FindFaultOfMachine(const Json& file) {
    // A film alone has no states to check.
    if (file.Has("film") && !file.Has("states")) return std::nullopt;
    // Collects the names of states first and looks them up at the end, so a state may lead to one
    // that stands later in the file. For the same reason an unknown action is reported before a
    // missing state.
    std::vector<std::string> named{file["start"].Text()};
    for (const auto& [event, next] : file["on"].Members()) named.push_back(next.Text());
    for (const auto& [name, state] : file["states"].Members()) {
        for (const Json& action : state["do"].Elements()) {
            const ClassType* const type = Classes::Find(action[0].Text());
            if (!type || !type->Is<MachineAction>()) return "there is no action " + action[0].Text();
        }
        for (const auto& [event, next] : state["on"].Members()) named.push_back(next.Text());
        if (state.Has("then")) named.push_back(state["then"].Text());
        if (state.Has("after")) named.push_back(state["after"][1].Text());
    }
    for (const std::string& name : named)
        if (!file["states"].Has(name)) return "there is no state " + name;
    return std::nullopt;
}

}
