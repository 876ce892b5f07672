/*
 * Collects analytics calls in memory and appends them to a file in batches. The first entry of a
 * batch starts a timer; its end, a change of pause or the end of the object sends the batch to the
 * background. The first failed write turns collecting off.
 */
#include "platform/analytics/Journal.h"

#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/files/Folders.h"
#include "engine/time/Background.h"
#include "engine/time/Clock.h"
#include "engine/time/Waits.h"
#include "engine/values/Texts.h"

#include <fstream>

namespace platform {

namespace {
constexpr float collectingSeconds = 5;

std::string LineOf(const Journal::Entry& entry) {
    Json parameters = Json::List(); // a list, because a name may come twice
    // Parameter names and text values pass through Repaired; other values go in as they are, so
    // {"step", 3} becomes ["step",3].
    for (const auto& [name, value] : entry.parameters)
        parameters.Add(Json::List({Repaired(name), value.IsText() ? Json(Repaired(value.Text())) : value}));
    const Json line = Json::Map({{"time", entry.time.Text()},
                                 {"service", entry.service},
                                 {"name", Repaired(entry.name)},
                                 {"parameters", std::move(parameters)}});
    return line.Write() + '\n';
}

void Append(const FilePath& folder, const std::vector<Journal::Entry>& entries) {
    std::string lines;
    for (const Journal::Entry& entry : entries) lines += LineOf(entry);

    MakeOwnFolder(folder);
    const FilePath file = folder / Journal::fileName;
    // The size is checked before writing: 999,900 bytes and 200 new ones exceed the limit, so the
    // file is moved away first. A batch is not split between files.
    if (is_regular_file(file) && file_size(file) + lines.size() > Journal::largestFile)
        rename(file, folder / Journal::olderFileName);
    std::ofstream out(file, std::ios::app | std::ios::binary);
    // Flushing here brings a write error to light while it can still be thrown; the stream's
    // destructor would swallow it.
    if (!(out << lines << std::flush)) throw FileError(Format("{0} cannot be written", file.string()));
}

Task<> AppendInBackground(std::vector<Journal::Entry> entries) {
    // The folder is looked up by the caller, and the task owns its entries, so it needs nothing
    // from the Journal.
    return InBackground([folder = Folders::Persistent(), entries = std::move(entries)] { Append(folder, entries); });
}
}

void Journal::OnInjected() {
    Engine::Current().pauseChanged.Add(this, [this](bool) { Flush(); }); // no frames run during a pause
}

void Journal::OnEnd() {
    // Bypasses Write, whose error handler touches members that may be gone by then.
    if (!entries_.empty()) AppendInBackground(std::move(entries_)).Detach();
}

void Journal::Add(const char* service, std::string name, GameEventParams parameters) {
    if (hasFailed_ || !Folders::AreKnown()) return;
    entries_.push_back({Clock::Current().Utc(), service, std::move(name), std::move(parameters)});
    // Later entries join the timer already running.
    if (entries_.size() == 1) FlushSoon().Detach();
}

void Journal::Flush() {
    // Leaves an empty list behind, so that the next Add starts a new timer.
    if (!entries_.empty()) Write(std::exchange(entries_, {})).Detach();
}

Task<> Journal::FlushSoon() {
    co_await RealSeconds(collectingSeconds);
    Flush();
}

Task<> Journal::Write(std::vector<Entry> entries) {
    try {
        co_await AppendInBackground(std::move(entries));
    } catch (const std::exception& error) {
        entries_.clear();
        // Several writes may be under way at once; the exchange lets just the first failure warn.
        if (!std::exchange(hasFailed_, true))
            Log::Warning("[Analytics] The journal is off until the next start: {0}", error.what());
    }
}

}
