/*
 * Reads whole files into memory, and replaces a file so that a failure before the last rename
 * leaves the old one in place. WriteSafely fills a neighbour with the ending ".tmp", flushes it,
 * reads it back, keeps the old file as a backup and only then renames the neighbour over it. The
 * old content depends on that order.
 */
#include "engine/files/Files.h"

#include "engine/values/Format.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <system_error>

namespace engine {

namespace {
// Reads errno, so it has to be called before anything else can change the error of the failed
// call.
[[noreturn]] void FailFile(std::string_view what, const FilePath& file) {
    const std::string reason = std::generic_category().message(errno);
    throw FileError(Format("{0} {1}: {2}", what, file.string(), reason));
}

/*  A file of the system that closes itself.  */
class OpenFile {
public:
    // The rights count only where O_CREAT makes the file; O_CLOEXEC keeps the number out of
    // programs started with exec.
    OpenFile(const FilePath& file, int how)
        : number_(open(file.c_str(), how | O_CLOEXEC, S_IRUSR | S_IWUSR)) {}
    OpenFile(const OpenFile&) = delete;
    ~OpenFile() {
        if (IsOpen()) close(number_);
    }
    bool IsOpen() const { return number_ >= 0; }
    int Number() const { return number_; }

private:
    int number_;
};

template <class Content> std::optional<Content> ReadContent(const FilePath& file) {
    const OpenFile opened(file, O_RDONLY);
    if (!opened.IsOpen() && (errno == ENOENT || errno == ENOTDIR)) return std::nullopt;
    if (!opened.IsOpen()) FailFile("cannot open", file);
    struct stat facts{};
    if (fstat(opened.Number(), &facts) != 0) FailFile("cannot read", file);
    Content content;
    content.resize(static_cast<size_t>(facts.st_size) + 1); // one more, to see the end at once
    // For 5 bytes the room is 6: one read brings 5, the next brings 0 and ends the loop. The size
    // from fstat is only a first guess: a file that has grown fills the 6, and the room doubles to
    // 12.
    for (size_t size = 0;;) {
        const ssize_t got = read(opened.Number(), content.data() + size, content.size() - size);
        if (got < 0 && errno == EINTR) continue;
        if (got < 0) FailFile("cannot read", file);
        size += static_cast<size_t>(got);
        // With no room left the next read would ask for 0 bytes, get 0 and take that for the end.
        if (got > 0 && size == content.size()) content.resize(size * 2);
        if (got > 0) continue;
        content.resize(size);
        return content;
    }
}

void WriteContent(const OpenFile& opened, const FilePath& file, ByteView bytes) {
    while (!bytes.empty()) {
        const ssize_t put = write(opened.Number(), bytes.data(), bytes.size());
        if (put < 0 && errno != EINTR) FailFile("cannot write", file);
        // The system may take only a part, so the rest goes round again. An interrupted call gives
        // -1, which counts as 0 bytes.
        bytes = bytes.subspan(static_cast<size_t>(std::max<ssize_t>(put, 0)));
    }
}

/*  A rename outlasts a power cut only once its folder is flushed. Not every file system can do that.  */
void FlushFolderOf(const FilePath& file) {
    const OpenFile folder(file.has_parent_path() ? file.parent_path() : ".", O_RDONLY | O_DIRECTORY);
    if (folder.IsOpen()) fsync(folder.Number());
}

/*  A second name for the old file; a copy where the disk knows no second names.  */
void KeepAsBackup(const FilePath& backup, const FilePath& file) {
    if (!std::filesystem::exists(file)) return;
    const FilePath beside = backup.string() + ".tmp";
    // A leftover of that name would make both the link and the copy fail.
    std::filesystem::remove(beside);
    std::error_code noLinks;
    std::filesystem::create_hard_link(file, beside, noLinks);
    if (noLinks) std::filesystem::copy_file(file, beside);
    std::filesystem::rename(beside, backup);
}
}

std::optional<Bytes> ReadBytes(const FilePath& file) { return ReadContent<Bytes>(file); }
std::optional<std::string> ReadText(const FilePath& file) { return ReadContent<std::string>(file); }

void MakeOwnFolder(const FilePath& folder) {
    if (folder.empty() || !std::filesystem::create_directories(folder)) return;
    // Reached only for a folder made just now; one that was there before keeps its rights.
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
}

FilePath BackupOf(const FilePath& file) { return file.string() + ".bak"; }

void WriteSafely(const FilePath& file, ByteView bytes, const std::function<void(WriteStep)>& before) {
    const auto step = [&before](WriteStep next) {
        if (before) before(next);
    };
    const FilePath beside = file.string() + ".tmp";
    try {
        MakeOwnFolder(file.parent_path());
        std::filesystem::remove(beside);
        step(WriteStep::Write);
        {
            // O_EXCL refuses a name that is taken, which is why a leftover is removed first.
            const OpenFile opened(beside, O_WRONLY | O_CREAT | O_EXCL);
            if (!opened.IsOpen()) FailFile("cannot make", beside);
            WriteContent(opened, beside, bytes);
            step(WriteStep::Flush);
            if (fsync(opened.Number()) != 0) FailFile("cannot flush", beside);
        }
        step(WriteStep::Compare);
        const auto written = ReadBytes(beside);
        if (!written || !std::ranges::equal(*written, bytes))
            throw FileError(Format("{0} does not hold what was written", beside.string()));
        step(WriteStep::KeepOld);
        KeepAsBackup(BackupOf(file), file);
        step(WriteStep::Swap);
        std::filesystem::rename(beside, file);
        FlushFolderOf(file);
    } catch (const std::exception& error) {
        // An error code instead of a throw, so that a failing clean-up does not hide the first
        // error.
        std::error_code ignored;
        std::filesystem::remove(beside, ignored);
        throw FileError(Format("{0} is not written, the old one stays: {1}", file.string(), error.what()));
    }
    // Outside the try, because the new file is already in place: an error from here must not claim
    // that the old one stays.
    step(WriteStep::Done);
}

}
