/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/IAddonInstaller.h"

namespace Quillfen::Liftora {

class GrowthFundInstaller : public IAddonInstaller {};

}
