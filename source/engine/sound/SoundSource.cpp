/*
 * Hands a scene object's settings to the current mixer and keeps the voice of its last playing,
 * which Play ends before it starts the next.
 */
#include "engine/sound/SoundSource.h"

namespace engine {

void SoundSource::SetVolume(float volume) {
    volume_.Set(volume);
    SoundMixer::Current().SetVolume(voice_, volume);
}

void SoundSource::Play() {
    Stop();
    voice_ = SoundMixer::Current().Play(clip_(), group_(), volume_(), loop_());
}

void SoundSource::Stop() { SoundMixer::Current().Stop(voice_); }

bool SoundSource::IsPlaying() const { return SoundMixer::Current().IsPlaying(voice_); }

void SoundSource::OnEnabled() {
    if (playOnAwake_()) Play();
}

}
