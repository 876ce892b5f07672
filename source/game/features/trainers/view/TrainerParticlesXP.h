/*  A fountain of stars on an overhead icon. Each is a copy of one of its children.  */
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class TrainerParticlesXP : public Component {
public:
    void Play(int count);

private:
    Setting<Handle<SceneObject>> star{this, "star"};
    Setting<int> maxParticles{this, "maxParticles", 25};
    Setting<Vector2> reach{this, "reach"};                                 /* to either side, and up */
    Setting<float> lifetime{this, "lifetime"}, interval{this, "interval"}; /* seconds */
};

}
