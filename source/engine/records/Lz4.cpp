/*
 * Wraps the block functions of the LZ4 library, whose sizes are ints, so both directions check the
 * limits before they cast.
 */
#include "engine/records/Lz4.h"

#include <lz4.h>

namespace engine {

std::optional<Bytes> Compress(ByteView bytes) {
    if (bytes.size() < 2 || bytes.size() > LZ4_MAX_INPUT_SIZE) return std::nullopt;
    // One byte less than the input: LZ4 returns 0 when the result does not fit, which is how a
    // block that saves nothing is refused.
    Bytes out(bytes.size() - 1);
    const int size =
        LZ4_compress_default(reinterpret_cast<const char*>(bytes.data()), reinterpret_cast<char*>(out.data()),
                             static_cast<int>(bytes.size()), static_cast<int>(out.size()));
    if (size <= 0) return std::nullopt;
    out.resize(static_cast<size_t>(size));
    return out;
}

std::optional<Bytes> Decompress(ByteView compressed, size_t size) {
    constexpr size_t mostGain = 255; // no block can grow by more: a wrong size costs no memory
    // Ten compressed bytes allow a size of up to 2804, as 2804 / 255 rounds down to 10.
    if (compressed.size() > LZ4_MAX_INPUT_SIZE || size > LZ4_MAX_INPUT_SIZE || size / mostGain > compressed.size())
        return std::nullopt;
    Bytes out(size);
    const int got =
        LZ4_decompress_safe(reinterpret_cast<const char*>(compressed.data()), reinterpret_cast<char*>(out.data()),
                            static_cast<int>(compressed.size()), static_cast<int>(size));
    // Negative means a malformed block; a smaller count means that `size` was wrong.
    if (got < 0 || static_cast<size_t>(got) != size) return std::nullopt;
    return out;
}

}
