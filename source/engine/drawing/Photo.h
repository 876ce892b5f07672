/*  A picture that came from outside while the game runs, such as another player's avatar. For as long as it lives,
    icons can show it by its name, like a portrait:
        const Photo photo(std::move(image));
        icon.SetIcon(photo.IconName());  */
#pragma once

#include "engine/drawing/Image.h"

#include <string>

namespace engine {

class Photo {
public:
    explicit Photo(Image image);
    Photo(const Photo&) = delete;
    ~Photo();

    std::string IconName() const { return "portrait:" + name_; }
    /*  The middle square of the photo with that portrait's name; none if there is no such photo.  */
    static std::optional<Image> Draw(const std::string& name, int side);

private:
    std::string name_;
    Image image_;
};

}
