/*  Pictures that tests compare with those that somebody has looked at. One that differs is written
    into build/, to be looked at, too.  */
#pragma once

#include "engine/drawing/Image.h"
#include "engine/files/Files.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

namespace engine {

inline int ColorPart(uint32_t pixel, int place) { return static_cast<int>(pixel >> (8 * place) & 0xFF); }

/*  Returns by how much the two differ, in the part of the colour in which they differ most.  */
inline int Difference(uint32_t a, uint32_t b) {
    int most = 0;
    for (int place = 0; place < 4; ++place) most = std::max(most, std::abs(ColorPart(a, place) - ColorPart(b, place)));
    return most;
}

/*  How many of a thousand pixels show something else in two pictures of one size.  */
inline double OthersInAThousand(const Image& a, const Image& b) {
    int count = 0;
    for (size_t at = 0; at < a.pixels.size(); ++at) count += Difference(a.pixels[at], b.pixels[at]) > 12;
    return 1000.0 * count / static_cast<double>(a.pixels.size());
}

/*  Passes while fewer than so many of a thousand pixels show something else.  */
inline void ExpectPicture(const Image& drawn, const std::filesystem::path& file, double most) {
    const auto wanted = Image::Read(ReadBytes(file).value_or(Bytes()));
    const bool hasSize = wanted && wanted->width == drawn.width && wanted->height == drawn.height;
    EXPECT_TRUE(hasSize) << file;
    const double others = hasSize ? OthersInAThousand(drawn, *wanted) : 0;
    EXPECT_LT(others, most) << file;
    if (!hasSize || others >= most) drawn.Write("build" / file.filename());
}

}
