/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/* The nine types here are all empty. Each of the three families has a plain interface, an Object
   that derives from it, and a factory that is an Object too. */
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
