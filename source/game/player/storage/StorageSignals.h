/*  What happens in the storage.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora::Signals {

class StorageUpdatedSignal : public Signal<> {};

}
