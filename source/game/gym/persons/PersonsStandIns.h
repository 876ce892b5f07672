/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/StandInCommand.h"
#include "game/gym/persons/ILogicPersonManager.h"

namespace Quillfen::Liftora {

class IPersonManager {};
class IQueueManager {};

class LogicPersonManagerBase : public Object, public IPersonManager, public ILogicPersonManager, public IQueueManager {
public:
    bool SelectCharacterRequest(int) override { return false; }
};

class LogicPersonManagerGame : public LogicPersonManagerBase {};
class LogicPersonManagerDemo : public LogicPersonManagerBase {};
class PersonFactory : public Object {};
class SkipExerciseCommand : public StandInCommand {};

}
