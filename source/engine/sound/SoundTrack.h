/*  A piece of music: notes in a file, played by a synthesiser with the instruments of a sound font. Its end leads into a
    beginning: the next track starts after Length, while the last notes still ring.  */
#pragma once

#include "engine/records/Json.h"
#include "engine/sound/SoundClip.h"

#include <filesystem>

namespace engine {

class SoundTrack : public SoundClip {
public:
    SoundTrack(std::string name, double length, std::string purpose, std::filesystem::path file);

    /*  What it is for: "gym", "race", "level-up".  */
    const std::string& Purpose() const { return purpose_; }

    float Importance() const override;
    std::unique_ptr<SoundStream> Open(size_t variant, bool loop) override;

private:
    std::string purpose_;
    std::filesystem::path file_;
};

/*  The tracks that a list names, in its order; their files stand in the folder.  */
std::vector<Shared<SoundTrack>> ReadSoundTracks(const Json& list, const std::filesystem::path& folder);

}
