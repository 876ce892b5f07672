/*
 * Wraps OpenSSL for messages, keys, digests and random bytes. Encrypt puts a random start block in
 * front and lets RunAes append the encrypted bytes; Decrypt takes the two apart again. Failures
 * throw through NeedCipher, except in Decrypt, which returns nothing.
 */
#include "engine/records/Cipher.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>

namespace engine {

namespace {
constexpr size_t cipherBlock = 16;

void NeedCipher(bool worked, const char* what) {
    if (!worked) throw std::runtime_error(what);
}

/*  Runs all bytes through AES and puts the result behind what `out` holds.  */
bool RunAes(bool encrypt, ByteView bytes, ByteView key, ByteView start, Bytes& out) {
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    const size_t before = out.size();
    // Padding adds 1 to 16 bytes, so one more block is enough room: 16 plain bytes become 32.
    out.resize(before + bytes.size() + cipherBlock);
    int written = 0, last = 0;
    const bool worked =
        context && EVP_CipherInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, key.data(), start.data(), encrypt) &&
        EVP_CipherUpdate(context.get(), out.data() + before, &written, bytes.data(), static_cast<int>(bytes.size())) &&
        EVP_CipherFinal_ex(context.get(), out.data() + before + written, &last);
    // After a failure some output may remain here, so callers must go by the result.
    out.resize(before + static_cast<size_t>(written + last));
    return worked;
}
}

Bytes Cipher::Encrypt(ByteView plain, ByteView key) {
    NeedCipher(key.size() == keySize, "there is no key to encrypt with");
    Bytes message = RandomBytes(cipherBlock);
    // A copy, because RunAes enlarges `message` and its bytes may move while the start block is
    // still needed.
    const Bytes start = message;
    NeedCipher(RunAes(true, plain, key, start, message), "the encryption failed");
    return message;
}

std::optional<Bytes> Cipher::Decrypt(ByteView message, ByteView key) {
    // Even an empty text is padded to a block, so the shortest message has two: 32 bytes pass, 16
    // or 40 do not.
    const bool isMessage = message.size() >= 2 * cipherBlock && message.size() % cipherBlock == 0;
    if (key.size() != keySize || !isMessage) return std::nullopt;
    Bytes plain;
    const bool worked = RunAes(false, message.subspan(cipherBlock), key, message.first(cipherBlock), plain);
    return worked ? std::optional(std::move(plain)) : std::nullopt;
}

// The salt, size and rounds shape the key as much as the secret does: change one, and what was
// encrypted before can no longer be read.
Bytes Cipher::Key(ByteView secret, ByteView salt, size_t size, int rounds) {
    Bytes key(size);
    NeedCipher(PKCS5_PBKDF2_HMAC(reinterpret_cast<const char*>(secret.data()), static_cast<int>(secret.size()),
                                 salt.data(), static_cast<int>(salt.size()), rounds, EVP_sha1(), static_cast<int>(size),
                                 key.data()),
               "no key can be made of the secret");
    return key;
}

Bytes Cipher::Md5(ByteView bytes) {
    Bytes digest(16);
    NeedCipher(EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_md5(), nullptr),
               "no MD5 on this device");
    return digest;
}

Bytes Cipher::RandomBytes(size_t count) {
    Bytes bytes(count);
    // RAND_bytes can also report failure as -1, which would count as true without the comparison.
    NeedCipher(RAND_bytes(bytes.data(), static_cast<int>(count)) == 1, "the system gives no chance");
    return bytes;
}

}
