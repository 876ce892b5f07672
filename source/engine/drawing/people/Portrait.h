/*  Head and shoulders of somebody, as the interface shows people: turned a little, seen slightly from above, with the
    sun before them. The picture is square and transparent around them.

        figure.Dress(people, look, People::Detail::Portrait);
        figure.AddTo(list, Portrait::Place(), {.throwsShadow = true, .darkensFloor = false});
        painter.Draw(list, Portrait::Camera(), Portrait::Light(noon), picture.Target());  */
#pragma once

#include "engine/drawing/Daylight.h"
#include "engine/drawing/View.h"

namespace engine {

struct Portrait {
    enum class Frame : uint8_t { Face, Dress };
    static View Camera(Frame frame = Frame::Face);
    static Matrix Place();
    /*  The gym's light, whose sun stands where its own camera wants it.  */
    static Daylight Light(Daylight noon);
};

}
