/*  What the list of friends is opened with.  */
#pragma once

#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

struct FriendWindowOptions : IWindowOptions {
    bool lockScroll = false;
};

}
