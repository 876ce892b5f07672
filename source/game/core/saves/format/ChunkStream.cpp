/*
 * Cuts content into chunks of at most 1 MiB, compresses each one where Compress gives a result,
 * and puts them together again. The Take helpers move the caller's view forward, so the order of
 * the calls is the order of the fields in the stream. There is no count of chunks and no end mark:
 * reading stops when the view is empty, and empty content gives an empty stream.
 */
#include "game/core/saves/format/ChunkStream.h"

#include "engine/records/Lz4.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace Quillfen::Liftora {

namespace {
constexpr uint64_t compressedFlag = 1, firstPassFlag = 4;
constexpr uint8_t varintContinues = 0x80;
constexpr int varintBits = 7, longestVarint = 5;

void AppendVarint(Bytes& stream, uint64_t value) {
    // The lowest seven bits go first, with the top bit set while more follow: 300 becomes 0xAC
    // 0x02.
    for (; value >= varintContinues; value >>= varintBits)
        stream.push_back(static_cast<uint8_t>(value | varintContinues));
    stream.push_back(static_cast<uint8_t>(value));
}

ByteView TakeBytes(ByteView& stream, uint64_t count) {
    if (count > stream.size()) throw std::runtime_error("Unexpected end of stream");
    // The exchange advances the caller's view and returns the old one, cut to count bytes. Nothing
    // is copied, so the result is valid only as long as the bytes beneath it.
    return std::exchange(stream, stream.subspan(count)).first(count);
}

uint64_t TakeVarint(ByteView& stream) {
    uint64_t value = 0;
    // Five digits carry at most 35 bits, which cannot overflow the 64-bit value.
    for (int index = 0; index < longestVarint; ++index) {
        const uint8_t byte = TakeBytes(stream, 1)[0];
        value |= static_cast<uint64_t>(byte & ~varintContinues) << (varintBits * index);
        if (!(byte & varintContinues)) return value;
    }
    throw std::runtime_error("a length has too many digits");
}

void AppendBytes(Bytes& to, ByteView bytes) { to.insert(to.end(), bytes.begin(), bytes.end()); }
}

Bytes ChunkStream::Write(ByteView content) {
    if (content.size() > largestContent) throw std::runtime_error("the save is too large");
    Bytes stream;
    while (!content.empty()) {
        const ByteView chunk = TakeBytes(content, std::min(content.size(), chunkSize));
        const std::optional<Bytes> compressed = Compress(chunk);
        AppendVarint(stream, compressed ? compressedFlag : 0);
        AppendVarint(stream, chunk.size());
        if (compressed) AppendVarint(stream, compressed->size());
        AppendBytes(stream, compressed ? *compressed : chunk);
    }
    return stream;
}

Bytes ChunkStream::Read(ByteView stream) {
    Bytes content;
    while (!stream.empty()) {
        const uint64_t flags = TakeVarint(stream), length = TakeVarint(stream);
        const bool isCompressed = flags & compressedFlag;
        const uint64_t payloadLength = isCompressed ? TakeVarint(stream) : length;
        if (payloadLength > length) throw std::runtime_error("Unexpected end of stream");
        if (isCompressed && flags >= firstPassFlag)
            throw std::runtime_error("Chunks with multiple passes are not supported.");
        // Checked before Decompress is given the length, so a false length is refused first. After
        // 3 MiB of content a full chunk still fits, and one more byte does not.
        if (length > chunkSize || content.size() + length > largestContent)
            throw std::runtime_error("the save is too large");

        const ByteView payload = TakeBytes(stream, payloadLength);
        // A compressed chunk of length 0 has an empty payload by the check above, so it adds
        // nothing and is not decompressed.
        if (!isCompressed || length == 0)
            AppendBytes(content, payload);
        else if (const std::optional<Bytes> chunk = Decompress(payload, length))
            AppendBytes(content, *chunk);
        else
            throw std::runtime_error("a chunk is damaged");
    }
    return content;
}

}
