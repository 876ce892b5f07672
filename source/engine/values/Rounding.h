/*  The four ways to a whole number. Each rule of the game names its own: a price that is short is rounded up, a heading
    is cut off, and so on. A value beyond the target type is clamped; NaN gives 0.

        const int price = RoundUp(rate * amount);  */
#pragma once

#include <cmath>
#include <concepts>
#include <limits>

namespace engine {

template <std::integral T = int> T HoldWhole(double whole) {
    using Ends = std::numeric_limits<T>;
    if (std::isnan(whole)) return 0;
    if (whole <= static_cast<double>(Ends::min())) return Ends::min();
    if (whole >= static_cast<double>(Ends::max())) return Ends::max();
    return static_cast<T>(whole);
}

/*  Rounds to the nearest; a half goes to the even neighbour: 0.5 gives 0, 1.5 gives 2.  */
template <std::integral T = int> T RoundHalfEven(double value) { return HoldWhole<T>(std::nearbyint(value)); }
/*  The next one below: -1.5 gives -2.  */
template <std::integral T = int> T RoundDown(double value) { return HoldWhole<T>(std::floor(value)); }
/*  The next one above: 1.1 gives 2.  */
template <std::integral T = int> T RoundUp(double value) { return HoldWhole<T>(std::ceil(value)); }
/*  Drops the fraction: -1.5 gives -1.  */
template <std::integral T = int> T Truncate(double value) { return HoldWhole<T>(std::trunc(value)); }

}
