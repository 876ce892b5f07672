#include "engine/navigation/NavAgent.h"

#include "engine/navigation/NavMover.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/SceneObject.h"

namespace engine {

NavAgent::NavAgent() = default;
NavAgent::~NavAgent() = default;

void NavAgent::OnEnabled() {
    Navigation& walking = Navigation::Current();
    walker_ = std::make_unique<NavMover>(*this, walking.GetMesh());
    walking.walkers_.push_back(walker_.get());
}
void NavAgent::OnDisabled() {
    std::erase(Navigation::Current().walkers_, walker_.get());
    walker_.reset();
}

bool NavAgent::SetDestination(const Vector3& goal) { return walker_ && walker_->Ask(goal); }
void NavAgent::DropPath() {
    if (walker_) walker_->Drop();
}
bool NavAgent::JumpTo(const Vector3& point) { return walker_ && walker_->Jump(point); }

bool NavAgent::IsOnMesh() const { return walker_ && walker_->IsOnMesh(); }
bool NavAgent::HasPath() const { return walker_ && walker_->HasPath(); }
bool NavAgent::IsPathPending() const { return walker_ && walker_->IsPathPending(); }
PathStatus NavAgent::GetPathStatus() const { return walker_ ? walker_->Status() : PathStatus::Invalid; }
Vector3 NavAgent::Destination() const { return walker_ ? walker_->Goal() : GetTransform().Position(); }
Vector3 NavAgent::NextCorner() const { return walker_ ? walker_->NextCorner() : GetTransform().Position(); }
Vector3 NavAgent::Velocity() const { return walker_ ? walker_->Velocity() : Vector3(0); }

bool NavAgent::IsAtLink() const { return walker_ && walker_->IsHeld(); }
Vector3 NavAgent::NavLinkEnd() const { return IsAtLink() ? walker_->NavLinkEnd() : GetTransform().Position(); }
void NavAgent::FinishLink() {
    if (walker_) walker_->FinishLink();
}
void NavAgent::TraverseLink() {
    if (walker_) walker_->TraverseLink();
}

}
