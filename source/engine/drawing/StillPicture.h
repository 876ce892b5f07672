/*  An image in memory that an icon can show, such as a screenshot:

        icon.icon.Set({.living = picture.get()});  */
#pragma once

#include "engine/drawing/Image.h"
#include "engine/objects/Object.h"

namespace engine {

class StillPicture : public Object {
public:
    explicit StillPicture(Image image)
        : image(std::move(image)) {}

    const Image image;
};

}
