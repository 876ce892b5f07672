/*
 * Casts a ray from the main camera through a pixel and reports what it meets. Single lookups share
 * the thin ray of FirstHitAt; the list uses one with a radius of 0.3 metres, so a finger that just
 * misses an object still finds it. HitPoint leaves the layers to its caller, while the others skip
 * Hidden.
 */
#include "game/ui/input/TouchUtils.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Screen.h"
#include "engine/pointer/Colliders.h"

namespace Quillfen::Liftora {

namespace {
constexpr float fingerRadius = 0.3f; /* metres */
constexpr float usualDotsPerInch = 400;

LayerMask SeenLayers() { return {~Layers::Mask({"Hidden"})}; }

std::optional<RaycastHit> FirstHitAt(const Vector2& pixel, LayerMask layers) {
    const Camera* const camera = Camera::Main();
    return camera ? Colliders::Current().Cast(camera->RayThrough(pixel), layers) : std::nullopt;
}
}

SceneObject* TouchUtils::GetTouchedObject(const Vector2& pixel) {
    const auto hit = FirstHitAt(pixel, SeenLayers());
    return hit ? &hit->body->GetObject() : nullptr;
}

std::optional<Vector3> TouchUtils::HitPoint(const Vector2& pixel, LayerMask layers) {
    const auto hit = FirstHitAt(pixel, layers);
    return hit ? std::optional(hit->point) : std::nullopt;
}

std::vector<SceneObject*> TouchUtils::GetSortedTouchedList(const Vector2& pixel) {
    std::vector<SceneObject*> objects;
    if (const Camera* const camera = Camera::Main())
        for (const RaycastHit& hit :
             Colliders::Current().CastAll(camera->RayThrough(pixel), fingerRadius, SeenLayers()))
            objects.push_back(&hit.body->GetObject());
    return objects;
}

float TouchHelper::GetDpiCoef() {
    // A screen that reports 0 would divide by zero; 400 dots give 1 / 400 = 0.0025 inches instead.
    const float dots = Screen::Current().Facts().dotsPerInch;
    return 1 / (dots > 0 ? dots : usualDotsPerInch);
}

}
