/*  The news.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora::Signals {

/* Tells its listeners, without arguments, that the unread letters may have changed. */
class NewsUpdated : public Signal<> {};

}
