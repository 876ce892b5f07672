/*
 * Finds, makes and remembers assets, with one store for each type. Load checks the path, asks the
 * kind's library if it has one, and otherwise looks for a remembered asset before it finds the
 * file and calls the kind's maker. Requests for later wait in a queue that Deliver empties through
 * the same Load. All of it works on the one State that Present returns.
 */
#include "engine/files/Resources.h"

#include "engine/Log.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

#include <algorithm>
#include <chrono>
#include <tuple>
#include <unordered_map>

namespace engine {

struct Resources::State {
    // The weak pointer finds an asset that somebody still holds. Only kinds with Unused::Keep fill
    // kept as well, which holds the asset until UnloadUnused.
    struct Known {
        std::weak_ptr<void> asset;
        Asset kept;
        bool isBeingMade = false, isBad = false;
    };
    struct KnownKind : Kind {
        std::unordered_map<std::string, Known> assets;
        std::unordered_map<std::string, std::optional<FilePath>> files = {}; /* those that were asked for */
    };

    std::vector<FilePath> folders;
    uint32_t version = 1;
    std::unordered_map<TypeKey, KnownKind> kinds;
    std::vector<Shared<Request>> waiting;

    KnownKind& Of(TypeKey key) {
        const auto found = kinds.find(key);
        if (found == kinds.end())
            throw std::logic_error(Format("nobody has said how a resource becomes a {0}", key->name));
        return found->second;
    }
    // A miss is remembered too: a file that appears later is not seen until SetFolders or AddKind
    // empties the list.
    const std::optional<FilePath>& FileOf(KnownKind& kind, const std::string& path) const {
        const auto [known, isNew] = kind.files.try_emplace(path);
        if (isNew) known->second = FindFile(kind, path);
        return known->second;
    }
    std::optional<FilePath> FindFile(const Kind& kind, const std::string& path) const {
        // Folders come before endings: with the endings ".csv" and ".json", a "x.json" in the
        // first folder beats a "x.csv" in the second.
        for (const FilePath& folder : folders)
            for (const std::string& ending : kind.endings)
                if (FilePath file = folder / (path + ending); std::filesystem::is_regular_file(file)) return file;
        return std::nullopt;
    }
};

namespace {
/*  Paths come from tables and saves too, so none of them may lead out of the resource folders.  */
bool StaysInside(std::string_view path) {
    // The length 2 is given because the zero byte would otherwise end the text and not be looked
    // for.
    if (path.find_first_of(std::string_view("\\\0", 2)) != std::string_view::npos) return false;
    for (std::string_view left = path;;) {
        const size_t end = std::min(left.find('/'), left.size());
        const std::string_view part = left.substr(0, end);
        // An empty part also stands for a leading slash: "/a" joined to a folder would replace the
        // folder altogether.
        if (part.empty() || part == "." || part == "..") return false;
        if (end == left.size()) return true;
        left.remove_prefix(end + 1);
    }
}

bool IsResourcePath(std::string_view path) {
    if (path.empty() || path.ends_with('/')) return false; // a name that was left empty
    if (StaysInside(path)) return true;
    Log::Warning("[Resources] \"{0}\" is no path of a resource", path);
    return false;
}

}

// The place of the file may have been remembered long ago, so it can be missing by now.
std::string ResourceFile::Text() const {
    auto text = ReadText(file);
    if (!text) throw FileError(Format("{0} is gone", file.string()));
    return std::move(*text);
}
Json ResourceFile::Document() const { return Json::Parse(Text()); }

Resources::State& Resources::Present() {
    static State state = [] {
        const auto text = [](const ResourceFile& file) -> Asset { return std::make_shared<std::string>(file.Text()); };
        const auto bytes = [](const ResourceFile& file) -> Asset {
            return std::make_shared<Bytes>(ReadBytes(file.file).value());
        };
        const auto document = [](const ResourceFile& file) -> Asset { return std::make_shared<Json>(file.Document()); };
        State made;
        made.kinds[KeyOf<std::string>()] = {{{".csv", ".json", ".txt"}, text, Unused::Forget}, {}};
        made.kinds[KeyOf<Bytes>()] = {{{".bytes", ".csv", ".json", ".txt", ".mid"}, bytes, Unused::Forget}, {}};
        made.kinds[KeyOf<Json>()] = {{{".json"}, document, Unused::Forget}, {}};
        return made;
    }();
    return state;
}

void Resources::SetFolders(std::vector<FilePath> folders) {
    State& state = Present();
    state.folders = std::move(folders);
    ++state.version;
    for (auto& [key, kind] : state.kinds) {
        // Only the store lets go; whoever holds an asset keeps it, and the next Load makes a new
        // one.
        kind.assets.clear();
        kind.files.clear();
    }
}

uint32_t Resources::Version() { return Present().version; }

// All names must lie in the same place. From "/opt/game/bin" the search goes on to "/opt/game",
// "/opt" and "/", where no relative part is left and it gives up. A place that was said is tried
// alone.
std::vector<FilePath> Resources::FindFolders(const std::vector<std::string>& names, const FilePath& said) {
    FilePath place = said;
    if (said.empty()) {
        const std::unique_ptr<char, void (*)(void*)> beside(SDL_GetBasePath(), SDL_free);
        place = beside ? FilePath(beside.get()) : std::filesystem::current_path();
    }
    while (true) {
        std::vector<FilePath> folders;
        for (const std::string& name : names) folders.push_back(place / name);
        if (std::ranges::all_of(folders, [](const FilePath& folder) { return std::filesystem::is_directory(folder); }))
            return folders;
        if (!said.empty() || !place.has_relative_path()) return {};
        place = place.parent_path();
    }
}

// Replaces the whole entry, so assets and file places remembered for an earlier kind of this type
// are forgotten.
void Resources::AddKind(TypeKey key, Kind kind) { Present().kinds[key] = {std::move(kind), {}}; }

// For files this only asks whether one is there, so it can be true where Load gives none because
// the file is damaged.
bool Resources::Has(TypeKey kind, std::string_view path) {
    if (!IsResourcePath(path)) return false;
    State::KnownKind& known = Present().Of(kind);
    return known.find ? known.find(path) != nullptr : Present().FileOf(known, std::string(path)).has_value();
}

Resources::Asset Resources::Load(TypeKey key, std::string_view path) {
    State& state = Present();
    State::KnownKind& kind = state.Of(key);
    if (!IsResourcePath(path)) return nullptr;
    if (kind.find) return kind.find(path);
    ResourceFile resource{std::string(path), {}};
    if (const auto known = kind.assets.find(resource.path); known != kind.assets.end()) {
        // If A needs B and B needs A, the inner Load of A ends here with none instead of going
        // round for ever.
        if (known->second.isBeingMade) Log::Error("[Resources] {0} needs itself", path);
        if (known->second.isBeingMade || known->second.isBad) return nullptr;
        if (Asset asset = known->second.asset.lock()) return asset;
    }
    const auto& file = state.FileOf(kind, resource.path);
    if (!file) return nullptr;
    resource.file = *file;
    // The reference outlasts other entries being added while make loads what it needs, as an
    // unordered_map does not move its elements.
    State::Known& known = kind.assets[resource.path];
    known.isBeingMade = true;
    Asset asset;
    try {
        asset = kind.make(resource);
    } catch (const std::exception& error) { Log::Error("[Resources] {0}: {1}", resource.file.string(), error.what()); }
    known.isBeingMade = false;
    // A failure is remembered, so it is logged once and not tried at every Load. UnloadUnused
    // drops the entry, and then the file gets another try.
    known.isBad = !asset;
    known.asset = asset;
    if (kind.unused == Unused::Keep) known.kept = asset;
    return asset;
}

std::vector<std::string> Resources::PathsIn(TypeKey key, std::string_view folder) {
    const State& state = Present();
    const Kind& kind = Present().Of(key);
    // Has to come before the check, which refuses a slash at the end.
    if (folder.ends_with('/')) folder.remove_suffix(1);
    if (!IsResourcePath(folder)) return {};
    std::vector<std::string> paths;
    if (kind.list) paths = kind.list(folder);
    for (const FilePath& root : state.folders) {
        if (!std::filesystem::is_directory(root / folder)) continue;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root / folder)) {
            FilePath path = entry.path().lexically_relative(root);
            if (!entry.is_regular_file() ||
                std::ranges::find(kind.endings, path.extension().string()) == kind.endings.end())
                continue;
            paths.push_back(path.replace_extension().generic_string());
        }
    }
    // "b/Apple", "a/Pear" and "a/Apple" become "a/Apple", "b/Apple", "a/Pear". Equal paths from
    // several folders end up side by side, as the removal of doubles needs.
    std::ranges::sort(paths, {},
                      [](const std::string& path) { return std::pair(NameIn(path), std::string_view(path)); });
    paths.erase(std::unique(paths.begin(), paths.end()), paths.end());
    return paths;
}

Shared<Resources::Request> Resources::Ask(TypeKey kind, std::string_view path, std::function<void(Asset)> done) {
    // Called only for its throw: an unknown kind fails here, at the one who asks, and not later in
    // Deliver.
    Present().Of(kind);
    return Present().waiting.emplace_back(
        std::make_shared<Request>(Request{kind, std::string(path), std::move(done), {}}));
}

void Resources::Deliver(double seconds) {
    auto& waiting = Present().waiting;
    if (waiting.empty()) return;
    using Clock = std::chrono::steady_clock;
    const auto start = Clock::now();
    // Callbacks may ask for more; that goes behind this count and waits for the next call.
    const size_t asked = waiting.size();
    size_t answered = 0;
    do {
        // A copy, not a reference, because a callback that asks for more may move the elements of
        // the vector.
        const Shared<Request> request = waiting[answered++];
        if (request->isReleased) continue;
        request->asset = Load(request->kind, request->path);
        request->isDone = true;
        // Taken out of the request, so that what the callback holds is let go after the call even
        // if the request lives on.
        const auto done = std::exchange(request->done, {});
        if (done)
            Guard([&] { return Format("[Resources] what waited for {0}", request->path); },
                  [&] { done(request->asset); });
    } while (answered < asked && std::chrono::duration<double>(Clock::now() - start).count() < seconds);
    // With 3 asked and the time spent after 2, those 2 go and the third is first next time.
    waiting.erase(waiting.begin(), waiting.begin() + static_cast<std::ptrdiff_t>(answered));
}

void Resources::UnloadUnused() {
    const auto isUnused = [](const auto& entry) {
        const State::Known& known = entry.second;
        // A count of 1 means that the store is the only holder. An entry being made stays, since
        // Load still writes to it.
        return !known.isBeingMade && (known.kept ? known.kept.use_count() == 1 : known.asset.expired());
    };
    // If A holds B and B is looked at first, one round frees A, the next B, and a last one finds
    // nothing.
    for (size_t freed = 1; freed > 0;) { // what goes may have held others
        freed = 0;
        for (auto& [key, kind] : Present().kinds) freed += std::erase_if(kind.assets, isUnused);
    }
}

}
