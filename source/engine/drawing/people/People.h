/*  How people look and move: the one place that the rest of the program asks.

        People people("look/people", models);
        const auto mesh = people.MeshOf(people.Find("zida"));      // built once, shared by all who look the same
        const Pose pose = people.Clips().Find("greet").Sample(phase, people.PostureOf(look));

    What is missing or damaged has a line in the log; people then do without it.  */
#pragma once

#include "engine/drawing/people/BodyBuilder.h"
#include "engine/drawing/people/ClipLibrary.h"
#include "engine/values/Collections.h"

#include <filesystem>
#include <map>
#include <memory>

namespace engine {

/*  Somebody whom the game knows by name.  */
struct KnownPerson : HumanoidLook {
    bool showsDress = false; /* a portrait reaches down to the hips, for those whom one knows by what they wear */

    static void Describe(RecordType& record);
};

class People {
public:
    using Detail = BodyBuilder::Detail;

    /*  The models, which must outlive the people, know the recipes of the world and the colours.  */
    People(const std::filesystem::path& folder, ModelLibrary& models);
    People(const People&) = delete;
    People& operator=(const People&) = delete;

    /*  Somebody whom the game knows by name, as the interface's portraits do; someone plain for an unknown name.  */
    HumanoidLook Find(std::string_view name) const;
    const Map<std::string, KnownPerson>& Known() const { return known_; }

    /*  The mesh is kept as long as somebody holds it.  */
    std::shared_ptr<const SkinnedMesh> MeshOf(const HumanoidLook& look, Detail detail = Detail::Plain);
    const Posture& PostureOf(const HumanoidLook& look) const { return body_ ? body_->PostureOf(look) : plainPosture; }
    const ClipLibrary& Clips() const { return clips_; }

private:
    Skeleton skeleton_;
    std::optional<HumanoidBody> body_; /* without one people are not seen */
    Wardrobe wardrobe_;
    ClipLibrary clips_;
    Map<std::string, KnownPerson> known_;
    std::map<std::pair<HumanoidLook, Detail>, std::weak_ptr<const SkinnedMesh>> meshes_;
};

}
