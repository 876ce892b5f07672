/*  A piece of music: notes in a file, played by a synthesiser with the instruments of a sound font. Its end leads into
    a beginning: the next track starts after Length, while the last notes still ring.  */
#pragma once

#include "engine/files/Files.h"
#include "engine/records/Json.h"
#include "engine/sound/SoundClip.h"

namespace engine {

class SoundTrack : public SoundClip {
public:
    SoundTrack(std::string name, double length, FilePath notes);

    float Importance() const override;
    std::unique_ptr<SoundStream> Open(size_t variant, bool loop) override;

private:
    FilePath notes_;
};

/*  The tracks of a list, in its order. Their notes stand beside its file.  */
std::vector<Shared<SoundTrack>> ReadSoundTracks(const Json& list, const FilePath& file);

}
