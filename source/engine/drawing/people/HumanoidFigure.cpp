/*
 * Keeps one person's mesh, joints and held things and writes them into a draw list. Without a mesh
 * AddTo adds nothing, not even the things. The list gets a bare pointer to the mesh, so the figure
 * must neither go nor be dressed anew before the list is drawn.
 */
#include "engine/drawing/people/HumanoidFigure.h"

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

namespace engine {

namespace {
constexpr float ankleHeight = 0.08f;
}

void HumanoidFigure::Dress(People& people, const HumanoidLook& look, People::Detail detail) {
    mesh_ = people.MeshOf(look, detail);
}

void HumanoidFigure::Take(const Pose& pose) {
    WriteJoints(pose, joints_);
    things_ = pose.things;
}

void HumanoidFigure::AddTo(DrawList& list, const Matrix& place, const DrawnLook& look) const {
    if (!mesh_) return;
    const auto sole = [&](Joint foot) { return joints_[size_t(foot)].place - Vector3(0, ankleHeight, 0); };
    list.people.push_back({.mesh = mesh_.get(),
                           .place = place,
                           .joints = joints_,
                           .soles = {sole(Joint::FootR), sole(Joint::FootL)},
                           .look = look});
    for (const Pose::Prop& thing : things_) {
        if (!thing.model) continue;
        // The thing is first turned about its own origin, then moved to the bone; place below
        // takes it into the world.
        const Matrix own = glm::translate(Matrix(1), thing.bone.place) * glm::mat4_cast(thing.bone.turn);
        DrawnModel& drawn = list.things.emplace_back();
        drawn.model = thing.model;
        drawn.place = place * own;
        drawn.look = look;
        drawn.look.darkensFloor = false;
    }
}

}
