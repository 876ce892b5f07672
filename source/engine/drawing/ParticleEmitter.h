/*  A particle system: small models that are thrown upwards from its object, fall, and shrink away. It
    plays whenever it is switched on.

        {"is": "engine.ParticleEmitter", "recipe": "sweat_drop", "rate": 20, "duration": 1, "destroyWhenDone": true}

    Particles are no scene objects, and stay where they are when the emitter moves.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/values/Random.h"

namespace engine {

class Camera;
struct DrawList;
struct Model;

class ParticleEmitter : public Component {
public:
    Setting<std::string> recipe{this, "recipe"};
    Setting<int> burst{this, "burst"};         /* particles at the start */
    Setting<float> rate{this, "rate"};         /* particles in each second after the start */
    Setting<float> duration{this, "duration"}; /* seconds of emission; 0: until it is stopped */
    Setting<int> maxParticles{this, "maxParticles", 100};
    Setting<float> lifetime{this, "lifetime", 1};
    Setting<float> speed{this, "speed", 2};
    Setting<float> spread{this, "spread", 45}; /* degrees from straight up */
    Setting<float> gravity{this, "gravity", 6};
    Setting<Vector3> offset{this, "offset", Vector3(0)};    /* from its object to where they start */
    Setting<bool> destroyWhenDone{this, "destroyWhenDone"}; /* its object goes with the last particle */

    void Play();
    /*  Lets no more of them out; those that fly live on.  */
    void StopEmission() { isEmitting_ = false; }
    size_t Count() const { return particles_.size(); }

private:
    struct Particle {
        Vector3 position, velocity;
        float age = 0;
    };

    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;
    void Emit(int count);
    void Draw(Camera& camera, DrawList& list);

    std::vector<Particle> particles_;
    std::shared_ptr<const Model> model_;
    Random random_{0}; /* its own, so that a show changes nothing in the game */
    float playedSeconds_ = 0;
    float owed_ = 0; /* the fraction of a particle that the rate has left over */
    bool isEmitting_ = false, isBurstDue_ = false;
};

}
