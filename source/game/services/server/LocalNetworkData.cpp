/*
 * Carries the ids of an older installation over into the locally saved data. The file is read,
 * decrypted and parsed first, and only then are the client id and the profile id handed on.
 * Runtime errors on the way are logged and end as false.
 */
#include "game/services/server/LocalNetworkData.h"

#include "engine/files/Folders.h"
#include "engine/files/Resources.h"
#include "engine/records/Bson.h"
#include "engine/records/Cipher.h"
#include "game/core/framework/Debug.h"
#include "game/core/saves/storage/LocallySavedData.h"

namespace Quillfen::Liftora {

namespace {
// A resource that is missing or shorter than 8 bytes throws, so that no key is derived from it.
Bytes KeyMaterial(std::string_view resource) {
    constexpr size_t shortest = 8;
    const Shared<Bytes> bytes = Resources::Load<Bytes>(resource);
    if (!bytes || bytes->size() < shortest) throw std::runtime_error(Format("this build has no \"{0}\"", resource));
    return *bytes;
}

/*  Null without a file that could hold anything.  */
Json LoadNetworkData(const FilePath& path) {
    const std::optional<Bytes> file = ReadBytes(path);
    if (!file) return {};
    // A file of exactly keySize bytes is refused too, as it has no room for content.
    if (file->size() <= Cipher::keySize) {
        Debug::LogError("Network data file '{0}' is too short, ignoring it: {1}.", path.string(), file->size());
        return {};
    }
    const Bytes key = Cipher::Key(KeyMaterial("Keys/net_data"), KeyMaterial("Keys/net_data_salt"));
    const std::optional<Bytes> plain = Cipher::Decrypt(*file, key);
    if (!plain) throw std::runtime_error("it does not decrypt");
    return FromBson(*plain);
}
}

bool LocalNetworkData::TryConvertFromNetworkData() {
    try {
        const Json data = LoadNetworkData(Folders::Cache() / "net_data.dat");
        // This check comes before both setters, so without a client id the saved data stays as it
        // was.
        if (data["clientID"].Text().empty()) return false;
        locallySavedData->InitWithClientId(data["clientID"].Text());
        locallySavedData->SetProfileId(data["profileId"].Text());
        return true;
    } catch (const std::runtime_error& error) {
        Debug::LogError("[Server] The ids of an older version cannot be read: {0}", error.what());
        return false;
    }
}

}
