/*  The three things that show a reward: icons that fly to their goal, a burst of sparks, and a list that floats away.
    Each is a copy of its template that destroys itself when it is done. Places are those of their parent.  */
#pragma once

#include "engine/motion/Ease.h"
#include "engine/objects/Setting.h"
#include "game/player/rewards/IVisualRewarder.h"

#include <functional>

namespace Quillfen::Liftora {

class FlyingRewardItem : public Component {
public:
    /*  The first of a flight has the number 0; each further one starts a little later.  */
    void Go(const std::string& icon, int n, Vector2 start, Vector2 end, std::function<void()> onArrived);

private:
    Setting<Ease> moveCurve{this, "moveCurve", Ease::InQuad};
    Setting<Ease> alphaCurve{this, "alphaCurve", Ease::OutExpo};
    Setting<float> time{this, "time", 0.3f};
    Setting<float> scale{this, "scale", 1};
    Setting<float> delay{this, "delay", 0.05f};
    Setting<Vector2> deviationRange{this, "deviationRange", Vector2(0)}; /* how far its way bends */
};

class RewardBurst : public Component {
public:
    void Go(const RewardVisualOptions& look, Vector2 place);

private:
    Setting<Handle<SceneObject>> spark{this, "spark"};
    Setting<Vector2> sparks{this, "sparks", Vector2(0)}; /* how many, at the weakest and the strongest */
    Setting<Vector2> reach{this, "reach", Vector2(0)};   /* the shortest and the longest way */
    Setting<float> time{this, "time", 0.5f};
};

class RewardsPopUp : public Component {
public:
    void Go(const std::vector<RewardVisualOptions>& looks, Vector2 place);

private:
    Setting<Handle<SceneObject>> element{this, "element"}; /* the row of one reward */
    Setting<Ease> alphaCurve{this, "alphaCurve", Ease::InExpo};
    Setting<float> time{this, "time", 1};
    Setting<float> scaleDownTime{this, "scaleDownTime", 0.2f};
    Setting<float> offset{this, "offset", 10}; /* how far it rises */
};

}
