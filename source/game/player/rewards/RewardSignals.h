/*  What the player is given.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Lootbox;

}

namespace Quillfen::Liftora::Signals {

class LootboxOpened : public Signal<Handle<Lootbox>> {};

}
