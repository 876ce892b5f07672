/*  Morphological antialiasing: it finds the stairs that slanted edges make in a finished picture, and mixes the colours
    along them as if pixels were covered in part. It takes two milliseconds of one core, where multisampling doubles the
    work of a device that draws in software.

        smoother.Smooth(picture);  */
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

struct Image;

class EdgeSmoother {
public:
    void Smooth(Image& picture);

private:
    /*  A straight piece of an edge, one stair, between the pixels on its near side and those across.  */
    struct Stair {
        size_t first, length;   /* its pixels on the near side */
        size_t along, across;   /* from pixel to pixel */
        const uint8_t* borders; /* edges in the other direction, where it may end */
    };

    void FindEdges(const Image& picture);
    void Smooth(const Stair& stair, Image& picture) const;

    std::vector<uint32_t> before_;        /* the picture as it was */
    std::vector<uint8_t> below_, beside_; /* whether there is an edge to the next pixel */
    std::vector<uint8_t> differs_;
};

}
