/*
 * Collects the effects and tracks of a Json file in one bank and finds a clip in it by path.
 * RegisterSounds must run before LoadSound, as it adds the kind of resource that LoadSound asks
 * for.
 */
#include "engine/sound/SoundBank.h"

#include "engine/files/Resources.h"
#include "engine/sound/SoundEffect.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/SoundTrack.h"

namespace engine {

namespace {

struct SoundBank {
    std::vector<Shared<SoundClip>> clips;
};

/*  A file has effects or lists tracks.  */
Shared<SoundBank> ReadBank(const ResourceFile& resource) {
    const Json document = resource.Document();
    const auto bank = std::make_shared<SoundBank>();
    for (auto& effect : ReadSoundEffects(document, resource.file.string())) bank->clips.push_back(std::move(effect));
    for (auto& track : ReadSoundTracks(document, resource.file)) bank->clips.push_back(std::move(track));
    return bank;
}

}

void RegisterSounds() {
    Resources::AddKind<SoundBank>({".json"}, ReadBank);
    Register<SoundSource>("SoundSource");
}

Shared<SoundClip> LoadSound(std::string_view path) {
    // "Sounds/effects/claim" parts at the last slash into the bank "Sounds/effects" and the clip
    // "claim".
    const size_t slash = path.rfind('/');
    if (slash == path.npos) return nullptr;
    const auto bank = Resources::Load<SoundBank>(path.substr(0, slash));
    if (!bank) return nullptr;
    const auto clip = std::ranges::find(bank->clips, path.substr(slash + 1), &SoundClip::Name);
    return clip == bank->clips.end() ? nullptr : *clip;
}

void Converter<Shared<SoundClip>>::Read(const Json& from, Shared<SoundClip>& into, Reading&) {
    into = from.IsNull() ? nullptr : LoadSound(from.Text());
    // LoadSound fails quietly, so a wrong path is reported here; null simply clears the clip.
    if (!into && !from.IsNull()) Unexpected(from, "the path of a sound");
}

}
