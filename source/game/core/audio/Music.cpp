/*
 * Plays the background music as a routine that takes tracks from the end of a shuffled list and
 * waits out each one's length. Stop ends that routine and fades the source it shares with Play,
 * which cancels a fade and restores full volume.
 */
#include "game/core/audio/Music.h"

#include "engine/objects/SceneObject.h"
#include "game/core/util/RandomChoice.h"

namespace Quillfen::Liftora {

SoundSource& Music::Source() const { return GetObject().GetOrAdd<SoundSource>(); }

void Music::ShufflePlay() {
    loop_.Stop();
    loop_ = StartRoutine(PlayLoop());
}

void Music::Stop() {
    constexpr float fadeSeconds = 0.3f;
    loop_.Stop();
    fade_.Stop();
    fade_ =
        Follow<float>(this, Source().Volume(), 0, fadeSeconds, [this](float volume) { Source().SetVolume(volume); });
}

void Music::Play(Shared<SoundClip> clip) {
    fade_.Stop();
    Source().SetClip(std::move(clip));
    Source().SetVolume(1);
    Source().Play();
}

Routine Music::PlayLoop() {
    for (;;) {
        if (randomized_.empty()) {
            randomized_ = tracks();
            // A null track would break the Length call below; with no tracks left the routine ends
            // instead of looping without a wait.
            std::erase(randomized_, nullptr);
            if (randomized_.empty()) co_return;
            Shuffle(randomized_);
        }
        const Shared<SoundClip> track = std::move(randomized_.back());
        randomized_.pop_back();
        Play(track);
        co_await GameSeconds(track->Length());
    }
}

}
