/*  Decodes the picture of another player, a PNG or a JPEG that nobody has checked. Callable from any thread.  */
#pragma once

#include "engine/drawing/Image.h"
#include "engine/values/Codings.h"
#include "platform/Common.h"

namespace platform {

/*  The picture has at most 256 pixels a side. There is none for what is damaged, of another kind, or has a side above
    1024.  */
std::optional<Image> DecodeAvatar(ByteView file);

}
