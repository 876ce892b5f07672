/*  Lets its object drift and sway about where it stands. Whoever moves the object gives it a new place to do that.
    Nothing shipped uses it yet.  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class WanderAround : public Component {
public:
    Setting<bool> isWorking{this, "isWorking"};
    Setting<Vector3> translateAmplitude{this, "TranslateAmplitude", Vector3(0.2f)};
    Setting<Vector3> rotateAmplitude{this, "RotateAmplitude", {7, 5, 7}}; /* degrees */
    Setting<float> timeScale{this, "TimeScale", 0.1f};

    void StartWandering();
    void StopWandering() { isWorking.Set(false); }
    const Vector3& OriginalPosition() const { return position_.start; }
    const Vector3& OriginalRotation() const { return angles_.start; }

private:
    struct Drift {
        Vector3 start{0}, last{0};
        /*  Takes where the object is, and returns where it goes.  */
        Vector3 Follow(const Vector3& now, const Vector3& noise);
    };

    void OnWake() override { Settle(); }
    void OnLateUpdate() override;
    void Settle();
    Vector3 NoiseVector() const; /* from -1 to 1 */

    Drift position_, angles_;
    float offset_ = 0; /* no two move alike */
};

}
