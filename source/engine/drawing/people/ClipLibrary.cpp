#include "engine/drawing/people/ClipLibrary.h"

#include "engine/Log.h"

#include <charconv>

namespace engine {

Pose Gait::Sample(float phase, const Posture& posture) const {
    if (share <= 0) return slower->Sample(phase, posture);
    if (share >= 1) return faster->Sample(phase, posture);
    return Blend(slower->Sample(phase, posture), faster->Sample(phase, posture), share);
}

ClipLibrary::ClipLibrary(const std::filesystem::path& folder, const Skeleton& skeleton, ModelLibrary& models)
    : standing_("standing", Json::Map({{"length", 1}}), skeleton, models) {
    ReadClips(folder / "clips", skeleton, models);
    try {
        ReadCategories(folder / "clips.json");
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
            clips_.try_emplace(name, name, Json::ReadFile(file.string()), skeleton, models);
        } catch (const JsonError& error) { Log::Error("[People] {0}: {1}", file.string(), error.what()); }
    }
}

void ClipLibrary::ReadCategories(const std::filesystem::path& file) {
    const Json root = Json::ReadFile(file.string());
    for (const auto& [name, entry] : root["categories"].Members()) {
        Category category{name, {}};
        for (const auto& [text, clip] : entry["clips"].Members()) {
            int number = 0;
            if (std::from_chars(text.data(), text.data() + text.size(), number).ec != std::errc())
                throw JsonError(Format("the clips of {0} have numbers, not \"{1}\"", name, text));
            category.clips[number] = ReadPlays(clip);
        }
        if (entry.Has("any")) category.clips[-1] = ReadPlays(entry["any"]);
        categories_.push_back(std::move(category));
        for (const Json& walk : entry["by_speed"].Elements()) walks_.push_back(&Find(walk.Text()));
    }
}

/*  A name, a name with its speed, or a choice of names.  */
std::vector<ClipLibrary::Play> ClipLibrary::ReadPlays(const Json& entry) const {
    if (entry.IsText()) return {{&Find(entry.Text())}};
    if (entry.IsList()) return {{&Find(entry[0].Text()), entry[1].Float(1)}};
    std::vector<Play> plays;
    for (const Json& name : entry["choose"].Elements()) plays.push_back({&Find(name.Text())});
    return plays;
}

const Clip& ClipLibrary::Missing(const std::string& what) const {
    if (missing_.insert(what).second) Log::Warning("[People] There is no movement {0}; whoever plays it stands", what);
    return standing_;
}

const Clip& ClipLibrary::Find(std::string_view name) const {
    const Clip* const clip = TryFind(name);
    return clip ? *clip : Missing(std::string(name));
}

const Clip* ClipLibrary::TryFind(std::string_view name) const {
    const auto found = clips_.find(name);
    return found != clips_.end() ? &found->second : nullptr;
}

ClipLibrary::Play ClipLibrary::Find(std::string_view category, int number, float dice) const {
    for (const Category& one : categories_) {
        if (one.name != category) continue;
        auto found = one.clips.find(number);
        if (found == one.clips.end()) found = one.clips.find(-1);
        if (found == one.clips.end() || found->second.empty()) break;
        const size_t count = found->second.size();
        return found->second[std::min(static_cast<size_t>(std::max(dice, 0.0f) * float(count)), count - 1)];
    }
    return {&Missing(Format("{0} {1}", category, number))};
}

Gait ClipLibrary::Walk(float metresPerSecond) const {
    const Clip* slower = walks_.empty() ? &standing_ : walks_.front();
    const Clip* faster = slower;
    for (const Clip* walk : walks_) {
        if (faster->Speed() >= metresPerSecond) break;
        slower = faster;
        faster = walk;
    }
    const float between = faster->Speed() - slower->Speed();
    const float share = between > 0 ? std::clamp((metresPerSecond - slower->Speed()) / between, 0.0f, 1.0f) : 0;
    const float stride = Mix(slower->Speed() * slower->Length(), faster->Speed() * faster->Length(), share);
    return {slower, faster, share, stride > 0 ? metresPerSecond / stride : 0};
}

}
