/*  Stand-ins for tutorials and cut scenes, see docs/stand-ins.md. None runs.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

class LogicTutorial : public Object {
public:
    virtual void StartNeededSequences() {}
    virtual bool IsAnyBlockingTutorialRunning() const { return false; }
};

class ITutorialsProvider {
public:
    virtual ~ITutorialsProvider() = default;
    virtual void RegisterFolderToSearchForTutorials(std::string folder) = 0;
};
class ICutScenesProvider {};
class ResourcesScenarioProvider : public Object, public ITutorialsProvider, public ICutScenesProvider {
public:
    void RegisterFolderToSearchForTutorials(std::string folder) override { folders.push_back(std::move(folder)); }
    std::vector<std::string> folders;
};

class IScenarioRunner {};
class ScenarioRunner : public Object, public IScenarioRunner {};
class CutScenesDirector : public Object {};
class TutorialSharedState : public Object {};
class ITutorialStateProvider {};
class ITutorialRunningProvider {};
class TutorialStateProvider : public Object, public ITutorialStateProvider, public ITutorialRunningProvider {};

}
