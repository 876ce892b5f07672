/*
 * Turns a person's look and pose into entries of a DrawList. Dress fetches the mesh and Take
 * copies the joints and carried things of a pose; the two may come in either order. AddTo then
 * appends the person and its things, or nothing at all before there is a mesh.
 */
#include "engine/drawing/people/PersonFigure.h"

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

namespace engine {

namespace {
constexpr float ankleHeight = 0.08f;
}

void PersonFigure::Dress(People& people, const PersonLook& look, People::Detail detail) {
    mesh_ = people.MeshOf(look, detail);
}

void PersonFigure::Take(const Pose& pose) {
    WriteJoints(pose, joints_);
    things_ = pose.things;
}

void PersonFigure::AddTo(DrawList& list, const Matrix& place, const DrawnLook& look) const {
    if (!mesh_) return;
    // Goes straight down in the person's space, however the foot is turned.
    const auto sole = [&](Joint foot) { return joints_[size_t(foot)].place - Vector3(0, ankleHeight, 0); };
    list.people.push_back({.mesh = mesh_.get(),
                           .place = place,
                           .joints = joints_,
                           .soles = {sole(Joint::FootR), sole(Joint::FootL)},
                           .look = look});
    for (const Pose::Thing& thing : things_) {
        if (!thing.model) continue;
        // The bone is in the person's space, so the person's place must stand on the left below.
        const Matrix own = glm::translate(Matrix(1), thing.bone.place) * glm::mat4_cast(thing.bone.turn);
        DrawnThing& drawn = list.things.emplace_back();
        drawn.model = thing.model;
        drawn.place = place * own;
        drawn.look = look;
        drawn.look.darkensFloor = false;
    }
}

}
