/*
 * Loads the clips of a folder, finds them by name and mixes two walks for a speed. The constructor
 * reads the clips before the walks, because ReadWalks resolves names through Find and keeps
 * pointers to the clips. Where a name is not found, standing_, a clip without tracks, takes its
 * place.
 */
#include "engine/drawing/people/ClipLibrary.h"

#include "engine/Log.h"

namespace engine {

Pose Gait::Sample(double loops, const Posture& posture) const {
    if (share <= 0) return slower->Sample(loops, posture);
    if (share >= 1) return faster->Sample(loops, posture);
    return Blend(slower->Sample(loops, posture), faster->Sample(loops, posture), share);
}

ClipLibrary::ClipLibrary(const std::filesystem::path& folder, const Skeleton& skeleton, ModelLibrary& models)
    : standing_("standing", Json::Map({{"length", 1}}), skeleton, models) {
    ReadClips(folder / "clips", skeleton, models);
    try {
        ReadWalks(folder / "clips.json");
    } catch (const JsonError& error) {
        Log::Error("[People] {0}: {1}", (folder / "clips.json").string(), error.what());
    }
}

void ClipLibrary::ReadClips(const std::filesystem::path& folder, const Skeleton& skeleton, ModelLibrary& models) {
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none)) {
        const std::filesystem::path& file = entry.path();
        if (file.extension() != ".json") continue;
        try {
            const std::string name = file.stem().string();
            // A clip whose constructor throws never enters the map, and the loop goes on with the
            // next file.
            clips_.try_emplace(name, name, Json::ReadFile(file.string()), skeleton, models);
        } catch (const JsonError& error) { Log::Error("[People] {0}: {1}", file.string(), error.what()); }
    }
}

void ClipLibrary::ReadWalks(const std::filesystem::path& file) {
    const Json root = Json::ReadFile(file.string());
    for (const auto& [name, category] : root["categories"].Members())
        for (const Json& walk : category["by_speed"].Elements()) walks_.push_back(&Find(walk.Text()));
}

const Clip& ClipLibrary::Find(std::string_view name) const {
    if (const Clip* const clip = TryFind(name)) return *clip;
    if (missing_.emplace(name).second) Log::Warning("[People] There is no movement {0}; whoever plays it stands", name);
    return standing_;
}

const Clip* ClipLibrary::TryFind(std::string_view name) const {
    const auto found = clips_.find(name);
    return found != clips_.end() ? &found->second : nullptr;
}

Gait ClipLibrary::Walk(float metresPerSecond) const {
    const Clip* slower = walks_.empty() ? &standing_ : walks_.front();
    const Clip* faster = slower;
    for (const Clip* walk : walks_) {
        // Expects walks_ in rising speed. With walks of 1 and 2 metres a second, 1.4 gives both
        // and a share of 0.4. Below the first walk both are the first; above the last the share is
        // held at 1.
        if (faster->Speed() >= metresPerSecond) break;
        slower = faster;
        faster = walk;
    }
    const float between = faster->Speed() - slower->Speed();
    const float share = between > 0 ? std::clamp((metresPerSecond - slower->Speed()) / between, 0.0f, 1.0f) : 0;
    // Metres covered in one loop. Past the fastest walk the legs only go quicker: a stride of 2
    // metres at 3 metres a second makes 1.5 loops a second. With a stride of 0 the phase doesn't
    // advance.
    const float stride = Mix(slower->Speed() * slower->Length(), faster->Speed() * faster->Length(), share);
    return {slower, faster, share, stride > 0 ? metresPerSecond / stride : 0};
}

}
