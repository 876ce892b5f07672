/*
 * Adds smooth noise to a resting place and resting angles, and spots moves made by others by
 * comparing the transform with what it last left there.
 */
#include "game/ui/effects/WanderAround.h"

#include "engine/time/Clock.h"
#include "engine/values/Noise.h"
#include "engine/values/Random.h"

namespace Quillfen::Liftora {

void WanderAround::StartWandering() {
    Settle();
    isWorking.Set(true);
}

void WanderAround::Settle() {
    // Comes first, because NoiseVector below already uses the offset.
    offset_ = Random::Shared().Share() * 1000;
    const Transform& own = GetTransform();
    // Taking the current noise off the start means that adding it back gives the present place,
    // without a jump.
    position_ = {own.LocalPosition() - NoiseVector() * translateAmplitude(), own.LocalPosition()};
    angles_ = {own.LocalAngles() - NoiseVector() * rotateAmplitude(), own.LocalAngles()};
}

void WanderAround::OnLateUpdate() {
    if (!isWorking()) return;
    Transform& own = GetTransform();
    const Vector3 noise = NoiseVector();
    own.SetLocalPosition(position_.Follow(own.LocalPosition(), noise * translateAmplitude()));
    own.SetLocalAngles(angles_.Follow(own.LocalAngles(), noise * rotateAmplitude()));
    // Read back, not copied from the value written, so a transform that returns slightly different
    // numbers doesn't look moved.
    position_.last = own.LocalPosition();
    angles_.last = own.LocalAngles();
}

Vector3 WanderAround::Drift::Follow(const Vector3& now, const Vector3& noise) {
    // Moved from 2 to 5 with noise 0.1, the start becomes 4.9 and the result is 5.
    if (now != last) start = now - noise;
    return start + noise;
}

Vector3 WanderAround::NoiseVector() const {
    const double time = Clock::Current().GameTime() * timeScale() + offset_;
    return 1.0f - 2.0f * Vector3(Noise(time, 0), Noise(time, 5), Noise(time, 10));
}

}
