/*
 * Fits a wanted window to the displays at hand. The display that holds the window's middle is
 * chosen, else the first; then a missing size is filled in, the size is cut to the display, and
 * last the corner is moved inside. Without displays the place comes back unchanged.
 */
#include "engine/drawing/WindowPlace.h"

#include <algorithm>

namespace engine {

namespace {
constexpr int leastWidth = 1280, leastHeight = 720; // of a window that nobody has sized yet

bool Holds(const DisplayRoom& display, int x, int y) {
    return x >= display.left && x < display.left + display.width && y >= display.top &&
           y < display.top + display.height;
}
}

WindowPlace WindowPlace::On(std::span<const DisplayRoom> displays) const {
    if (displays.empty()) return *this;
    const auto holdsMiddle = [&](const DisplayRoom& display) {
        return corner && Holds(display, corner->left + width / 2, corner->top + height / 2);
    };
    const auto found = std::ranges::find_if(displays, holdsMiddle);
    const DisplayRoom& display = found == displays.end() ? displays[0] : *found;

    WindowPlace fitted = *this;
    if (width <= 0 || height <= 0) {
        // A display of 2560 by 1440 gives 960 and then 1706; a narrow one of 1440 by 2560 gives
        // 540, raised to 720.
        fitted.height = std::max(leastHeight, std::min(display.height * 2 / 3, display.width * 3 / 8));
        fitted.width = std::max(leastWidth, fitted.height * 16 / 9);
    }
    fitted.isMaximized |= fitted.width >= display.width || fitted.height >= display.height;
    // The size is cut before the corner is clamped, as std::clamp needs an upper bound no less
    // than the lower.
    fitted.width = std::min(fitted.width, display.width);
    fitted.height = std::min(fitted.height, display.height);
    if (found == displays.end())
        fitted.corner.reset();
    else
        fitted.corner = {std::clamp(corner->left, display.left, display.left + display.width - fitted.width),
                         std::clamp(corner->top, display.top, display.top + display.height - fitted.height)};
    return fitted;
}

}
