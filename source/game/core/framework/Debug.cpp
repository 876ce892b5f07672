/*
 * Writes the game's lines to the engine's log with their time and frame, and has their patterns
 * counted on the way. All threads share one state under one lock: it gives the moment, the count
 * and the seconds, and the writing follows from local copies.
 */
#include "game/core/framework/Debug.h"

#include "engine/time/Clock.h"
#include "engine/time/Waits.h"
#include "game/core/framework/RepeatedTexts.h"

#include <mutex>

namespace Quillfen::Liftora {

namespace {
struct LogState {
    std::mutex lock;
    double begin = DeviceTime().Seconds();
    bool namesFrames = false;
    RepeatedTexts repeated;
};
LogState& GetLogState() {
    // Made at the first use, so a line may be written before Start; its seconds then count from
    // that first use.
    static LogState state;
    return state;
}

/*  None on other threads, and while no engine runs.  */
std::optional<RepeatedTexts::Moment> MomentNow() {
    if (!Waits::IsMainThread()) return {};
    try {
        return RepeatedTexts::Moment{Clock::Current().Frame(), Clock::Current().RealTime()};
    } catch (const std::logic_error&) { return {}; }
}

/*  A slip in a pattern must not become a second fault.  */
std::string Fill(std::string_view pattern, std::span<const Argument> values) {
    if (values.empty()) return std::string(pattern);
    try {
        return FormatList(pattern, values);
    } catch (const FormatError&) { return std::string(pattern); }
}
}

void Debug::Start() {
    LogState& state = GetLogState();
    const std::lock_guard guard(state.lock);
    state.begin = DeviceTime().Seconds();
    state.namesFrames = true;
    state.repeated = {};
}

void Debug::Write(Level level, std::string_view pattern, std::span<const Argument> values) {
    LogState& state = GetLogState();
    std::optional<RepeatedTexts::Moment> now;
    std::optional<RepeatedTexts::Report> report;
    double seconds = 0;
    {
        // The lock ends before anything is formatted or written, so a slow log holds up no other
        // thread's counting. Lines of two threads may therefore come in another order than their
        // seconds.
        const std::lock_guard guard(state.lock);
        if (state.namesFrames) now = MomentNow();
        report = state.repeated.Count(pattern, now);
        seconds = DeviceTime().Seconds() - state.begin;
    }
    if (report) {
        // The report goes straight to the engine's log: through Write it would be counted itself
        // and take the lock again.
        engine::Log::Info("Encountered {0} mes/frame messages. First frame: {1}. Last: {2}", report->perFrame,
                          report->firstFrame, report->lastFrame);
        engine::Log::Error("Excessive logs of \"{0}\"", pattern);
    }
    // A line reads like " Loaded 3 items (rt = 1.250s, fr = 87)".
    engine::Log::Write(level, Format(" {0} (rt = {1:F3}s, fr = {2})", Fill(pattern, values), seconds,
                                     now ? std::to_string(now->frame) : "between frames"));
}

}
