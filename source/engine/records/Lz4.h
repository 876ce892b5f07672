/*  Quick compression of a block of bytes, whose length must be kept beside it.  */
#pragma once

#include "engine/values/Codings.h"

#include <optional>

namespace engine {

/*  None when the result would not be shorter.  */
std::optional<Bytes> Compress(ByteView bytes);
/*  None unless exactly so many bytes come out.  */
std::optional<Bytes> Decompress(ByteView compressed, size_t size);

}
