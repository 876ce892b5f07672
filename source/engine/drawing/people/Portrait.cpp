/*
 * Fixed camera, turn and light for pictures of a person.
 */
#include "engine/drawing/people/Portrait.h"

#include <glm/gtc/quaternion.hpp>

namespace engine {

View Portrait::Camera(Frame frame) {
    const bool isFace = frame == Frame::Face;
    View view = View::Towards({0, isFace ? 1.44f : 1.24f, 0}, 0, 6, 8, 0);
    view.height = isFace ? 0.72f : 1.04f;
    view.backdrop = View::Backdrop::Color;
    return view;
}

Matrix Portrait::Place() { return glm::mat4_cast(TurnOf({0, 180 - 20, 0})); }

Daylight Portrait::Light(Daylight noon) {
    // Turning about the vertical axis alone moves the sun sideways and keeps its height.
    noon.toSun = TurnOf({0, -45, 0}) * noon.toSun;
    return noon;
}

}
