/*
 * Blends poses, bends two-boned limbs towards a goal and hands the joints to the mesh. All bones
 * of a Pose are in the person's space, so whatever should keep its length or its hold is first
 * expressed within its parent and then brought out again.
 */
#include "engine/drawing/people/Pose.h"

#include <glm/gtc/quaternion.hpp>

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
/*  A bone as another one sees it, and back.  */
Bone Within(const Bone& outer, const Bone& bone) {
    // The conjugate undoes a turn only while the turn has unit length.
    const Turn back = glm::conjugate(outer.turn);
    return {back * (bone.place - outer.place), back * bone.turn};
}
Bone Out(const Bone& outer, const Bone& bone) { return {outer.Out(bone.place), outer.turn * bone.turn}; }

Bone MixBones(const Bone& from, const Bone& to, float share) {
    return {Mix(from.place, to.place, share), Mix(from.turn, to.turn, share)};
}
}

Vector3 Pose::PalmR() const { return (*this)[Joint::HandR].Out(heldInHand); }
// The left palm is the right one mirrored in x.
Vector3 Pose::PalmL() const { return (*this)[Joint::HandL].Out(heldInHand * Vector3(-1, 1, 1)); }

// Mixing each joint within its parent keeps limbs from shrinking halfway, as they would if places
// were mixed directly. The loop relies on parents having lower numbers than their children, so
// that pose[parent] is finished when it is read.
Pose Blend(const Pose& from, const Pose& to, float share) {
    Pose pose;
    pose.joints[0] = MixBones(from.joints[0], to.joints[0], share);
    for (size_t i = 1; i < jointCount; ++i) {
        const Joint parent = jointParents[i];
        const Bone relative = MixBones(Within(from[parent], from.joints[i]), Within(to[parent], to.joints[i]), share);
        pose.joints[i] = Out(pose[parent], relative);
    }
    pose.things = to.things;
    // A carried thing keeps the hold that it has in the target pose, but follows the blended
    // carrier; one without a carrier stays where the target has it.
    for (Pose::Prop& thing : pose.things)
        if (thing.carrier) thing.bone = Out(pose[*thing.carrier], Within(to[*thing.carrier], thing.bone));
    return pose;
}

BentLimb::BentLimb(const Vector3& from, const Vector3& goal, float upperLength, float lowerLength, const Vector3& bend,
                   float hinge) {
    const Vector3 way = goal - from;
    const float far = glm::length(way);
    // Keeps the distance within what the two bones can span, so that the triangle below closes; a
    // goal too far or too near is not reached, and end tells where the limb stops.
    const float length = std::max(std::abs(upperLength - lowerLength) + 0.01f,
                                  std::min(far, (upperLength + lowerLength) * mostStretched));
    const Vector3 ahead = way / std::max(far, 1e-6f);
    // The part of the bend at right angles to the way. The bend must not run along the way, or
    // nothing is left to normalize.
    const Vector3 aside = glm::normalize(bend - ahead * glm::dot(bend, ahead));
    // By the law of cosines, how far along the way the middle joint lies. With both bones 0.5 and
    // a length of 0.8, along is 0.4 and off is 0.3.
    const float along = (length * length + upperLength * upperLength - lowerLength * lowerLength) / (2 * length);
    const float off = std::sqrt(std::max(0.0f, upperLength * upperLength - along * along));
    const Vector3 middle = from + ahead * along + aside * off;
    end = from + ahead * length;

    const Vector3 axis = glm::cross(aside, ahead) * hinge;
    const auto turnOf = [&axis](const Vector3& top, const Vector3& foot, float boneLength) {
        // Bones hang down at rest, so their own y points from the lower end back to the upper one.
        const Vector3 up = (top - foot) / boneLength;
        return glm::quat_cast(glm::mat3(axis, up, glm::cross(axis, up)));
    };
    upper = {from, turnOf(from, middle, upperLength)};
    lower = {middle, turnOf(middle, end, lowerLength)};
}

void WriteJoints(const Pose& pose, std::span<JointPose, jointCount> joints) {
    for (size_t i = 0; i < jointCount; ++i) {
        const Bone& bone = pose.joints[i];
        joints[i] = {bone.place, 0, pose[jointParents[i]].turn, bone.turn};
    }
}

}
