/*
 * Keeps a list of the enabled cameras and turns a camera's settings and its object's transform
 * into a View, which does the arithmetic between world and screen. Main and All search the list.
 * The conversions build a fresh View on each call, so they follow the camera without any stored
 * state.
 */
#include "engine/drawing/Camera.h"

#include "engine/interface/Screen.h"
#include "engine/objects/SceneObject.h"

#include <algorithm>

namespace engine {

namespace {
std::vector<Camera*> enabledCameras;

// The 1 leaves z, the distance in front of the camera, unscaled when pixels become shares and
// back.
Vector3 ScreenSize() { return {Screen::Current().Size(), 1}; }
}

void Camera::OnEnabled() { enabledCameras.push_back(this); }
void Camera::OnDisabled() { std::erase(enabledCameras, this); }

Found<Camera> Camera::Main() {
    const auto found = std::ranges::find_if(enabledCameras, [](const Camera* camera) {
        return !camera->HasEnded() && camera->GetObject().tag == "MainCamera";
    });
    return Found(found == enabledCameras.end() ? nullptr : *found);
}

// upper_bound puts a camera behind those of equal order, so the one that was enabled later is
// drawn over them.
std::vector<Camera*> Camera::All() {
    std::vector<Camera*> cameras;
    const auto orderOf = [](const Camera* camera) { return camera->order(); };
    for (Camera* camera : enabledCameras)
        if (!camera->HasEnded())
            cameras.insert(std::ranges::upper_bound(cameras, orderOf(camera), {}, orderOf), camera);
    return cameras;
}

void Camera::Aim(View& view) const {
    view.place = GetTransform().Position();
    view.turn = GetTransform().GetTurn();
    view.fieldOfView = fieldOfView();
    view.height = height();
}

View Camera::GetView() const {
    // Aim has to follow: it replaces the place and turn, for which Towards got only zeros, and
    // leaves what else Towards has set.
    View view = focus() > 0 ? View::Towards({}, 0, 0, focus(), fieldOfView()) : View();
    Aim(view);
    view.layers = layers().bits & ~Layers::Mask({"Hidden"});
    view.backdrop = backdrop();
    view.color = color();
    view.groundShadow = groundShadow();
    return view;
}

/*  This is asked for every icon in every frame, so it makes no more of the view than it needs.  */
Vector3 Camera::ToScreen(const Vector3& point) const {
    const ScreenFacts& screen = Screen::Current().Facts();
    View view;
    Aim(view);
    return view.ToScreen(point, screen.width, screen.height);
}
Vector3 Camera::FromScreen(const Vector3& pixel) const {
    const ScreenFacts& screen = Screen::Current().Facts();
    return GetView().FromScreen(pixel, screen.width, screen.height);
}
Vector3 Camera::ToShares(const Vector3& point) const { return ToScreen(point) / ScreenSize(); }
Vector3 Camera::FromShares(const Vector3& shares) const { return FromScreen(shares * ScreenSize()); }

Ray Camera::RayThrough(const Vector2& pixel) const {
    const ScreenFacts& screen = Screen::Current().Facts();
    return GetView().RayThrough(pixel, screen.width, screen.height);
}

}
