/*  Switches particle effects on for a while, when a scene's content calls PlayEffect. Nothing shipped uses it yet.  */
#pragma once

#include "engine/drawing/ParticleEmitter.h"
#include "engine/interface/binding/NamedEvent.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Operation.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/* One run goes from PlayEffect through a timer to StopEffect, which ends the emission and raises
   the event. */
class TutorialParticlesStarter : public Component {
public:
    Setting<std::vector<Handle<ParticleEmitter>>> particleSystems{this, "particleSystems"};
    Setting<float> autoStopTime{this, "AutoStopTime", 1};
    Setting<bool> needStop{this, "needStop", true};
    NamedEvent<> onStopEmission{this, "onStopEmission"};

    void PlayEffect() {
        for (const Handle<ParticleEmitter>& emitter : particleSystems()) {
            /* The object is activated before Play, so emitters may be kept inactive in the scene
               until they are needed. */
            emitter->GetObject().SetActive(true);
            emitter->Play();
        }
        /* The timer runs whatever needStop says, since StopEffect also has to raise
           onStopEmission. */
        CallAfter(this, autoStopTime(), [this] { StopEffect(); });
    }

private:
    void StopEffect() {
        /* Handles are tested here because an emitter may be destroyed while the timer runs. */
        for (const Handle<ParticleEmitter>& emitter : particleSystems())
            if (emitter && needStop()) emitter->StopEmission();
        /* Raised even when needStop is off and the emitters go on playing. */
        onStopEmission();
    }

    Operation playEffect{this, "PlayEffect", &TutorialParticlesStarter::PlayEffect};
};

}
