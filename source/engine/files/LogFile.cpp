/*
 * Puts itself in as the sink of the log and gives the earlier sink back when it ends. The sink
 * holds a pointer to this object, so the object has to stay where it is.
 */
#include "engine/files/LogFile.h"

#include "engine/LogLine.h"

namespace engine {

namespace {
constexpr const char* current = "log.txt";
constexpr const char* previous = "log_before.txt";
}

LogFile::LogFile(FilePath folder, Console console)
    : folder_(std::move(folder))
    , console_(console) {
    Begin();
    before_ = Log::SetSink([this](Log::Level level, const std::string& line) { Write(level, line); });
}

LogFile::~LogFile() { Log::SetSink(std::move(before_)); }

void LogFile::Begin() {
    if (folder_.empty()) return;
    // Closed before the rename, so that text still in the buffer reaches the old file.
    file_.reset();
    size_ = 0;
    std::error_code isFirst;
    // The error is dropped because a first run has no file to rename.
    std::filesystem::rename(folder_ / current, folder_ / previous, isFirst);
    file_.reset(std::fopen((folder_ / current).c_str(), "w"));
}

void LogFile::Write(Log::Level level, const std::string& line) {
    if (console_ == Console::All || level != Log::Level::Info) ShowLogLine(level, line);
    // Asked before printing, so the line that would pass the limit opens the new file.
    if (size_ + line.size() > largest) Begin();
    if (file_) size_ += PrintLogLine(*file_, level, line);
}

Bytes LogFile::ReadAll(const FilePath& folder) {
    Bytes all = ReadBytes(folder / previous).value_or(Bytes());
    const Bytes now = ReadBytes(folder / current).value_or(Bytes());
    all.insert(all.end(), now.begin(), now.end());
    return all;
}

}
