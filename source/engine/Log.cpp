/*
 * Takes finished lines to the sink or, without one, to the console, and turns errors into text.
 * One lock covers both writing and changing the sink, so lines from several threads come out one
 * at a time.
 */
#include "engine/LogLine.h"

#include <algorithm>
#include <mutex>
#include <utility>

namespace engine {

namespace {
// Recursive, because a sink that logs something itself comes back here on the same thread.
std::recursive_mutex& Lock() {
    static std::recursive_mutex lock;
    return lock;
}
Log::Sink& CurrentSink() {
    static Log::Sink sink;
    return sink;
}
}

void Log::Write(Level level, const std::string& line) {
    const std::lock_guard guard(Lock());
    if (const Sink& sink = CurrentSink()) return sink(level, line);
    ShowLogLine(level, line);
}

void ShowLogLine(Log::Level level, const std::string& line) {
    PrintLogLine(level == Log::Level::Info ? *stdout : *stderr, level, line);
}

size_t PrintLogLine(std::FILE& file, Log::Level level, const std::string& line) {
    static constexpr const char* marks[] = {"", "warning: ", "error: "};
    const int length = std::fprintf(&file, "%s%s\n", marks[static_cast<int>(level)], line.c_str());
    // Flushed line by line, so that the last lines are out even if the process dies right after.
    std::fflush(&file);
    // fprintf gives a negative number on failure, which would become a huge size_t.
    return static_cast<size_t>(std::max(length, 0));
}

Log::Sink Log::SetSink(Sink sink) {
    const std::lock_guard guard(Lock());
    return std::exchange(CurrentSink(), std::move(sink));
}

std::string Log::Filled(std::string_view pattern, std::span<const Argument> arguments) {
    try {
        return FormatList(pattern, arguments);
    } catch (const FormatError&) {
        return std::string(pattern); // a slip in a message must not become a second fault
    }
}

void Log::Exception(std::string_view place, const std::exception_ptr& error) {
    Error("{0} failed: {1}", place, Describe(error));
}

std::string Describe(const std::exception_ptr& error) {
    try {
        // Rethrowing an empty exception_ptr is undefined, hence the test.
        if (error) std::rethrow_exception(error);
        return "no error";
    } catch (const std::exception& known) { return known.what(); } catch (...) {
        return "an unknown error";
    }
}

}
