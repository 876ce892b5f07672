#include "engine/drawing/EdgeSmoother.h"

#include "engine/drawing/Image.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace engine {

namespace {
constexpr uint8_t leastContrast = 20; /* of 255, in any colour */

uint32_t Mixed(uint32_t a, uint32_t b, uint32_t shareOfB /* of 256 */) {
    constexpr uint32_t evenBytes = 0x00FF00FF;
    const uint32_t shareOfA = 256 - shareOfB;
    const uint32_t even = ((a & evenBytes) * shareOfA + (b & evenBytes) * shareOfB) >> 8 & evenBytes;
    const uint32_t odd = ((a >> 8 & evenBytes) * shareOfA + (b >> 8 & evenBytes) * shareOfB) & ~evenBytes;
    return even | odd;
}

/*  Compilers turn both loops into a few instructions for many pixels.  */
void Compare(const uint32_t* a, const uint32_t* b, size_t count, uint8_t* differs, uint8_t* edges) {
    const auto* const left = reinterpret_cast<const uint8_t*>(a);
    const auto* const right = reinterpret_cast<const uint8_t*>(b);
    for (size_t at = 0; at < count * 4; ++at) {
        const uint8_t most = std::max(left[at], right[at]), least = std::min(left[at], right[at]);
        differs[at] = static_cast<uint8_t>(most - least) > leastContrast ? 1 : 0;
    }
    for (size_t at = 0; at < count; ++at) {
        uint32_t parts;
        std::memcpy(&parts, differs + at * 4, 4);
        edges[at] = parts != 0 ? 1 : 0;
    }
}

/*  The next pixel from here on that has an edge, or the end.  */
size_t NextEdge(const uint8_t* edges, size_t at, size_t end) {
    for (; at + 8 <= end; at += 8) {
        uint64_t eight;
        std::memcpy(&eight, edges + at, 8);
        if (eight) break;
    }
    while (at < end && !edges[at]) ++at;
    return at;
}
}

void EdgeSmoother::Smooth(Image& picture) {
    const auto width = static_cast<size_t>(picture.width), height = static_cast<size_t>(picture.height);
    if (width < 3 || height < 3) return;
    before_ = picture.pixels;
    FindEdges(picture);
    // The outermost pixels stay as they are, so that every stair has neighbours to look at.
    for (size_t y = 1; y + 2 < height; ++y) {
        const size_t row = y * width, end = row + width - 1;
        for (size_t at = NextEdge(below_.data(), row + 1, end); at < end; at = NextEdge(below_.data(), at, end)) {
            const size_t first = at;
            while (at < end && below_[at]) ++at;
            Smooth({first, at - first, 1, width, beside_.data()}, picture);
        }
        for (size_t at = NextEdge(beside_.data(), row + 1, end - 1); at < end - 1;
             at = NextEdge(beside_.data(), at + 1, end - 1)) {
            if (y > 1 && beside_[at - width]) continue; // it belongs to one that began higher up
            size_t last = at;
            while (last + 2 * width < before_.size() && beside_[last + width]) last += width;
            Smooth({at, (last - at) / width + 1, width, 1, below_.data()}, picture);
        }
    }
}

void EdgeSmoother::FindEdges(const Image& picture) {
    const auto width = static_cast<size_t>(picture.width), height = static_cast<size_t>(picture.height);
    below_.resize(before_.size());
    beside_.resize(before_.size());
    differs_.resize(width * 4);
    for (size_t row = 0; row + width < before_.size(); row += width)
        Compare(&before_[row], &before_[row + width], width, differs_.data(), &below_[row]);
    for (size_t row = 0; row < height * width; row += width)
        Compare(&before_[row], &before_[row + 1], width - 1, differs_.data(), &beside_[row]);
}

/*  Where the edge goes on one pixel nearer or farther, the real line crosses the stair's end half a
    pixel nearer or farther. From there it runs to the stair's middle; the pixels between it and the
    stair have the colour from across.  */
void EdgeSmoother::Smooth(const Stair& stair, Image& picture) const {
    const auto heightOfLine = [&](size_t end) {
        const int near = stair.borders[end], far = stair.borders[end + stair.across];
        return static_cast<float>(near - far) * 0.5f;
    };
    const float heights[] = {heightOfLine(stair.first - stair.along),
                             heightOfLine(stair.first + (stair.length - 1) * stair.along)};
    const float half = static_cast<float>(stair.length) / 2;
    for (const size_t end : {0, 1}) {
        const float height = heights[end];
        if (height == 0) continue;
        const size_t across = stair.across;
        for (size_t i = 0; static_cast<float>(i) < half; ++i) {
            const size_t at = stair.first + (end == 0 ? i : stair.length - 1 - i) * stair.along;
            const float from = static_cast<float>(i), to = std::min(from + 1, half);
            const float covered = std::abs(height) * ((to - from) - (to * to - from * from) / (2 * half));
            const auto share = static_cast<uint32_t>(covered * 256);
            const size_t changed = height > 0 ? at : at + across, other = height > 0 ? at + across : at;
            picture.pixels[changed] = Mixed(picture.pixels[changed], before_[other], share);
        }
    }
}

}
