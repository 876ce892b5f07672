/*
 * Holds the newest save in memory until the disk has it, and answers reads from there meanwhile.
 * Write tries once and, if that fails, leaves the rest to a loop that tries every five seconds.
 * Both go through WriteUnwritten, which moves files marked as damaged out of the way first. The
 * time and hash of the last write go to the preferences, where they serve the log only.
 */
#include "game/core/saves/storage/LocalSaveWorker.h"

#include "engine/files/Folders.h"
#include "engine/files/Preferences.h"
#include "engine/files/WithBackup.h"
#include "engine/records/Cipher.h"
#include "engine/time/Background.h"
#include "engine/time/Clock.h"
#include "engine/time/Waits.h"
#include "game/core/framework/Debug.h"

#include <chrono>
#include <fcntl.h>
#include <sys/stat.h>

namespace Quillfen::Liftora {

namespace {
// The preferences remember the last write, so that support can tell from a log whether a file was changed or replaced.
constexpr std::string_view writeTimeKey = "_savefile_writetime", hashKey = "_savefile_hash";
constexpr std::string_view noHash = "error_loading_md5";

std::string CalculateMd5(ByteView data) { return data.empty() ? "length_0" : ToBase64(Cipher::Md5(data)); }

void RememberWrite(ByteView data) {
    Preferences& preferences = Preferences::Shared();
    preferences.Set(writeTimeKey, std::to_string(Clock::Current().Utc().Binary()));
    preferences.Set(hashKey, CalculateMd5(data));
    preferences.WriteInBackground();
}

/*  Returns the seconds since 1970, or 0 where the file system does not know them.  */
double CreationSeconds(const FilePath& file) {
    struct statx facts{};
    // statx can succeed without supplying a creation time, so the returned mask is checked as
    // well.
    const bool isKnown = statx(AT_FDCWD, file.c_str(), 0, STATX_BTIME, &facts) == 0 && facts.stx_mask & STATX_BTIME;
    return isKnown ? static_cast<double>(facts.stx_btime.tv_sec) : 0;
}

// The file system calls in here can throw, so it is run inside Guard. Permissions are logged as a
// decimal number: rw-r--r-- appears as 420.
void LogSaveFileFacts(const FilePath& file, ByteView data) {
    const Preferences& preferences = Preferences::Shared();
    const auto changed = std::chrono::file_clock::to_sys(std::filesystem::last_write_time(file)).time_since_epoch();
    Debug::Log("[SaveWorker] Time: {0}, fileAttributes: {1}, creationTime: {2}, changeTime: {3}, "
               "last save write from prefs: {4}, last exp write from prefs: {5}",
               Clock::Current().Utc().Binary(), static_cast<int>(std::filesystem::status(file).permissions()),
               DateTime::FromUnixSeconds(CreationSeconds(file)).Binary(),
               DateTime::FromUnixSeconds(std::chrono::duration<double>(changed).count()).Binary(),
               preferences.Text(writeTimeKey, "0"), preferences.Text("_exp_writetime", "0"));
    const std::string hash = CalculateMd5(data), storedHash = preferences.Text(hashKey, noHash);
    Debug::Log("[SaveWorker] Loaded file hash: {0}, hash from prefs: {1}", hash, storedHash);
    // Without a remembered hash there is nothing to compare, so noHash brings no warning.
    if (hash != storedHash && storedHash != noHash) Debug::LogWarning("[SaveWorker] Hashes don't match up.");
}
}

FilePath LocalSaveWorker::SaveFullPath() { return Folders::Persistent() / "savegame.dat"; }
FilePath LocalSaveWorker::FriendsSaveFullPath() { return Folders::Cache() / "savegame_friend.dat"; }

Task<std::optional<Bytes>> LocalSaveWorker::Read(std::string) {
    if (unwritten_) co_return *unwritten_;
    std::optional<Bytes> bytes = ReadBytes(SaveFullPath());
    if (!bytes) {
        Debug::Log("[SaveWorker] File doesn't exist");
        co_return ReadBackup();
    }
    Guard("[SaveWorker] describing the file", [&] { LogSaveFileFacts(SaveFullPath(), *bytes); });
    co_return bytes;
}

std::optional<Bytes> LocalSaveWorker::ReadBackup() { return ReadBytes(BackupOf(SaveFullPath())); }

Task<bool> LocalSaveWorker::Write(std::string, Bytes data) {
    // The bytes are shared and constant: a later Write can replace the pointer while the
    // background job still reads the older save.
    unwritten_ = std::make_shared<const Bytes>(std::move(data));
    try {
        co_await WriteUnwritten();
        co_return true;
    } catch (const std::exception& error) {
        if (!isRetrying_) Debug::LogError("[SaveWorker] {0}; it is tried again until it succeeds", error.what());
    }
    // One loop is enough, as it takes whatever unwritten_ holds at each attempt. False therefore
    // means that the save is not on the disk yet, not that it is given up.
    if (!isRetrying_) RetryUnwritten().Detach();
    co_return false;
}

Task<> LocalSaveWorker::WriteUnwritten() {
    const std::shared_ptr<const Bytes> save = unwritten_;
    SetDamagedAside();
    co_await InBackground([file = SaveFullPath(), save] { WriteWithBackup(file, *save); });
    // If save B arrives while A is being written, unwritten_ already points to B and must stay, or
    // B would be dropped from memory before it is stored.
    if (unwritten_ == save) unwritten_.reset();
    // The save is on the disk by now, so trouble with the preferences must not make the write
    // count as failed.
    Guard("[SaveWorker] remembering the write", [&] { RememberWrite(*save); });
}

Task<> LocalSaveWorker::RetryUnwritten() {
    constexpr double retrySeconds = 5;
    isRetrying_ = true;
    while (unwritten_) {
        co_await RealSeconds(retrySeconds);
        try {
            // Another Write may have succeeded during the wait and emptied unwritten_, which
            // WriteUnwritten would dereference.
            if (unwritten_) co_await WriteUnwritten();
        } catch (const std::exception&) {} // the first failure is in the log
    }
    Debug::Log("[SaveWorker] Saving works again");
    isRetrying_ = false;
}

void LocalSaveWorker::SetDamagedAside() {
    if (damaged_ == Damaged::LatestAndBackup) SetAside(BackupOf(SaveFullPath()));
    // With Latest only this file is moved, and the backup keeps its place. The mark is cleared
    // after the renames, so if one throws, the next attempt still knows of the damage.
    if (damaged_ != Damaged::Nothing) SetAside(SaveFullPath());
    damaged_ = Damaged::Nothing;
}

}
