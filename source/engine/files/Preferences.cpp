/*
 * Keeps a map of values in memory and marks it as changed when a value really differs; the two
 * ways of writing do nothing without that mark or without a file.
 */
#include "engine/files/Preferences.h"

#include "engine/Log.h"
#include "engine/files/Folders.h"
#include "engine/files/WithBackup.h"
#include "engine/time/Background.h"

#include <memory>
#include <utility>

namespace engine {

Preferences::Preferences(FilePath file)
    : file_(std::move(file)) {
    Read();
}

void Preferences::Read() {
    values_ = Json::Map();
    changed_ = false;
    if (file_.empty()) return;
    ReadWithBackup(file_, [this](ByteView bytes) {
        // values_ is replaced only once the text has proved to be a map, so a throw on the way
        // leaves it as it was.
        Json read = Json::Parse(TextOf(bytes));
        if (!read.IsMap()) throw JsonError("not a map");
        values_ = std::move(read);
    });
}

Preferences& Preferences::Shared() {
    static std::unique_ptr<Preferences> shared;
    const FilePath file = Folders::AreKnown() ? Folders::Persistent() / "preferences.json" : FilePath();
    // Another folder makes a new object and destroys the old one, so references from earlier calls
    // must not be kept across such a change.
    if (!shared || shared->file_ != file) shared = std::make_unique<Preferences>(file);
    return *shared;
}

int Preferences::Whole(std::string_view name, int otherwise) const {
    // A stored 3000000000 does not fit an int and gives the default instead of a cut number.
    const int64_t whole = values_[name].Whole(otherwise);
    return std::in_range<int>(whole) ? static_cast<int>(whole) : otherwise;
}

// Remove stands first, since || would skip it once changed_ is true.
void Preferences::Remove(std::string_view name) { changed_ = values_.Remove(name) || changed_; }

void Preferences::Clear() {
    values_ = Json::Map();
    changed_ = true;
}

void Preferences::Put(std::string_view name, Json value) {
    if (values_[name] == value) return;
    values_.Set(name, std::move(value));
    changed_ = true;
}

bool Preferences::Write() {
    if (!changed_ || file_.empty()) return true;
    // Otherwise the older text could land after this one and replace it.
    if (BackgroundWorker::Exists()) BackgroundWorker::Current().WaitUntilIdle(); // an older write may be under way
    try {
        WriteWithBackup(file_, BytesOf(values_.Write(1)));
        changed_ = false;
    } catch (const std::exception& error) { Log::Error("[Preferences] {0}", error.what()); }
    return !changed_;
}

/*  They stay marked as changed, so the next Write makes up for a failure and tells of it.  */
void Preferences::WriteInBackground() {
    if (!changed_ || file_.empty()) return;
    // The task gets its own path and text, so the values may change or go away meanwhile.
    InBackground([file = file_, text = values_.Write(1)] {
        try {
            WriteWithBackup(file, BytesOf(text));
        } catch (const FileError&) {}
    }).Detach();
}

}
