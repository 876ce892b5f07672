/*  LZ4 block compression. The block does not hold its uncompressed size, so the caller must store that.  */
#pragma once

#include "engine/values/Codings.h"

#include <optional>

namespace engine {

/*  Returns nothing if the result would not be shorter.  */
std::optional<Bytes> Compress(ByteView bytes);
/*  Returns nothing unless the block decompresses to exactly `size` bytes.  */
std::optional<Bytes> Decompress(ByteView compressed, size_t size);

}
