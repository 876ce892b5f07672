/*
 * Turns each machine file of a folder into a template object that carries the class named in the
 * file, and hands out handles to those of the wanted kind. The provider owns the templates until
 * it ends, and each call makes new ones, so callers keep the result.
 */
#include "game/features/tutorials/ResourcesScenarioProvider.h"

#include "engine/files/Resources.h"
#include "engine/statemachine/MachineFiles.h"
#include "game/core/framework/Debug.h"
#include "game/features/tutorials/CutScene.h"
#include "game/features/tutorials/TutorialSequence.h"

namespace Quillfen::Liftora {

template <class T> void ResourcesScenarioProvider::Load(const std::string& folder, std::vector<Handle<T>>& into) {
    for (const auto& file : Resources::LoadAll<Json>(folder))
        Guard([&] { return "[Tutorial] reading " + file.name; },
              [&] {
                  // A file whose class is a Scenario but not a T is passed over here.
                  if (T* const made = dynamic_cast<T*>(MakeTemplate(folder, file.name))) into.emplace_back(made);
              });
}

std::vector<Handle<TutorialSequence>> ResourcesScenarioProvider::GetTutorialSequences() {
    std::vector<Handle<TutorialSequence>> sequences;
    for (const std::string& folder : folders_) Load(folder, sequences);
    return sequences;
}

std::vector<Handle<CutScene>> ResourcesScenarioProvider::GetCutScenes() {
    std::vector<Handle<CutScene>> cutScenes;
    Load("Scenarios/CutScenes", cutScenes);
    return cutScenes;
}

Scenario* ResourcesScenarioProvider::MakeTemplate(const std::string& folder, const std::string& name) {
    Json file = ReadMachine(folder + "/" + name);
    const ClassType* const type = Classes::Find(file["class"].Text());
    // The check also makes the cast below valid, since the class is known only by its name in the
    // file.
    if (!type || !type->Is<Scenario>()) {
        Debug::Log("[Tutorial] {0} is left out: this build has no class {1}", name, file["class"].Text());
        return nullptr;
    }
    auto& scenario = static_cast<Scenario&>(templates_.emplace_back(World::CreateTemplate(name))->Add(*type));
    // The file is moved away last, after its class has been read.
    scenario.Read(std::move(file));
    return &scenario;
}

}
