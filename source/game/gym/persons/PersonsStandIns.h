/*  Stand-ins for guests and trainers, see docs/stand-ins.md. Nobody comes.  */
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
class IOfflineTrainingProvider {};
class OfflineTrainerFactory : public Object, public IOfflineTrainingProvider {};
class LogicTrainers : public Object {};
class SkipExerciseCommand : public StandInCommand {};
class TryShowIdleTrainerWindowCommand : public StandInCommand {};

class WorldPositionGetterFactory : public Object {};
class IWorldPositionGetter {};
class WorldPositionGetter : public Object, public IWorldPositionGetter {};
class LookAtPositionGetterFactory : public Object {};
class ILookAtPositionGetter {};
class LookAtPositionGetter : public Object, public ILookAtPositionGetter {};
class SpawnPositionGetterFactory : public Object {};
class ISpawnPositionGetter {};
class SpawnPositionGetter : public Object, public ISpawnPositionGetter {};

}
