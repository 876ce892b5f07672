/*  Makes the templates of tutorials and cut scenes from their files in content/machines. Add-ons bring folders of their
    own.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "game/features/tutorials/ITutorialsProvider.h"

namespace Quillfen::Liftora {

class Scenario;

class ResourcesScenarioProvider : public Object, public ITutorialsProvider, public ICutScenesProvider {
public:
    std::vector<Handle<TutorialSequence>> GetTutorialSequences() override;
    void RegisterFolderToSearchForTutorials(std::string folder) override { folders_.push_back(std::move(folder)); }
    std::vector<Handle<CutScene>> GetCutScenes() override;

    const std::vector<std::string>& TutorialFolders() const { return folders_; } /* Nothing shipped uses it yet. */

private:
    template <class T> void Load(const std::string& folder, std::vector<Handle<T>>& into);
    /*  Null for a file whose class this build does not have.  */
    Scenario* MakeTemplate(const std::string& folder, const std::string& name);
    void OnEnd() override { templates_.clear(); }

    std::vector<std::string> folders_{"Scenarios/Tutorials/General"};
    std::vector<std::unique_ptr<SceneObject>> templates_;
};

}
