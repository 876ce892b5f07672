/*  Where everything of a person is at one moment, in the person's own space: its joints, and the things that a movement
    brings along (a glass, a racket).

        Pose pose = clips.Find("walk").Sample(phase);
        WriteJoints(pose, picture.joints);                     // for the graphics device  */
#pragma once

#include "engine/drawing/Mesh.h"
#include "engine/drawing/people/Skeleton.h"

#include <span>

namespace engine {

struct Model;

struct Bone {
    Vector3 place{0};
    Turn turn = noTurn;

    /*  A point of this bone's space, in the person's.  */
    Vector3 Out(const Vector3& point) const { return place + turn * point; }
};

/*  Where the right hand holds things, in its own space.  */
const Vector3 heldInHand{-0.022f, -0.056f, 0};

struct Pose {
    struct Prop {
        const Model* model = nullptr; /* none: there is no such thing */
        Bone bone;
        std::optional<Joint> carrier;
    };
    static constexpr size_t mostThings = 4;

    Bone& operator[](Joint joint) { return joints[size_t(joint)]; }
    const Bone& operator[](Joint joint) const { return joints[size_t(joint)]; }
    /*  Where a hand holds things. Parts of machines follow it.  */
    Vector3 PalmR() const;
    Vector3 PalmL() const;

    std::array<Bone, jointCount> joints;
    std::array<Prop, mostThings> things; /* in the order of their clip */
};

/*  Mixes two poses joint by joint, on the shorter way. The things are those of the pose to which it goes.  */
Pose Blend(const Pose& from, const Pose& to, float share);

/*  A leg or an arm that reaches from hip or shoulder towards a goal, as far as it can.  */
struct BentLimb {
    static constexpr float mostStretched = 0.9995f; /* of its length, or it would not know where to bend */

    /*  Its two bones have these lengths. The bend is the direction in which knee or elbow point. A knee has the hinge
        1, an elbow, which opens the other way, -1.  */
    BentLimb(const Vector3& from, const Vector3& goal, float upperLength, float lowerLength, const Vector3& bend,
             float hinge);

    Bone upper, lower;
    Vector3 end; /* of the lower one */
};

/*  The joints as a SkinnedMesh bends at them.  */
void WriteJoints(const Pose& pose, std::span<JointPose, jointCount> joints);

}
