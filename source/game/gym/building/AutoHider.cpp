/*
 * Hides walls that stand before the camera and turns others to glass. A hider takes its planes,
 * box, models and colliders from where it stands, then enters the batcher's list. Late in each
 * frame the batcher first follows lines of sight from some of the people to the camera, which
 * start the glass timers of walls in between, and then sets and fades each hider. Being hidden and
 * being glass are separate states that meet in UpdateColliders.
 */
#include "game/gym/building/AutoHider.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Model.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/drawing/people/Humanoid.h"
#include "engine/objects/Layers.h"
#include "engine/objects/World.h"
#include "engine/pointer/Collider.h"
#include "engine/time/Clock.h"

namespace Quillfen::Liftora {

namespace {
// The fade is timed for the whole range of opacity, so from 1 down to 0.3 it takes 0.21 seconds.
constexpr float glassOpacity = 0.3f, secondsToFade = 0.3f, secondsAfterLastSight = 0.8f;
}

bool AutoHider::IsInTheWayOf(const Vector3& camera) const {
    return std::ranges::all_of(planes_, [&camera](const Plane& plane) { return plane.DistanceTo(camera) > 0; });
}

void AutoHider::SetState(bool shown, bool changeColliderStates) {
    // After a Reset wasVisible_ is empty and equals neither value, so the next call is carried out
    // whatever it asks for.
    if (isLocked_ || wasVisible_ == shown) return;
    wasVisible_ = shown;
    if (deactivateObject()) return deactivateObject()->SetActive(shown);
    for (const Handle<ModelInstance>& model : models_) {
        if (!model) continue;
        if (&model->GetObject() == &GetObject() && !part().empty())
            model->Hide(part(), !shown);
        else
            model->SetEnabled(shown);
    }
    if (changeColliderStates) UpdateColliders();
}

void AutoHider::UpdateColliders() const {
    const bool isHidden = IsOpen() && !deactivateObject(); // an object that is off takes its colliders along
    for (const Handle<Collider>& collider : colliders_)
        if (collider) collider->SetEnabled(!isHidden && secondsOfGlass_ <= 0);
}

std::optional<float> AutoHider::Meet(const Ray& sight) const {
    float distance = 0;
    return bounds_.Hit(sight, distance) ? std::optional(distance) : std::nullopt;
}

void AutoHider::TurnToGlass() {
    // Only the first sight switches the colliders; later ones just set the timer back to its full
    // 0.8 seconds.
    if (std::exchange(secondsOfGlass_, secondsAfterLastSight) <= 0) UpdateColliders();
}

void AutoHider::Fade() {
    if (secondsOfGlass_ <= 0 && opacity_ == 1) return;
    const float seconds = Clock::Current().UnscaledFrameTime();
    // Touches meet the wall again as soon as the timer runs out, while its opacity is still on its
    // way back to 1.
    if (secondsOfGlass_ > 0 && (secondsOfGlass_ -= seconds) <= 0) UpdateColliders();
    SetOpacity(MoveTowards(opacity_, secondsOfGlass_ > 0 ? glassOpacity : 1, seconds / secondsToFade));
}

void AutoHider::SetOpacity(float opacity) {
    opacity_ = opacity;
    for (const Handle<ModelInstance>& model : models_)
        if (model) model->look.opacity = opacity;
}

void AutoHider::OnEnabled() {
    isLocked_ = false;
    Register();
}

/*  Whoever made the object may have placed it only after it woke.  */
void AutoHider::OnStart() { Register(); }

void AutoHider::OnDisabled() {
    // This has to come before the lock, since SetState does nothing once isLocked_ is set.
    Reset();
    isLocked_ = true;
    if (batcher_) batcher_->DeregisterAutoHider(*this);
}

void AutoHider::LookAgain() {
    if (!Acts()) return;
    Reset();
    Register();
}

void AutoHider::Reset() {
    if (std::exchange(secondsOfGlass_, 0.0f) > 0) UpdateColliders();
    if (opacity_ != 1) SetOpacity(1);
    SetState(/*shown=*/true, /*changeColliderStates=*/true);
    // Has an effect on inverted hiders only: they rest hidden, and their colliders stay as the
    // line before left them.
    SetState(!invert(), /*changeColliderStates=*/false);
    wasVisible_.reset();
}

void AutoHider::Register() {
    if (!Init()) return SetEnabled(false);
    if (!batcher_) batcher_ = World::FindFirst<AutoHiderBatcher>();
    if (batcher_) batcher_->RegisterAutoHider(*this);
}

bool AutoHider::Init() {
    const Transform& place = deactivateObject() ? deactivateObject()->transform : GetTransform();
    planes_.clear();
    for (const float yaw : directions()) {
        // Yaw 0 gives the object's -z. The plane is moved back by the inset: with 0.5, a camera
        // 0.4 metres behind the object's position still counts as in front.
        const Vector3 normal = place.DirectionToWorld(TurnOf({0, yaw, 0}) * Vector3(0, 0, -1));
        planes_.push_back(Plane::Through(place.Position() - normal * inset(), normal));
    }
    const auto models = GetObject().GetAllBelow<ModelInstance>(Among::All);
    const auto colliders = GetObject().GetAllBelow<Collider>(Among::All);
    models_.assign(models.begin(), models.end());
    colliders_.assign(colliders.begin(), colliders.end());

    std::optional<Box> bounds;
    for (const ModelInstance* const model : models)
        if (const auto shape = model->GetModel()) {
            const Box box = shape->bounds.Moved(model->GetTransform().ToWorld());
            if (!bounds) bounds = box;
            bounds->Add(box);
        }
    constexpr float around = 0.3f;         // what joins the piece that hides somebody turns to glass with it
    const float rise = place.Position().y; // a new wall comes out of the ground
    bounds_ = bounds.value_or(Box());
    // Moves the box by the object's height to where it will stand at ground level: at a height of
    // -2 the box goes up by 2.
    bounds_.least -= Vector3(around, rise, around);
    bounds_.most += Vector3(around, -rise, around);
    return !planes_.empty() && (!models_.empty() || deactivateObject());
}

void AutoHiderBatcher::RegisterAutoHider(AutoHider& hider) {
    // Registering happens on enabling, on start and on LookAgain, so an earlier entry is dropped
    // first and each hider is listed once.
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
    // Goes by what was open in the last frame, since the hiders are set only below.
    if (turnsToGlass && !globalViewMode_) ShowPeople(eye);
    for (const Handle<AutoHider>& hider : hiders_) {
        if (!hider) continue;
        const bool isClear = globalViewMode_ || !hider->IsInTheWayOf(eye);
        if (isClear) hider->staysOnce = false;
        // The comparison turns the answer round for inverted hiders: when the way is clear they
        // are hidden, otherwise shown.
        hider->SetState((isClear || hider->staysOnce) != hider->invert(), /*changeColliderStates=*/true);
        hider->Fade();
    }
}

/*  Turns the walls to glass behind which somebody stands in the room. The street behind the gym is hidden as well, but
    between that and the wall in its way there is no open one.  */
void AutoHiderBatcher::ShowPeople(const Vector3& eye) {
    constexpr size_t turns = 6; // it is each person's turn only once in so many frames
    static const int layer = Layers::Find("People");
    const std::vector<Humanoid*>& people = Humanoid::Shown();
    nextPerson_ = (nextPerson_ + 1) % turns;
    // With 14 people and nextPerson_ at 2, those at 2 and 8 are looked at in this frame.
    for (size_t at = nextPerson_; at < people.size(); at += turns) {
        if (people[at]->GetObject().layer != layer) continue;
        const Vector3 waist = people[at]->GetTransform().Position() + Vector3(0, 0.9f, 0);
        const Ray sight{waist, glm::normalize(eye - waist)};
        std::optional<float> open;
        for (const Handle<AutoHider>& hider : hiders_)
            if (const auto distance = hider && hider->IsOpen() ? hider->Meet(sight) : std::nullopt)
                open = std::min(*distance, open.value_or(*distance));
        if (!open) continue;
        for (const Handle<AutoHider>& wall : hiders_) {
            // Only a closed wall farther along the sight than the nearest open one turns to glass.
            // One that the sight misses counts as distance 0 and drops out.
            if (!wall || wall->IsOpen() || wall->Meet(sight).value_or(0) <= *open) continue;
            // What hangs on the wall goes with it, or it would stay solid in front of the glass.
            for (const Handle<AutoHider>& hider : hiders_)
                if (hider && !hider->IsOpen() && wall->Carries(*hider)) hider->TurnToGlass();
        }
    }
}

}
