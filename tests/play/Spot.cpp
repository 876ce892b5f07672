/*
 * Turns a target into a pixel and tells whether a touch there would land on it. PixelsOn lists the
 * candidates for an object, IsMetAt compares each with what the pointer meets first, and TryReach
 * returns the first that passes. Reach builds on this and throws with a reason. For things of the
 * world the pixels follow the main camera, so they should be asked for again after a pan.
 */
#include "play/Spot.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Screen.h"
#include "engine/pointer/Collider.h"
#include "engine/pointer/Picking.h"

namespace Quillfen::Liftora {

namespace {
/*  Shares of a thing's bounds at which a finger tries, the middle first.  */
constexpr std::array triedShares{0.5f, 0.8f, 0.2f};

Vector2 PixelOf(const Vector3& point) { return Vector2(Handle(Camera::Main())->ToScreen(point)); }

bool IsOnScreen(const Vector2& pixel) {
    const Vector2 size = Screen::Current().Size();
    return pixel.x >= 0 && pixel.y >= 0 && pixel.x < size.x && pixel.y < size.y;
}

// The list is never empty, which lets Pixel take its front unchecked: a thing without solid
// colliders falls back to its position.
std::vector<Vector2> PixelsOn(const SceneObject& object) {
    if (const Rectangle* const rectangle = object.GetRectangle()) {
        const Canvas* const canvas = object.GetAbove<Canvas>();
        const Viewer* const viewer = canvas && canvas->IsInWorld() ? canvas->SeenBy() : nullptr;
        return {Vector2(rectangle->ToScreen(rectangle->Bounds().Middle(), viewer))};
    }
    std::vector<Vector2> pixels;
    for (const Collider* collider : object.GetAllBelow<Collider>()) {
        if (collider->body().isTrigger) continue;
        const Box box = collider->Bounds();
        // Height varies fastest, so the first three tries stay at the middle in x and z. In a box
        // from 0 to 10 they are at heights 5, 8 and 2.
        for (const float x : triedShares)
            for (const float z : triedShares)
                for (const float y : triedShares)
                    pixels.push_back(PixelOf(glm::mix(box.least, box.most, Vector3(x, y, z))));
    }
    if (pixels.empty()) pixels.push_back(PixelOf(object.transform.Position()));
    return pixels;
}

/*  A label counts as met where its button is.  */
bool IsMetAt(const SceneObject& object, const Vector2& pixel) {
    const std::vector<PointerHit> hits = Picking::All(pixel);
    // Kinship is tested both ways, as the hit may be a part of the object or the object a part of
    // what takes the touch.
    return IsOnScreen(pixel) && !hits.empty() &&
           (object.IsBelow(*hits.front().object) || hits.front().object->IsBelow(object));
}
}

Vector2 Spot::Pixel() const {
    if (const auto* const object = std::get_if<const SceneObject*>(&place_)) return PixelsOn(**object).front();
    if (const auto* const point = std::get_if<Vector3>(&place_)) return PixelOf(*point);
    return std::get<Vector2>(place_);
}

std::optional<Vector2> Spot::TryReach() const {
    if (const auto* const object = std::get_if<const SceneObject*>(&place_)) {
        for (const Vector2& pixel : PixelsOn(**object))
            if (IsMetAt(**object, pixel)) return pixel;
        return std::nullopt;
    }
    const Vector2 pixel = Pixel();
    const bool isCovered = std::holds_alternative<Vector3>(place_) && !Picking::Elements(pixel).empty();
    return IsOnScreen(pixel) && !isCovered ? std::optional(pixel) : std::nullopt;
}

Vector2 Spot::Reach() const {
    if (const std::optional<Vector2> pixel = TryReach()) return *pixel;
    const auto* const object = std::get_if<const SceneObject*>(&place_);
    const Vector2 pixel = Pixel();
    const std::vector<PointerHit> hits = Picking::All(pixel);
    // Judges the first candidate pixel alone, though TryReach has tried them all. The empty case
    // must come before front is read.
    const std::string why = !IsOnScreen(pixel) ? "it is off the screen"
                            : hits.empty()     ? "it takes no touches"
                                               : hits.front().object->Path() + " is in the way";
    throw std::runtime_error(Format("{0} at pixel {1:F0}, {2:F0} cannot be reached: {3}",
                                    object ? (*object)->Path() : "the point", pixel.x, pixel.y, why));
}

}
