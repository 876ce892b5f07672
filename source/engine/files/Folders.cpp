/*
 * Holds the two chosen folders in one static that the whole program shares. An empty persistent
 * path stands for "not chosen yet", and asking for either folder then throws.
 */
#include "engine/files/Folders.h"

#include <cstdlib>

namespace engine {

namespace {
struct Places {
    FilePath persistent, cache;
};
Places& KnownPlaces() {
    static Places places;
    return places;
}

// A variable that is unset or empty counts as not said. Then HOME "/home/me" gives
// "/home/me/.local/share", and without HOME the folder for temporary files takes its place.
FilePath SystemPlace(const char* setting, const char* below) {
    const char* const said = std::getenv(setting);
    if (said && *said) return said;
    const char* const home = std::getenv("HOME");
    return (home && *home ? FilePath(home) : std::filesystem::temp_directory_path()) / below;
}

const FilePath& Known(const FilePath& folder) {
    if (folder.empty()) throw FileError("no folder for the game's files was chosen");
    return folder;
}
}

void Folders::Use(const FilePath& folder) {
    // Made absolute now, so that a later change of the working folder does not move the files.
    const FilePath whole = std::filesystem::absolute(folder);
    KnownPlaces() = {whole, whole / "cache"};
}

void Folders::UseOwn(std::string_view program) {
    KnownPlaces() = {SystemPlace("XDG_DATA_HOME", ".local/share") / program,
                     SystemPlace("XDG_CACHE_HOME", ".cache") / program};
}

void Folders::Forget() { KnownPlaces() = {}; }
bool Folders::AreKnown() { return !KnownPlaces().persistent.empty(); }
const FilePath& Folders::Persistent() { return Known(KnownPlaces().persistent); }
const FilePath& Folders::Cache() { return Known(KnownPlaces().cache); }

}
