/*  The add-ons that the game comes with.  */
#pragma once

#include "game/app/wiring/GameContextInstallersHolder.h"

namespace Quillfen::Liftora {

Addons ShippedAddons();

}
