/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/features/tutorials/ILogicTutorial.h"

namespace Quillfen::Liftora {

class LogicTutorial : public Object, public ILogicTutorial {
public:
    bool TutorialsEnabled() const override { return false; }
    void StartNeededSequences() override {}
    bool IsAnyBlockingTutorialRunning() const override { return false; }
    bool IsRunningOrFinished(std::string_view) const override { return false; }
};

}
