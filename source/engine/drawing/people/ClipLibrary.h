/*  All animation clips, by name or as the balance tables name them: a category and a number.

        const ClipLibrary clips("look/people", skeleton, models);
        const ClipLibrary::Play squat = clips.Find("Equipment", 14);
        pose = squat.clip->Sample(phase);                       // phase += seconds * squat.speed / squat.clip->Length()

        const Gait gait = clips.Walk(1.4f);                     // feet that don't slide at 1.4 metres a second
        pose = gait.Sample(phase);                              // phase += seconds * gait.loopsPerSecond

    What is missing or damaged has a line in the log, and the person stands.  */
#pragma once

#include "engine/drawing/people/Clip.h"

#include <filesystem>
#include <map>
#include <set>

namespace engine {

/*  A walk between two walks, at one phase.  */
struct Gait {
    const Clip* slower;
    const Clip* faster;
    float share;
    float loopsPerSecond;

    Pose Sample(float phase, const Posture& posture = plainPosture) const;
};

class ClipLibrary {
public:
    struct Play {
        const Clip* clip;
        float speed = 1;
    };
    struct Category {
        std::string name;
        std::map<int, std::vector<Play>> clips; /* to choose from; -1 serves all numbers without an entry */
    };

    /*  The folder holds "clips.json" and "clips/". The skeleton must outlive the library.  */
    ClipLibrary(const std::filesystem::path& folder, const Skeleton& skeleton, ModelLibrary& models);
    ClipLibrary(const ClipLibrary&) = delete;
    ClipLibrary& operator=(const ClipLibrary&) = delete;

    const Clip& Find(std::string_view name) const;
    const Clip* TryFind(std::string_view name) const;
    /*  Where there is a choice, the dice (from 0 to below 1) decide.  */
    Play Find(std::string_view category, int number, float dice = 0) const;
    Gait Walk(float metresPerSecond) const;
    std::span<const Category> Categories() const { return categories_; }

private:
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    void ReadClips(const std::filesystem::path& folder, const Skeleton& skeleton, ModelLibrary& models);
    void ReadCategories(const std::filesystem::path& file);
    std::vector<Play> ReadPlays(const Json& entry) const;
    const Clip& Missing(const std::string& what) const;

    Clip standing_;
    std::unordered_map<std::string, Clip, Hash, std::equal_to<>> clips_;
    std::vector<Category> categories_;
    std::vector<const Clip*> walks_; /* by their speed */
    mutable std::set<std::string> missing_;
};

}
