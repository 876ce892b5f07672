/*  Small square pictures for the interface: a thing or a person alone on a transparent ground that takes its shadow.

        Thumbnails thumbnails(painter, noon);
        const Image icon = thumbnails.Draw(*models.Get("treadmill"), 128);  */
#pragma once

#include "engine/drawing/Daylight.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/WorldPainter.h"
#include "engine/drawing/people/Portrait.h"

namespace engine {

class HumanoidFigure;

class Thumbnails {
public:
    /*  The painter must outlive them.  */
    Thumbnails(WorldPainter& painter, const Daylight& light)
        : painter_(painter)
        , light_(light) {}

    Image Draw(const Model& model, int side, std::span<const Vector4> colors = {});
    Image Draw(const HumanoidFigure& figure, int side, Portrait::Frame frame = Portrait::Frame::Face);

    /*  A camera that looks at a thing from the front and above and fills a square picture with it.  */
    static View CameraFor(const Model& model);

private:
    Image Draw(const DrawList& list, const View& view, const Daylight& light, int side);

    WorldPainter& painter_;
    Daylight light_;
    std::unique_ptr<DrawnPicture> picture_; /* the last one's, mostly of the same size */
};

}
