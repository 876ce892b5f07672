/*
 * Registers each living photo under a numbered name and draws square icons from it. The register
 * points to the image inside the Photo, so a Photo cannot be copied and takes its name out when it
 * goes.
 */
#include "engine/drawing/Photo.h"

#include <algorithm>
#include <map>

namespace engine {

namespace {
std::map<std::string, const Image*> livingPhotos;
int photosMade = 0;
}

Photo::Photo(Image image)
    : name_("photo " + std::to_string(++photosMade))
    , image_(std::move(image)) {
    livingPhotos[name_] = &image_;
}

Photo::~Photo() { livingPhotos.erase(name_); }

std::optional<Image> Photo::Draw(const std::string& name, int side) {
    const auto found = livingPhotos.find(name);
    if (found == livingPhotos.end()) return std::nullopt;

    constexpr int samples = 3; // a side, for each pixel
    const Image& photo = *found->second;
    const int square = std::min(photo.width, photo.height);
    const int left = (photo.width - square) / 2, top = (photo.height - square) / 2;
    Image large(side * samples, side * samples);
    // Takes the nearest pixel: for a photo of 640 by 480 and a side of 100, x = 150 of 300 reads
    // column 80 + 240 = 320.
    for (int y = 0; y < large.height; ++y)
        for (int x = 0; x < large.width; ++x)
            large.At(x, y) = photo.At(left + x * square / large.width, top + y * square / large.height);
    return large.Smaller(samples);
}

}
