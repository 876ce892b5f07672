/*  Head and shoulders of somebody, as the interface shows people: turned a little, seen slightly from above, with the
    sun before them. The picture is square and transparent around them.

        figure.Dress(people, look, People::Detail::Fine);
        figure.AddTo(list, Portrait::Place(), {.throwsShadow = true, .darkensFloor = false});
        painter.Draw(list, Portrait::Camera(), Portrait::Light(noon), picture.Target());  */
#pragma once

#include "engine/drawing/Daylight.h"
#include "engine/drawing/View.h"

namespace engine {

struct Portrait {
    static View Camera();
    static Matrix Place();
    /*  The gym's light, whose sun stands where its own camera wants it.  */
    static Daylight Light(Daylight noon);
};

}
