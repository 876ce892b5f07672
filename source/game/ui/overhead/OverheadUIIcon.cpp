/*
 * Hangs an icon at the projected point of what it follows, scaled by distance and, if so set, kept
 * on the screen. In a frame UpdatePositionAndScale comes first and leaves the pixel, the depth and
 * the bubble's home; the manager then lets bubbles choose their steps, and MoveToPlace glides to
 * the result. An icon that is not to be seen is parked far away, which also forgets its shown
 * step, so that it comes back without a glide.
 */
#include "game/ui/overhead/OverheadUIIcon.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Fades.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Screen.h"
#include "engine/interface/widgets/Group.h"
#include "engine/pointer/Collider.h"
#include "game/core/framework/Debug.h"
#include "game/gym/camera/GlobalViewData.h"
#include "game/ui/overhead/OverheadUIManager.h"

namespace Quillfen::Liftora {

namespace {
Area ToPixels(const Area& box, const Vector2& origin, float pixelsPerUnit) {
    return {origin + box.least * pixelsPerUnit, origin + box.most * pixelsPerUnit};
}
}

void OverheadUIIcon::SetWorldPositionProvider(Owned<IWorldPositionProvider> provider) {
    provider_ = provider.get();
    ownProvider_ = std::move(provider);
}

Vector3 OverheadUIIcon::WorldPosition() const {
    return provider_ ? provider_->GetWorldPosition() : (owner_ ? owner_->GetTransform() : GetTransform()).Position();
}

bool OverheadUIIcon::IsVisible() const {
    return Acts() && (!owner_ || owner_->Acts()) && (!provider_ || provider_->IsProviderEnabled());
}

void OverheadUIIcon::OnEnabled() {
    leader_ = GetObject().Child("Leader");
    Park(); // until it has been placed
    if (autoHideDelay() > 0) autoHideJob_ = StartRoutine(AutoHide());
}

Routine OverheadUIIcon::AutoHide() {
    co_await RealSeconds(autoHideDelay());
    // Taken out first, so that it runs once and may itself set a new callback. The icon is already
    // off when it runs.
    const std::function<void()> then = std::exchange(onAutoHide, nullptr);
    GetObject().SetActive(false);
    if (then) then();
}

bool OverheadUIIcon::UpdatePositionAndScale(const Camera& camera, bool allowScale, const ZoomSettings& zoom) {
    if (!provider_ && !owner_) {
        Debug::Log( // whoever it belonged to may leave at any time
            "Both 'worldPositionProvider' and 'owner' objects are missing for icon '{0}', deactivating itself.",
            GetObject().Name());
        GetObject().SetActive(false);
        return false;
    }
    const Vector3 point = WorldPosition(), projected = camera.ToScreen(point);
    const float scale = allowScale ? ScaleAt(glm::distance(point, camera.GetTransform().Position()), zoom) : 1;
    if (scale <= 0 || projected.z <= 0) return false;
    depth_ = projected.z;

    const double now = Clock::Current().RealTime();
    if (!std::exchange(isPlaced_, true)) shownAt_ = now;
    constexpr float visibleChange = 0.002f; /* a walker's distance changes in every frame */
    // Only the drawn size springs. The bubble is measured with the settled scale, so that its area
    // does not swell while it appears.
    const float size = scale * zoom.AppearanceScale(static_cast<float>(now - shownAt_));
    Transform& transform = GetTransform();
    if (std::abs(transform.LocalScale().x - size) > visibleChange) transform.SetLocalScale(Vector3(size));

    pixel_ = projected;
    const float pixelsPerUnit = scale * Screen::Current().Scale();
    if (givesWay() || climbs()) UpdateBubble(point, pixelsPerUnit);
    if (surrounded) StepOff(MiddleOnScreen(surrounded->Bounds(), camera), pixelsPerUnit);
    return true;
}

void OverheadUIIcon::UpdateBubble(const Vector3& point, float pixelsPerUnit) {
    constexpr double secondsToSettle = 0.25;
    constexpr double slowestWalk = 0.3; /* metres a second; people in a crowd are always pushed a little */
    const double now = Clock::Current().RealTime(), seconds = now - std::exchange(updatedAt_, now);
    Rectangle& rectangle = *GetObject().GetRectangle();
    // A new icon is laid out before it is measured, and its jump from an old point is no walk. For
    // others the limit grows with the time since the last update, which may be several frames
    // back: 0.3 metres a second allow 5 mm in a sixtieth of a second.
    if (!shownStep_)
        rectangle.LayOutNow();
    else if (glm::distance(point, point_) > slowestWalk * seconds)
        movedAt_ = now;
    point_ = point;

    const Area bounds = rectangle.Bounds();
    bubble_.home = ToPixels(bounds, pixel_, pixelsPerUnit);
    bubble_.beside = 0;
    if (buttonBeside && buttonBeside->IsActive()) {
        // Both ends are in the icon's units: with a right edge at 50, a width of 100 and a button
        // that ends at 80, this gives 0.3. A button that ends further left adds nothing.
        const float end = buttonBeside->transform.LocalPosition().x + buttonBeside->GetRectangle()->Bounds().most.x;
        bubble_.beside = std::max(end - bounds.most.x, 0.0f) / bounds.Size().x;
    }
    bubble_.isAtRest = now - movedAt_ > secondsToSettle;
}

void OverheadUIIcon::StepOff(const Area& thing, float pixelsPerUnit) {
    constexpr float mostHidden = 0.2f; /* more than usual */
    const auto hiddenFrom = [&](const Vector2& pixel) {
        float most = 0;
        for (const SceneObject* const part : GetObject().Children()) {
            if (!part->IsActive()) continue;
            const Vector2 origin = pixel + Vector2(part->transform.LocalPosition()) * pixelsPerUnit;
            const Area box = ToPixels(part->GetRectangle()->Bounds(), origin, pixelsPerUnit);
            most = std::max(most, ShareHidden(thing, box));
        }
        return most;
    };
    bubble_.home = ToPixels(GetObject().GetRectangle()->Bounds(), pixel_, pixelsPerUnit);
    const Area& home = bubble_.home;
    // With home from 300 to 400 and the thing from 320 to 360, above is 0.6, which puts the bottom
    // edge at 360, and below is -0.8, which puts the top edge at 320.
    const float above = (thing.most.y - home.least.y) / home.Size().y;
    const float below = (thing.least.y - home.most.y) / home.Size().y;
    const float usual = hiddenFrom(pixel_);
    // Staying is tried first. A place will do if, once clamped, it hides at most 0.2 more than the
    // unclamped home does; if none will, the icon takes no step.
    for (const float way : {0.0f, above, below}) {
        bubble_.step = {0, way};
        if (hiddenFrom(ClampToScreen(pixel_ + bubble_.step * home.Size())) <= usual + mostHidden) return;
    }
    bubble_.step = Vector2(0);
}

void OverheadUIIcon::MoveToPlace(const Matrix& fromScreen) {
    constexpr float glideRate = 12; /* a second */
    const Vector2 step = bubble_.step;
    if (shownStep_ != step) {
        // What is left shrinks at the same pace at any frame rate; at 60 frames a second about 82%
        // remains after each. A new icon has no shown step, so nothing is left and it starts in
        // place.
        const Vector2 left = (shownStep_.value_or(step) - step) * std::exp(-glideRate * Clock::Current().FrameTime());
        // The glide has to end on the exact step, since the manager compares the two to see
        // whether the icon rests.
        shownStep_ = glm::length(left) < 0.005f ? step : step + left;
    }
    if (leader_ && std::exchange(leaderStep_, step) != step) PointLeader(); // it arrives with the bubble

    const Vector2 wanted = pixel_ + screenPositionShift * Screen::Current().Scale() + *shownStep_ * bubble_.home.Size();
    const Vector2 pixel = keepToScreen() ? ClampToScreen(wanted) : wanted;
    if (directionArrow) PointArrow(wanted - pixel);
    const Vector3 place(fromScreen * Vector4(pixel, 0, 1));
    Transform& transform = GetTransform();
    if (glm::distance(transform.LocalPosition(), place) > 0.01f) transform.SetLocalPosition(place);
}

void OverheadUIIcon::PointLeader() {
    constexpr float shortestStep = 0.2f; /* up to here the tail still points at the owner */
    const bool isSeen = glm::length(leaderStep_) > shortestStep;
    leader_->SetActive(isSeen);
    if (!isSeen) return;
    Rectangle& line = *leader_->GetRectangle();
    // From the line's own origin back to the home place, in the icon's units: a step of (0.5, 1),
    // a size of 100 by 40 and a line at (0, -20) give (-50, -20), about 54 long.
    const Vector2 way = -leaderStep_ * GetObject().GetRectangle()->Size() - Vector2(leader_->transform.LocalPosition());
    line.SetHeight(glm::length(way));
    leader_->transform.SetLocalAngles({0, 0, std::atan2(way.y, way.x) / degree - 90});
}

void OverheadUIIcon::SetOpacity(float opacity) {
    if (std::exchange(opacity_, opacity) == opacity) return;
    GetObject().GetOrAdd<Group>().touch.Set(opacity < 1 ? Touch::Through : Touch::Usual);
    FadeTo(GetObject(), opacity, 0.15f);
}

// With a threshold of 20, a gap of 10 and a ratio of 1, 25 metres give 0.5; 29.5 give 0.05, which
// is under a minScale of 0.1 and becomes 0. With a gap of 0 the two tests before the division have
// already returned.
float OverheadUIIcon::ScaleAt(float distance, const ZoomSettings& zoom) const {
    if (scaleDownInGlobalView() && globalViewData->IsGlobalViewEnabled()) return 0;
    if (!scaleDownInDistance()) return 1;
    if (distance <= zoom.threshold) return scaleRatio();
    if (distance >= zoom.threshold + zoom.thresholdGap) return 0;
    const float scale = (zoom.threshold + zoom.thresholdGap - distance) / zoom.thresholdGap * scaleRatio();
    return scale > zoom.minScale ? scale : 0;
}

Vector2 OverheadUIIcon::ClampToScreen(const Vector2& pixel) const {
    const Area bounds = GetObject().GetRectangle()->Bounds(), screen = Screen::Current().SafeArea();
    const Vector2 unit(GetTransform().Scale());
    const Vector4& margins = additionalOffset();
    const Vector2 least = screen.least + (Vector2(margins.x, margins.y) - bounds.least) * unit;
    const Vector2 most = screen.most - (Vector2(margins.z, margins.w) + bounds.most) * unit;
    // The lower limit is applied last, so an icon too big for the safe area keeps its left and
    // bottom margins.
    return glm::max(least, glm::min(pixel, most));
}

void OverheadUIIcon::PointArrow(const Vector2& way) const {
    directionArrow->SetActive(glm::length(way) > distanceToVisible * GetTransform().Scale().x);
    if (directionArrow->IsActive())
        directionArrow->transform.SetLocalAngles({0, 0, std::atan2(way.y, way.x) / degree - 90});
}

/*  It stays switched on, so that its owner finds it as he left it.  */
void OverheadUIIcon::Park() {
    constexpr float farOff = -1000000;
    shownStep_.reset();
    // The flag starts out true, so that even a new icon is moved away; further calls skip the move
    // until it has been placed again.
    if (std::exchange(isPlaced_, false)) GetTransform().SetPosition({farOff, farOff, 0});
}

}
