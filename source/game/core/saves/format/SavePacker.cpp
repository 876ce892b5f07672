/*
 * Packs a document by turning it into BSON, cutting that into compressed chunks and encrypting the
 * result; unpacking goes the other way. Both directions share the key that the constructor derives
 * or is given. When unpacking fails, the raw bytes are tried as plain JSON text.
 */
#include "game/core/saves/format/SavePacker.h"

#include "engine/files/Resources.h"
#include "engine/records/Bson.h"
#include "engine/records/Cipher.h"
#include "game/core/framework/Debug.h"
#include "game/core/saves/format/ChunkStream.h"

namespace Quillfen::Liftora {

namespace {
// Null for a resource that is absent or shorter than eight bytes. The error is logged here, and
// the constructor then just leaves the key empty.
Shared<Bytes> LoadKeyResource(std::string_view path) {
    constexpr size_t shortest = 8;
    Shared<Bytes> bytes = Resources::Load<Bytes>(path);
    if (bytes && bytes->size() >= shortest) return bytes;
    Debug::LogError("Cannot read Savegame encryption key file resource '{0}'. Savegame save and loading will fail.",
                    path);
    return nullptr;
}

std::optional<Json> ParsePlainSave(ByteView raw) {
    try {
        Json document = Json::Parse(FromUtf16(raw).value_or(""));
        // Only a map counts as a save; a list or a number is refused like text that cannot be
        // parsed.
        if (document.IsMap()) return document;
    } catch (const JsonError&) {}
    return std::nullopt;
}
}

SavePacker::SavePacker() {
    // Both are loaded before either is tested, so that each missing one is logged.
    const Shared<Bytes> secret = LoadKeyResource("Keys/save"), salt = LoadKeyResource("Keys/salt");
    if (secret && salt) key_ = Cipher::Key(*secret, *salt);
}

Bytes SavePacker::Pack(const Json& document) const {
    return Cipher::Encrypt(ChunkStream::Write(ToBson(document)), key_);
}

Json SavePacker::Unpack(ByteView raw) const {
    // The limit is 8 MiB. It stands outside the try block, so a file that is too large is not
    // parsed as text either.
    if (raw.size() > 2 * ChunkStream::largestContent) throw std::runtime_error("the save is too large");
    try {
        return UnpackEncrypted(raw);
    } catch (const std::runtime_error&) {
        Debug::Log("Can not decrypt save. May be, raw data is a text string");
        // ParsePlainSave catches its own JsonError, so the throw below still passes on the first
        // failure.
        if (std::optional<Json> document = ParsePlainSave(raw)) return std::move(*document);
        throw; // what is wrong with the packed form says more than that it is no text either
    }
}

Json SavePacker::UnpackEncrypted(ByteView raw) const {
    const std::optional<Bytes> chunks = Cipher::Decrypt(raw, key_);
    if (!chunks) throw std::runtime_error("the save cannot be decrypted: it is cut, damaged or made with another key");
    return FromBson(ChunkStream::Read(*chunks));
}

}
