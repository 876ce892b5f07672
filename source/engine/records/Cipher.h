/*  Encryption of saves: AES-128 in CBC mode with PKCS#7 padding. Each message begins with its random 16-byte
    initialisation vector. It keeps out the curious; it does not authenticate.  */
#pragma once

#include "engine/values/Codings.h"

#include <optional>

namespace engine {

class Cipher {
public:
    static constexpr size_t keySize = 16;

    /*  Throws if the key is not keySize bytes long.  */
    static Bytes Encrypt(ByteView plain, ByteView key);
    /*  Returns nothing if the padding is wrong. A wrong key or damage can still give garbage, so check the result.  */
    static std::optional<Bytes> Decrypt(ByteView message, ByteView key);

    /*  Derives a key from a secret with PBKDF2-HMAC-SHA1.  */
    static Bytes Key(ByteView secret, ByteView salt, size_t size = keySize, int rounds = 1000);
    /*  An MD5 digest: good for recognising data, not for security.  */
    static Bytes Md5(ByteView bytes);
    /*  Cryptographically secure random bytes.  */
    static Bytes RandomBytes(size_t count);
};

}
