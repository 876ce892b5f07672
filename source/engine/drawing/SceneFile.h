/*  A still scene as a plain list in a file: a camera, a light, recipes with their places, and people. The interface shows
    such pictures of places, and tests and benchmarks draw them. Who uses a piece moves as its recipe says, and the piece with
    them. "tiles" repeats a piece in columns and rows, a metre apart.

        {"camera": {"at": [6, 0, 6], "yaw": 45, "pitch": 45, "dist": 33, "fov": 28}, "light": "noon", "items": [
          {"recipe": "treadmill", "at": [2, 0, 3], "yaw": 180, "room": true, "user": {"look": "leo", "t": 0.2}},
          {"person": {"look": "mia", "clip": "greet", "t": 0.4}, "at": [3, 0, 1], "yaw": 200}]}  */
#pragma once

#include "engine/drawing/Daylight.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/drawing/View.h"
#include "engine/drawing/people/PersonFigure.h"

#include <deque>

namespace engine {

class SceneFile {
public:
    /*  The models have to outlive it.  */
    SceneFile(const Json& file, ModelLibrary& models, People& people, const Json& lights);
    SceneFile(const SceneFile&) = delete;

    DrawList list;
    View view;
    Daylight light;

private:
    Pose AddPerson(const Json& person, const Matrix& place, const Json& item, People& people);
    void AddThing(const Json& item, ModelLibrary& models, People& people);

    // What the list refers to.
    std::deque<std::vector<Vector4>> paints_;
    std::deque<std::vector<Matrix>> parts_;
    std::deque<PersonFigure> figures_;
};

}
