/*
 * Keeps the two ids either as UTF-16 JSON in a file with a backup beside it, or as two entries in
 * the preferences. The file savers share all reading and writing; they differ in the folder and in
 * what OnFileSaved does after a write. Parse turns down an unusable file by throwing FileError.
 */
#include "game/core/saves/storage/LocalDataSavers.h"

#include "engine/files/Folders.h"
#include "engine/files/Preferences.h"
#include "engine/files/WithBackup.h"
#include "engine/records/Json.h"
#include "platform/system/Platform.h"

namespace Quillfen::Liftora {

namespace {
constexpr std::string_view clientIdKey = "local:cid", profileIdKey = "local:pid";

/*  Its errors tell nothing of what stands in the file, which holds a password.  */
LocalDataSave Parse(ByteView bytes) {
    Json ids;
    try {
        // After a parse error ids keeps its default value, so the lookup below finds no ClientId
        // and the one fixed message is thrown.
        ids = Json::Parse(FromUtf16(bytes).value_or(""));
    } catch (const JsonError&) {}
    const Json* const clientId = ids.Find("ClientId");
    // Null is valid, because Save writes it for an empty id. A missing ClientId or one of another
    // type counts as damage.
    if (!clientId || !(clientId->IsText() || clientId->IsNull())) throw FileError("it is damaged");
    return {clientId->Text(), ids["ProfileId"].Text()};
}

Json TextOrNull(const std::string& text) { return text.empty() ? Json() : Json(text); }
}

bool FileLocalDataSaver::Exists() const {
    // With an error code, a path that cannot be examined counts as absent instead of throwing.
    std::error_code unknown;
    return exists(FullPath(), unknown) || exists(BackupOf(FullPath()), unknown);
}

bool FileLocalDataSaver::IsRefused() const { return engine::IsRefused(FullPath()); }

std::optional<LocalDataSave> FileLocalDataSaver::TryRestore() const {
    std::optional<LocalDataSave> ids;
    ReadWithBackup(FullPath(), [&ids](ByteView bytes) { ids = Parse(bytes); });
    return ids;
}

void FileLocalDataSaver::Save(const LocalDataSave& ids) {
    const Json file = Json::Map({{"ClientId", TextOrNull(ids.clientId)}, {"ProfileId", TextOrNull(ids.profileId)}});
    const Bytes bytes = ToUtf16(file.Write(2));
    // Equal content is still written again while the backup is missing.
    if (ReadBytes(FullPath()) == bytes && exists(BackupOf(FullPath()))) return; // each start says them again
    WriteWithBackup(FullPath(), bytes);
    OnFileSaved(FullPath());
}

void FileLocalDataSaver::Erase() const {
    remove(FullPath());
    // The backup must go too, since Exists is satisfied by it alone.
    remove(BackupOf(FullPath()));
}

bool PlayerPrefsLocalDataSaver::Exists() const { return Preferences::Shared().Has(clientIdKey); }

std::optional<LocalDataSave> PlayerPrefsLocalDataSaver::TryRestore() const {
    // The client id alone decides whether an identity is there.
    if (!Exists()) return std::nullopt;
    return LocalDataSave{Preferences::Shared().Text(clientIdKey), Preferences::Shared().Text(profileIdKey)};
}

void PlayerPrefsLocalDataSaver::Save(const LocalDataSave& ids) {
    Preferences::Shared().Set(clientIdKey, ids.clientId);
    Preferences::Shared().Set(profileIdKey, ids.profileId);
}

const FilePath& PersistentLocalDataSaver::DataLocation() const { return Folders::Persistent(); }

void PersistentLocalDataSaver::OnFileSaved(const FilePath& file) {
    system->MarkFileAsNonBackUpable(file);
    if (std::error_code unknown; exists(BackupOf(file), unknown)) system->MarkFileAsNonBackUpable(BackupOf(file));
}

const FilePath& CacheLocalDataSaver::DataLocation() const { return Folders::Cache(); }

}
