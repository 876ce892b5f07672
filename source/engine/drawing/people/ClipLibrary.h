/*  All animation clips by their names. An AnimationPlan says which of them answers a category and a number.

        const ClipLibrary clips("look/people", skeleton, models);
        const Clip& squat = clips.Find("squat");
        pose = squat.Sample(phase);                             // phase += seconds / squat.Length()

        const Gait gait = clips.Walk(1.4f);                     // feet that don't slide at 1.4 metres a second
        pose = gait.Sample(phase);                              // phase += seconds * gait.loopsPerSecond

    What is missing or damaged has a line in the log, and the person stands.  */
#pragma once

#include "engine/drawing/people/Clip.h"

#include <filesystem>
#include <set>
#include <unordered_map>

namespace engine {

/*  A walk between two walks, at one phase.  */
struct Gait {
    const Clip* slower;
    const Clip* faster;
    float share;
    float loopsPerSecond;

    Pose Sample(double loops, const Posture& posture = plainPosture) const;
};

class ClipLibrary {
public:
    /*  The folder holds "clips.json" and "clips/". The skeleton must outlive the library.  */
    ClipLibrary(const std::filesystem::path& folder, const Skeleton& skeleton, ModelLibrary& models);
    ClipLibrary(const ClipLibrary&) = delete;
    ClipLibrary& operator=(const ClipLibrary&) = delete;

    const Clip& Find(std::string_view name) const;
    const Clip* TryFind(std::string_view name) const;
    Gait Walk(float metresPerSecond) const;

private:
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    void ReadClips(const std::filesystem::path& folder, const Skeleton& skeleton, ModelLibrary& models);
    void ReadWalks(const std::filesystem::path& file);

    Clip standing_;
    std::unordered_map<std::string, Clip, Hash, std::equal_to<>> clips_;
    std::vector<const Clip*> walks_; /* by their speed */
    mutable std::set<std::string> missing_;
};

}
