/*
 * Lets particles out, moves them and hands them to each camera that draws. Enabling hooks Draw to
 * the cameras and calls Play; from then on OnUpdate moves and ages the particles, removes the old
 * ones and emits new ones, while Draw only reads them. Disabling unhooks Draw and drops all
 * particles at once.
 */
#include "engine/drawing/ParticleEmitter.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/DrawList.h"
#include "engine/files/Resources.h"
#include "engine/time/Clock.h"

#include <algorithm>

namespace engine {

namespace {
constexpr float growsUntil = 0.12f, shrinksFrom = 0.6f; /* shares of a particle's life */
constexpr float slowestShare = 0.7f;                    /* of the speed */
}

void ParticleEmitter::OnEnabled() {
    // The same object id gives the same sequence, from its start at each enabling.
    random_ = Random(static_cast<uint64_t>(GetObject().Id()));
    Camera::beforeDrawing.Add(this, &ParticleEmitter::Draw);
    Play();
}

void ParticleEmitter::OnDisabled() {
    Camera::beforeDrawing.Remove(this, &ParticleEmitter::Draw);
    particles_.clear();
}

/*  The burst waits for the next update: whoever has just made the object has not placed it yet.  */
void ParticleEmitter::Play() {
    isEmitting_ = isBurstDue_ = true;
    playedSeconds_ = owed_ = 0;
}

void ParticleEmitter::OnUpdate() {
    const float seconds = Clock::Current().FrameTime();
    for (Particle& particle : particles_) {
        particle.velocity.y -= gravity() * seconds;
        particle.position += particle.velocity * seconds;
        particle.age += seconds;
    }
    std::erase_if(particles_, [this](const Particle& particle) { return particle.age >= lifetime(); });

    if (isEmitting_) {
        // Whole particles leave and the fraction waits: at a rate of 20, a frame of 0.08 seconds
        // owes 1.6, so one goes out and 0.6 stays for the next frame.
        owed_ += rate() * seconds;
        const int due = static_cast<int>(owed_);
        owed_ -= static_cast<float>(due);
        Emit(due + (std::exchange(isBurstDue_, false) ? burst() : 0));
        playedSeconds_ += seconds;
        // With no rate, emission ends right after the burst, whatever the duration.
        if (rate() <= 0 || (duration() > 0 && playedSeconds_ >= duration())) StopEmission();
    } else if (particles_.empty() && destroyWhenDone()) {
        GetObject().Destroy();
    }
}

void ParticleEmitter::Emit(int count) {
    for (; count > 0 && std::ssize(particles_) < maxParticles(); --count) {
        // The root spreads the directions evenly instead of crowding them around the middle: with
        // a spread of 45, a share of 0.25 already leans 22.5 degrees.
        const Turn aim = TurnOf({std::sqrt(random_.Share()) * spread(), random_.Between(0, 360), 0});
        particles_.push_back(
            {GetTransform().PointToWorld(offset()), aim * Vector3(0, speed() * random_.Between(slowestShare, 1), 0)});
    }
}

void ParticleEmitter::Draw(Camera&, DrawList& list) {
    if (!model_ && !particles_.empty()) model_ = Resources::Load<Model>(recipe());
    if (!model_) return;
    const DrawnLook look{
        .layer = static_cast<uint8_t>(GetObject().layer), .throwsShadow = false, .darkensFloor = false};
    for (const Particle& particle : particles_) {
        const float life = particle.age / lifetime();
        // Size follows age: at 0.06 of its life a particle has half its size, from 0.12 to 0.6 all
        // of it, and at 0.8 half again. The lower limit keeps a newborn, whose age is 0, from
        // having no size.
        Matrix place(std::clamp(std::min(life / growsUntil, (1 - life) / (1 - shrinksFrom)), 0.01f, 1.0f));
        place[3] = Vector4(particle.position, 1);
        list.things.push_back({.model = model_.get(), .place = place, .look = look});
    }
}

}
