#include "engine/drawing/people/Pose.h"

#include <glm/gtc/quaternion.hpp>

namespace engine {

namespace {
/*  A bone as another one sees it, and back.  */
Bone Within(const Bone& outer, const Bone& bone) {
    const Turn back = glm::conjugate(outer.turn);
    return {back * (bone.place - outer.place), back * bone.turn};
}
Bone Out(const Bone& outer, const Bone& bone) { return {outer.Out(bone.place), outer.turn * bone.turn}; }

Bone MixBones(const Bone& from, const Bone& to, float share) {
    return {Mix(from.place, to.place, share), Mix(from.turn, to.turn, share)};
}
}

Vector3 Pose::PalmR() const { return (*this)[Joint::HandR].Out(heldInHand); }
Vector3 Pose::PalmL() const { return (*this)[Joint::HandL].Out(heldInHand * Vector3(-1, 1, 1)); }

Pose Blend(const Pose& from, const Pose& to, float share) {
    Pose pose;
    pose.joints[0] = MixBones(from.joints[0], to.joints[0], share);
    for (size_t i = 1; i < jointCount; ++i) {
        const Joint parent = jointParents[i];
        const Bone relative = MixBones(Within(from[parent], from.joints[i]), Within(to[parent], to.joints[i]), share);
        pose.joints[i] = Out(pose[parent], relative);
    }
    pose.things = to.things;
    for (Pose::Prop& thing : pose.things)
        if (thing.carrier) thing.bone = Out(pose[*thing.carrier], Within(to[*thing.carrier], thing.bone));
    return pose;
}

void WriteJoints(const Pose& pose, std::span<JointPose, jointCount> joints) {
    for (size_t i = 0; i < jointCount; ++i) {
        const Bone& bone = pose.joints[i];
        joints[i] = {bone.place, 0, pose[jointParents[i]].turn, bone.turn};
    }
}

}
