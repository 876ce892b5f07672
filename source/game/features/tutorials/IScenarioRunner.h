/*  Places running copies of tutorials and cut scenes in the gym's scene.  */
#pragma once

#include "game/Common.h"

#include <string_view>

namespace Quillfen::Liftora {

class Scenario;

class IScenarioRunner {
public:
    virtual ~IScenarioRunner() = default;

    virtual bool IsAnyScenarioRunning() const = 0;
    virtual bool IsAnyCutSceneRunning() const = 0;
    /*  Returns the copy, whose state machine begins with its first frame.  */
    template <class T> T& Run(const T& prefab) { return static_cast<T&>(RunCopyOf(prefab)); }
    /*  Ends the first copy with that id, if there is one.  */
    virtual void Stop(std::string_view id) = 0;

protected:
    virtual Scenario& RunCopyOf(const Scenario& prefab) = 0;
};

}
