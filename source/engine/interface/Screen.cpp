/*
 * Derives the kind of device, the safe area and the scale of the interface afresh from the latest
 * facts at each call, so nothing has to be renewed when they change.
 */
#include "engine/interface/Screen.h"

#include "engine/records/Json.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {

namespace {
constexpr float largestPhone = 7.5f; /* inches from corner to corner */
}

void Screen::ReadRules(const Json& rules) {
    const Json &widths = rules["min_width"], &heights = rules["min_height"];
    for (const auto& [device, name] :
         {std::pair(Device::Desktop, "desktop"), {Device::Tablet, "tablet"}, {Device::Phone, "phone"}}) {
        Vector2& least = least_[static_cast<size_t>(device)];
        // The device's own number comes first, then one number for all devices, then what was
        // there before.
        least = {widths[name].Float(widths.Float(least.x)), heights[name].Float(heights.Float(least.y))};
    }
}

Area Screen::SafeArea() const {
    const Edges& unsafe = facts_.unsafe;
    return {{unsafe.left, unsafe.bottom}, Size() - Vector2(unsafe.right, unsafe.top)};
}

Device Screen::GetDevice() const {
    if (!facts_.isTouched) return Device::Desktop;
    // With an unknown density a touched screen counts as a phone.
    const bool isLarge = facts_.dotsPerInch > 0 && glm::length(Size()) / facts_.dotsPerInch >= largestPhone;
    return isLarge ? Device::Tablet : Device::Phone;
}

float Screen::Scale() const {
    // At 1280 by 720 on a desktop, with the default least sizes and nothing covered, 1280 / 1120
    // is about 1.14 and 720 / 720 is 1, so the scale is 1.
    const Vector2 fits = Vector2(SafeArea().Size().x, Size().y) / least_[static_cast<size_t>(GetDevice())];
    return std::max(std::min(fits.x, fits.y), 0.01f); // a window can be folded to nothing
}

}
