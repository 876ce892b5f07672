/*
 * Ties an agent component to the NavMover that does its work. The mover lives from OnEnabled to
 * OnDisabled; the agent owns it, and Navigation keeps a bare pointer to it in movers_. Without a
 * mover, commands fail or do nothing, and queries answer with the object's own position, no
 * velocity and an invalid path.
 */
#include "engine/navigation/NavAgent.h"

#include "engine/navigation/NavMover.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/SceneObject.h"

namespace engine {

// Both are defined here because deleting the mover through unique_ptr needs the whole NavMover,
// which the header only declares.
NavAgent::NavAgent() = default;
NavAgent::~NavAgent() = default;

void NavAgent::OnEnabled() {
    Navigation& walking = Navigation::Current();
    mover_ = std::make_unique<NavMover>(*this, walking.GetMesh());
    walking.movers_.push_back(mover_.get());
}
void NavAgent::OnDisabled() {
    // The bare pointer leaves the list before the mover is destroyed, or it would dangle.
    std::erase(Navigation::Current().movers_, mover_.get());
    mover_.reset();
}

bool NavAgent::SetDestination(const Vector3& goal) { return mover_ && mover_->RequestPath(goal); }
void NavAgent::DropPath() {
    if (mover_) mover_->Drop();
}
bool NavAgent::JumpTo(const Vector3& point) { return mover_ && mover_->Jump(point); }
void NavAgent::HoldPlace(const Vector3& point) {
    // JumpTo moves the object too, so its place is kept and put back last. By then movesObject is
    // off, and the mover no longer follows the object.
    const Vector3 from = GetTransform().Position();
    SetEnabled(true);
    JumpTo(point);
    movesObject.Set(false);
    GetTransform().SetPosition(from);
}

bool NavAgent::IsOnMesh() const { return mover_ && mover_->IsOnMesh(); }
bool NavAgent::HasPath() const { return mover_ && mover_->HasPath(); }
bool NavAgent::IsPathPending() const { return mover_ && mover_->IsPathPending(); }
PathStatus NavAgent::GetPathStatus() const { return mover_ ? mover_->Status() : PathStatus::Invalid; }
Vector3 NavAgent::Destination() const { return mover_ ? mover_->Goal() : GetTransform().Position(); }
Vector3 NavAgent::NextCorner() const { return mover_ ? mover_->NextCorner() : GetTransform().Position(); }
Vector3 NavAgent::Velocity() const { return mover_ ? mover_->Velocity() : Vector3(0); }
bool NavAgent::IsSqueezing() const { return mover_ && mover_->IsSqueezing(); }

bool NavAgent::IsAtLink() const { return mover_ && mover_->IsHeld(); }
Vector3 NavAgent::LinkEnd() const { return IsAtLink() ? mover_->LinkEnd() : GetTransform().Position(); }
void NavAgent::FinishLink() {
    if (mover_) mover_->FinishLink();
}
void NavAgent::TraverseLink() {
    if (mover_) mover_->TraverseLink();
}

}
