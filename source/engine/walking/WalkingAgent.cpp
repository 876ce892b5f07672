/*
 * Passes the calls of an agent on to its Walker, which exists only while the agent is enabled.
 * OnEnabled makes it and enters it in the list of Walking, OnDisabled undoes both. At other times
 * requests are refused or do nothing, places are the object's own position, the velocity is zero
 * and the path status is Invalid.
 */
#include "engine/walking/WalkingAgent.h"

#include "engine/objects/SceneObject.h"
#include "engine/walking/Walker.h"
#include "engine/walking/Walking.h"

namespace engine {

WalkingAgent::WalkingAgent() = default;
// Stands here, where Walker.h is included, because destroying the walker needs its whole class.
WalkingAgent::~WalkingAgent() = default;

void WalkingAgent::OnEnabled() {
    Walking& walking = Walking::Current();
    walker_ = std::make_unique<Walker>(*this, walking.GetMesh());
    // Joins at the end, so an agent that was disabled and enabled again moves after those that
    // stayed.
    walking.walkers_.push_back(walker_.get());
}
void WalkingAgent::OnDisabled() {
    // The list holds bare pointers, so the walker must leave it before it is destroyed.
    std::erase(Walking::Current().walkers_, walker_.get());
    walker_.reset();
}

bool WalkingAgent::SetDestination(const Vector3& goal) { return walker_ && walker_->Ask(goal); }
void WalkingAgent::DropPath() {
    if (walker_) walker_->Drop();
}
bool WalkingAgent::JumpTo(const Vector3& point) { return walker_ && walker_->Jump(point); }

bool WalkingAgent::IsOnMesh() const { return walker_ && walker_->IsOnMesh(); }
bool WalkingAgent::HasPath() const { return walker_ && walker_->HasPath(); }
bool WalkingAgent::IsPathPending() const { return walker_ && walker_->IsPathPending(); }
PathStatus WalkingAgent::GetPathStatus() const { return walker_ ? walker_->Status() : PathStatus::Invalid; }
Vector3 WalkingAgent::Destination() const { return walker_ ? walker_->Goal() : GetTransform().Position(); }
Vector3 WalkingAgent::NextCorner() const { return walker_ ? walker_->NextCorner() : GetTransform().Position(); }
Vector3 WalkingAgent::Velocity() const { return walker_ ? walker_->Velocity() : Vector3(0); }

bool WalkingAgent::IsAtPassage() const { return walker_ && walker_->IsHeld(); }
// IsAtPassage is false without a walker, so it also guards the access to it.
Vector3 WalkingAgent::PassageEnd() const { return IsAtPassage() ? walker_->PassageEnd() : GetTransform().Position(); }
void WalkingAgent::FinishPassage() {
    if (walker_) walker_->FinishPassage();
}
void WalkingAgent::WalkThroughPassage() {
    if (walker_) walker_->WalkThroughPassage();
}

}
