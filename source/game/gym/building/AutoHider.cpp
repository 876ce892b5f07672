#include "game/gym/building/AutoHider.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/objects/World.h"
#include "engine/pointer/Collider.h"

namespace Quillfen::Liftora {

bool AutoHider::IsInTheWayOf(const Vector3& camera) const {
    return std::ranges::all_of(planes_, [&camera](const Plane& plane) { return plane.DistanceTo(camera) > 0; });
}

void AutoHider::SetState(bool shown, bool changeColliderStates) {
    if (isLocked_ || wasVisible_ == shown) return;
    if (deactivateObject()) return deactivateObject()->SetEnabled(shown);
    wasVisible_ = shown;
    for (const Handle<ModelInstance>& model : models_) {
        if (!model) continue;
        if (&model->GetObject() == &GetObject() && !part().empty())
            model->Hide(part(), !shown);
        else
            model->SetEnabled(shown);
    }
    if (!changeColliderStates) return;
    for (const Handle<Collider>& collider : colliders_)
        if (collider) collider->SetEnabled(shown);
}

void AutoHider::OnEnabled() {
    isLocked_ = false;
    Register();
}

/*  Whoever made the object may have placed it only after it woke.  */
void AutoHider::OnStart() { Register(); }

void AutoHider::OnDisabled() {
    SetState(/*shown=*/true, /*changeColliderStates=*/true);
    SetState(!invert(), /*changeColliderStates=*/false);
    wasVisible_.reset();
    isLocked_ = true;
    if (batcher_) batcher_->DeregisterAutoHider(*this);
}

void AutoHider::Register() {
    if (!Init()) return SetEnabled(false);
    if (!batcher_) batcher_ = World::FindFirst<AutoHiderBatcher>();
    if (batcher_) batcher_->RegisterAutoHider(*this);
}

bool AutoHider::Init() {
    const Transform& place = GetTransform();
    planes_.clear();
    for (const float yaw : directions())
        planes_.push_back(
            Plane::Through(place.Position(), place.DirectionToWorld(TurnOf({0, yaw, 0}) * Vector3(0, 0, -1))));
    const auto models = GetObject().GetAllBelow<ModelInstance>(Among::All);
    const auto colliders = GetObject().GetAllBelow<Collider>(Among::All);
    models_.assign(models.begin(), models.end());
    colliders_.assign(colliders.begin(), colliders.end());
    return !planes_.empty() && (!models_.empty() || deactivateObject());
}

void AutoHiderBatcher::RegisterAutoHider(AutoHider& hider) {
    DeregisterAutoHider(hider);
    hiders_.emplace_back(&hider);
}

void AutoHiderBatcher::DeregisterAutoHider(const AutoHider& hider) {
    std::erase_if(hiders_, [&hider](const Handle<AutoHider>& each) { return !each || each.Get() == &hider; });
}

void AutoHiderBatcher::OnStart() { switchGlobalView->AddListener(this, &AutoHiderBatcher::OnGlobalViewSwitched); }

void AutoHiderBatcher::OnLateUpdate() {
    const Camera* const camera = Camera::Main();
    if (!camera) return;
    const Vector3 eye = camera->GetTransform().Position();
    for (const Handle<AutoHider>& hider : hiders_) {
        if (!hider) continue;
        const bool isClear = globalViewMode_ || !hider->IsInTheWayOf(eye);
        hider->SetState(isClear != hider->invert(), /*changeColliderStates=*/true);
    }
}

}
