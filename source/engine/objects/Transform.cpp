/*
 * Keeps an object's local position, turn and scale, and derives the world matrix from them on
 * demand. A setter that finds a real change marks the transform and what lies below it stale;
 * ToWorld rebuilds the matrix at the next read, asking the parent first. Setters in world space
 * convert through the parent and end in the local setters.
 */
#include "engine/objects/Transform.h"

#include "engine/interface/Rectangle.h"
#include "engine/objects/SceneObject.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/matrix.hpp>

namespace engine {

const Transform* Transform::Above() const { return object_.Parent() ? &object_.Parent()->transform : nullptr; }

void Transform::Moved() {
    // The walk can stop here: ToWorld refreshes the parents before the object itself, so nothing
    // below a stale transform is fresh. Ten moves without a read between them raise the version
    // once.
    if (isStale_) return;
    isStale_ = true;
    hasChanged_ = true;
    ++version_;
    for (SceneObject* child : object_.children_) child->transform.Moved();
}

void Transform::Changed() {
    Moved();
    if (Rectangle* const rectangle = object_.GetRectangle()) rectangle->LookChanged();
}

void Transform::TakeFrom(const Transform& other) {
    position_ = other.position_;
    scale_ = other.scale_;
    turn_ = other.turn_;
    angles_ = other.angles_;
    hasAngles_ = other.hasAngles_;
    Moved();
}

void Transform::MakeWorldPlaceLocal() {
    if (!Above()) return;
    position_ = Position();
    // Read before turn_ is replaced; afterwards Angles would apply the parents' turn a second
    // time.
    angles_ = Angles();
    hasAngles_ = true;
    turn_ = GetTurn();
    scale_ = Scale();
    Moved();
}

void Transform::SetLocalPosition(const Vector3& position) {
    // Place checks this too, but without the check here the rectangle would hear of moves that
    // change nothing.
    if (position == position_) return;
    Place(position);
    if (Rectangle* const rectangle = object_.GetRectangle()) rectangle->TransformMoved();
}

void Transform::Place(const Vector3& position) {
    if (position == position_) return;
    position_ = position;
    Changed();
}

void Transform::SetLocalTurn(const Turn& turn) {
    if (turn == turn_) return;
    turn_ = turn;
    hasAngles_ = false;
    Changed();
}

void Transform::SetLocalScale(const Vector3& scale) {
    if (scale == scale_) return;
    scale_ = scale;
    Changed();
}

Vector3 Transform::LocalAngles() const { return hasAngles_ ? angles_ : AnglesOf(turn_); }

void Transform::SetLocalAngles(const Vector3& angles) {
    SetLocalTurn(TurnOf(angles));
    // Runs after SetLocalTurn, which clears hasAngles_. -90 is stored as 270 and 450 as 90.
    for (int axis = 0; axis < 3; ++axis) {
        const float rest = std::fmod(angles[axis], 360.0f);
        angles_[axis] = rest < 0 ? rest + 360 : rest;
    }
    hasAngles_ = true;
}

void Transform::SetPosition(const Vector3& position) {
    static const Matrix origin(1); // where objects lie that only hold others
    const Transform* const above = Above();
    const Vector3 local = above && above->ToWorld() != origin ? above->PointToLocal(position) : position;
    const bool isPlace = std::isfinite(local.x) && std::isfinite(local.y) && std::isfinite(local.z);
    if (isPlace) SetLocalPosition(local); // there is none in what is scaled to nothing
}

Turn Transform::GetTurn() const {
    const Transform* const above = Above();
    return above ? above->GetTurn() * turn_ : turn_;
}

void Transform::SetTurn(const Turn& turn) {
    const Transform* const above = Above();
    // World turn is parent times local, so the parent's inverse goes on the left: under a yaw of
    // 90, a world yaw of 120 gives a local 30.
    SetLocalTurn(above ? glm::inverse(above->GetTurn()) * turn : turn);
}

Vector3 Transform::Angles() const {
    const Transform* const above = Above();
    // Under an unturned parent this keeps the angles as they were set; a quaternion may give back
    // another triple for the same turn.
    if (!above || above->GetTurn() == noTurn) return LocalAngles();
    return AnglesOf(GetTurn());
}

void Transform::SetAngles(const Vector3& angles) {
    const Transform* const above = Above();
    if (!above || above->GetTurn() == noTurn)
        SetLocalAngles(angles);
    else
        SetTurn(TurnOf(angles));
}

void Transform::SetYaw(float yaw) {
    Vector3 angles = Angles();
    angles.y = yaw;
    SetAngles(angles);
}

Vector3 Transform::Scale() const {
    const Transform* const above = Above();
    return above ? above->Scale() * scale_ : scale_;
}

const Matrix& Transform::ToWorld() const {
    if (!isStale_) return world_;
    const glm::mat3 turned = glm::mat3_cast(turn_);
    const Matrix local(Vector4(turned[0] * scale_.x, 0), Vector4(turned[1] * scale_.y, 0),
                       Vector4(turned[2] * scale_.z, 0), Vector4(position_, 1));
    const Transform* const above = Above();
    world_ = above ? above->ToWorld() * local : local;
    isStale_ = false;
    return world_;
}

Matrix Transform::ToLocal() const { return glm::inverse(ToWorld()); }

}
