/*  Where an element of the interface lies on the screen.  */
#pragma once

#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "engine/objects/SceneObject.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  The box is in pixels, as the layout last left it.  */
inline Area ScreenBoxOf(const SceneObject& element) {
    const Rectangle& rectangle = *element.GetRectangle();
    const Canvas* const canvas = Canvas::Of(element);
    const Viewer* const camera = canvas ? canvas->SeenBy() : nullptr;
    const Vector2 a = rectangle.ToScreen(rectangle.Bounds().least, camera);
    const Vector2 b = rectangle.ToScreen(rectangle.Bounds().most, camera);
    return {glm::min(a, b), glm::max(a, b)};
}

}
