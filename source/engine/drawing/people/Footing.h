/*  Where the feet of a person are on the ground. Who stands keeps them there when the body is pushed or turned, and
    then steps after it; who has walked draws the last foot up. So nobody slides.

        Pose pose = clip.Sample(phase);
        footing.Keep(pose, {.place = place, .yaw = yaw, .clip = &clip, .own = pose}, seconds);   // in each picture  */
#pragma once

#include "engine/drawing/people/Clip.h"

namespace engine {

class Footing {
public:
    struct Stance {
        Vector3 place{0};
        float yaw = 0;
        const Clip* clip; /* that plays now; what is being faded out does not matter to the feet */
        const Pose& own;  /* of that clip alone */
        bool isOnFloor = true;
    };
    /*  Bends the legs of the pose that will be seen.  */
    void Keep(Pose& pose, const Stance& stance, float seconds);

private:
    struct Foot {
        Vector2 at{0};   /* the ankle's place in the world, as x and z */
        float yaw = 0;   /* of the body, when it was put down */
        Vector2 lag{0};  /* from where the clip has it */
        Vector2 home{0}; /* in the clip, seen from the body */
        Vector2 from{0}; /* where the step began */
        Vector2 lead{0}; /* from home to where it ends */
        float fromYaw = 0;
        float step = 1; /* the share of it that is done */
    };

    void PutDown(const Pose& pose, const Stance& stance);
    void FollowClip(Foot& foot, const Vector2& wanted, float yaw, float seconds) const;
    void TakeStep(Foot& foot, const Vector2& wanted, float yaw, float seconds) const;
    void BeginStep(const Stance& stance);
    /*  How far ahead of its place a foot is put down while the body moves on.  */
    Vector2 Lead() const;
    void Bend(Pose& pose, const Stance& stance) const;

    std::array<Foot, 2> feet_; /* the right one, the left one */
    const Clip* clip_ = nullptr;
    Vector2 place_{0}, velocity_{0};
    float restSeconds_ = 0;
};

}
