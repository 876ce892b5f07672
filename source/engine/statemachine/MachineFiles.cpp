#include "engine/statemachine/MachineFiles.h"

#include "engine/Log.h"
#include "engine/files/Resources.h"

namespace engine {

Json ReadMachine(std::string_view path) {
    constexpr int mostSteps = 8; // a circle of files ends
    const std::string folder(path.substr(0, path.rfind('/') + 1));
    Json machine;
    std::string next(path);
    for (int step = 0; step < mostSteps; ++step) {
        const Shared<Json> file = Resources::Load<Json>(next);
        if (!file) {
            Log::Error("[Machines] {0}: there is no file {1}", path, next);
            return {};
        }
        for (const auto& [name, value] : file->Members())
            if (name != "like" && !machine.Has(name)) machine.Set(name, value);
        if (!file->Has("like")) return machine;
        next = folder + (*file)["like"].Text();
    }
    Log::Error("[Machines] {0} is like itself", path);
    return {};
}

}
