/*  What keeps saves from curious eyes: AES with 128 bits in chained blocks. Each message begins with 16 bytes of
    chance, so the same bytes never look the same twice.  */
#pragma once

#include "engine/values/Codings.h"

#include <optional>

namespace engine {

class Cipher {
public:
    static constexpr size_t keySize = 16;

    /*  A key of another size is an error.  */
    static Bytes Encrypt(ByteView plain, ByteView key);
    /*  None for another key or a damaged message. A few of them slip through as nonsense, so check what comes out.  */
    static std::optional<Bytes> Decrypt(ByteView message, ByteView key);

    /*  Stretches a secret into a key.  */
    static Bytes Key(ByteView secret, ByteView salt, size_t size = keySize, int rounds = 1000);
    /*  To recognise bytes again; no protection.  */
    static Bytes Md5(ByteView bytes);
    /*  Chance that nobody can guess.  */
    static Bytes RandomBytes(size_t count);
};

}
