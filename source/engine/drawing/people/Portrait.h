/*  Head and shoulders of somebody, as the interface shows people: turned a little, seen slightly from above, with the
    sun before them. The picture is square and transparent around them.

        figure.Dress(people, look, Portrait::DetailAt(picture.Target().height));
        figure.AddTo(list, Portrait::Place(), {.throwsShadow = true, .darkensFloor = false});
        painter.Draw(list, Portrait::Camera(), Portrait::Light(noon), picture.Target());  */
#pragma once

#include "engine/drawing/Daylight.h"
#include "engine/drawing/View.h"
#include "engine/drawing/people/BodyBuilder.h"

namespace engine {

struct Portrait {
    enum class Frame : uint8_t { Face, Dress };
    static View Camera(Frame frame = Frame::Face);
    /*  In a list of small ones nobody sees the difference, but the time that it takes.  */
    static BodyBuilder::Detail DetailAt(int pixels) {
        return pixels > 200 ? BodyBuilder::Detail::Portrait : BodyBuilder::Detail::Fine;
    }
    static Matrix Place();
    /*  The gym's light, whose sun stands where its own camera wants it.  */
    static Daylight Light(Daylight noon);
};

}
