/*  The background music, on the SoundSource of its object: the tracks in shuffled order, for as long as the scene
    lasts.  */
#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/sound/SoundBank.h"
#include "engine/sound/SoundSource.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Music : public Component {
public:
    /*  Begins with the next track.  */
    void ShufflePlay();
    /*  Fades out; no further track follows.  */
    void Stop();
    /*  Plays a piece of somebody else's, such as a race's.  */
    void Play(Shared<SoundClip> clip);

private:
    void OnWake() override { ShufflePlay(); }
    Routine PlayLoop();
    SoundSource& Source() const;

    Setting<std::vector<Shared<SoundClip>>> tracks{this, "tracks"};
    std::vector<Shared<SoundClip>> randomized_; /* what is left of this pass */
    Routine loop_;
    Tween fade_;
};

}
