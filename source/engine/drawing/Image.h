/*  A picture in memory: four bytes a pixel (red first), the uppermost row first. Reads and writes PNG.  */
#pragma once

#include "engine/values/Codings.h"

#include <filesystem>
#include <optional>

namespace engine {

struct Image {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels; /* as Color::Bytes gives them */

    Image() = default;
    Image(int width, int height)
        : width(width)
        , height(height)
        , pixels(size_t(width) * size_t(height)) {}
    uint32_t& At(int x, int y) { return pixels[size_t(y) * size_t(width) + size_t(x)]; }
    uint32_t At(int x, int y) const { return pixels[size_t(y) * size_t(width) + size_t(x)]; }

    /*  None for what is no PNG, is damaged, or is larger than any picture of the game.  */
    static std::optional<Image> Read(ByteView png);
    Bytes Write() const;
    bool Write(const std::filesystem::path& file) const;

    /*  The image made smaller by a whole factor; each pixel is the mean of those that it covers.  */
    Image Smaller(int factor) const;
};

}
