/*  Lets a scene object be heard, with one clip at a time.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/sound/SoundBank.h"
#include "engine/sound/SoundMixer.h"

namespace engine {

class SoundSource : public Component {
public:
    const Shared<SoundClip>& Clip() const { return clip_(); }
    void SetClip(Shared<SoundClip> clip) { clip_.Set(std::move(clip)); }
    float Volume() const { return volume_(); }
    void SetVolume(float volume);

    /*  Plays the clip from its beginning. What was still playing ends; a clip at its end rings out.  */
    void Play();
    void Stop();
    bool IsPlaying() const;

private:
    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

    Setting<Shared<SoundClip>> clip_{this, "clip"};
    Setting<float> volume_{this, "volume", 1};
    Setting<std::string> group_{this, "group", "Sound"}; /* of the mixer */
    Setting<bool> loop_{this, "loop"};
    Setting<bool> playOnAwake_{this, "playOnAwake"};
    SoundVoice voice_;
};

}
