/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/features/tutorials/ITutorialStateProvider.h"
#include "game/features/tutorials/ITutorialsProvider.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

/* Has no members: in this header it is just a type to derive from and to bind. */
class ICutScenesProvider {};

class ResourcesScenarioProvider : public Object, public ITutorialsProvider, public ICutScenesProvider {
public:
    /* Takes the name by value and moves it to the end of the list. The order of the calls is kept,
       and a folder registered twice is listed twice. */
    void RegisterFolderToSearchForTutorials(std::string folder) override { folders.push_back(std::move(folder)); }
    std::vector<std::string> folders;
};

class IScenarioRunner {};
class ScenarioRunner : public Object, public IScenarioRunner {};
class CutScenesDirector : public Object {};
class TutorialSharedState : public Object {};
class ITutorialRunningProvider {};
class TutorialStateProvider : public Object, public ITutorialStateProvider, public ITutorialRunningProvider {
public:
    /* The answer does not depend on any state. */
    bool IsAnyBlockingTutorialRunning() const override { return false; }
};
class PresentationTutorial : public BasePresenter {};

}
