/*
 * Loads skeleton, bodies, costumes, clips and known looks from one folder and hands out meshes
 * built from them. Skeleton, bodies, costumes or looks that cannot be read leave a default in
 * their place. Meshes are remembered by weak pointers, so those who wear them decide how long they
 * live.
 */
#include "engine/drawing/people/People.h"

#include "engine/Log.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/records/Convert.h"
#include "engine/records/RecordType.h"

namespace engine {

namespace {
/*  Something from a file; without the file, what it is when nobody says anything.  */
template <class T, class Read> T ReadOrNothing(const std::filesystem::path& file, Read&& read) {
    // The reader runs inside the try as well, so a JsonError thrown while a skeleton or body is
    // being built also ends in the default.
    try {
        return read(Json::ReadFile(file.string()));
    } catch (const JsonError& error) {
        Log::Error("[People] {0}: {1}", file.string(), error.what());
        return T();
    }
}
}

void KnownPerson::Describe(RecordType& record) {
    record.Extend<HumanoidLook>();
    record.Field("showsDress", &KnownPerson::showsDress);
}

// Members are made in the order of their declaration. The body keeps a reference to skeleton_ and
// the clips are given it too, so it must stay declared before them.
People::People(const std::filesystem::path& folder, ModelLibrary& models)
    : skeleton_(ReadOrNothing<Skeleton>(folder / "skeleton.json", [](const Json& file) { return Skeleton(file); }))
    , body_(ReadOrNothing<std::optional<HumanoidBody>>(folder / "bodies.json",
                                                       [&](const Json& file) { return HumanoidBody(file, skeleton_); }))
    , wardrobe_(ReadOrNothing<Json>(folder / "costumes.json", [](const Json& file) { return file; }), models.Colors())
    , clips_(folder, skeleton_, models)
    , known_(ReadOrNothing<Map<std::string, KnownPerson>>(folder / "looks.json", [](const Json& file) {
        Map<std::string, KnownPerson> looks;
        ReadJson(file, looks);
        return looks;
    })) {}

HumanoidLook People::Find(std::string_view name) const {
    if (const KnownPerson* const look = known_.Find(name)) return *look;
    Log::Warning("[People] Nobody is called {0}", name);
    return {};
}

std::shared_ptr<const SkinnedMesh> People::MeshOf(const HumanoidLook& look, Detail detail) {
    std::weak_ptr<const SkinnedMesh>& known = meshes_[{look, detail}];
    if (const auto mesh = known.lock()) return mesh;
    const auto mesh = std::make_shared<const SkinnedMesh>(
        body_ ? BodyBuilder(skeleton_, *body_, wardrobe_).Build(look, detail) : SkinnedMesh());
    known = mesh;
    // This drops bodies that nobody holds any more. The new entry survives because the local
    // pointer still holds its mesh.
    std::erase_if(meshes_, [](const auto& entry) { return entry.second.expired(); });
    return mesh;
}

}
