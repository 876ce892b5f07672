/*
 * Decides whether a window covers an object, and uses that to hide a tutorial arrow or turn it
 * towards a target beyond the screen's safe area. Every late update repeats both decisions from
 * the current windows and camera, so no state is kept between frames.
 */
#include "game/features/tutorials/view/LessonArrow.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Screen.h"
#include "game/ui/overhead/OverheadUIIcon.h"
#include "game/ui/views/ScreenBox.h"
#include "game/ui/views/UIBaseView.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

bool IsBehindAWindow(const SceneObject& object) {
    const UIBaseView* const window = GUIRoot::Windows().TopWindow();
    // An object inside the top window is part of it and so cannot be behind it.
    if (!window || object.IsBelow(window->GetObject())) return false;
    const WindowType type = window->GetWindowType();
    const bool bringsItsShade =
        window->hideOverhead() || type == WindowTypes::BuyWithResources() || type == WindowTypes::ModalDialogWt();
    return window->isModal() || bringsItsShade;
}

std::optional<Vector2> LessonArrow::PixelBeyondScreen() const {
    const auto icon = GetObject().Get<OverheadUIIcon>();
    const Camera* const camera = Camera::Main();
    if (!icon || !icon->IsPlaced() || !camera) return std::nullopt;
    const Vector2 pixel(camera->ToScreen(icon->WorldPosition()));
    return Screen::Current().SafeArea().Contains(pixel) ? std::nullopt : std::optional(pixel);
}

void LessonArrow::OnLateUpdate() {
    picture()->SetActive(!IsBehindAWindow(GetObject()));
    float turn = 0; /* it is drawn pointing down */
    if (const std::optional<Vector2> goal = PixelBeyondScreen()) {
        const Vector2 way = *goal - ScreenBoxOf(GetObject()).Middle();
        // A target straight to the right gives atan2 0, so the turn is 90: the downward drawing
        // then points right.
        turn = std::atan2(way.y, way.x) / degree + 90;
    }
    drawing()->transform.SetLocalAngles({0, 0, turn});
}

}
