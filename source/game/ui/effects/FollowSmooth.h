/*  Keeps its object behind and above another one. It takes up the other's turns and heights gently: the higher a
    damping, the sooner, and never at 0. Nothing shipped uses it yet.  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class FollowSmooth : public Component {
public:
    Setting<Handle<SceneObject>> target{this, "_target"};
    Setting<float> distance{this, "_distance", 3};
    Setting<float> height{this, "_height", 5};
    Setting<float> rotationDamping{this, "_rotationDamping"};
    Setting<float> heightDamping{this, "_heightDamping"};
    Setting<bool> useLookAt{this, "_useLookAt"};
    Setting<Vector3> additionalOffset{this, "_additionalOffset", Vector3(0)};

private:
    void OnLateUpdate() override;
};

}
