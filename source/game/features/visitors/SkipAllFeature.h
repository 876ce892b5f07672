/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ISkipAllFeature {};
class SkipAllFeature : public Object, public ISkipAllFeature {};
class SkipAllIAutoCollectFeature : public Object {};

}
