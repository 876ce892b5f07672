/*  The add-ons that the game comes with.  */
#pragma once

#include "game/addons/GameContextInstallersHolder.h"

namespace Quillfen::Liftora {

Addons ShippedAddons();

}
