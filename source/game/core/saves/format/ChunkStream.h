/*  The compression layer of a packed save: a sequence of chunks, each of up to 1 MiB of the content.

        flags                varint   bit 0: the payload is an LZ4 block; bit 1 is ignored; no other may be set
        length               varint   of the content that the chunk stands for
        compressed length    varint   only with bit 0
        payload

    Varints are unsigned LEB128.  */
#pragma once

#include "engine/values/Codings.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ChunkStream {
public:
    static constexpr size_t chunkSize = 1 << 20;
    /*  Many times the richest save. Lengths in a file decide how much memory is taken, and files may be anybody's.  */
    static constexpr size_t largestContent = 4 * chunkSize;

    /*  Both throw for more than largestContent, and Read also for a damaged stream.  */
    static Bytes Write(ByteView content);
    static Bytes Read(ByteView stream);
};

}
