/*
 * Turns keys into cubic pieces once, so that reading a value costs a search and a short
 * polynomial. The constructor stores four coefficients per value for each key; Find picks the
 * piece and the share along it, and both At methods evaluate it. Without a period the curve holds
 * its end values outside the keys; with one it repeats.
 */
#include "engine/drawing/people/SmoothCurve.h"

#include "engine/records/Json.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
/*  How steep the curve passes a key between two straight lines of these slopes and lengths.  */
float SlopeBetween(float before, float after, float lengthBefore, float lengthAfter) {
    // Slopes of opposite sign, or a flat one, mark a turning point. Otherwise the shorter line
    // counts more: slopes 1 and 3 over lengths 1 and 3 give 1.5.
    if (before * after <= 0) return 0;
    return (before * lengthAfter + after * lengthBefore) / (lengthBefore + lengthAfter);
}
}

SmoothCurve::SmoothCurve(float value)
    : SmoothCurve(std::array<float, 2>{0, value}, 1) {}

SmoothCurve::SmoothCurve(std::span<const float> rows, int valuesPerRow, float period)
    : width_(valuesPerRow)
    , period_(period) {
    const int columns = width_ + 1;
    const int count = static_cast<int>(rows.size()) / columns;
    // Reads keys beyond both ends. Without a period the end key is repeated, which makes its
    // distance 0; with one the keys wrap and their positions move by whole periods. Of 4 keys, key
    // 5 is key 1, one period later.
    const auto at = [&](int key, int column) {
        if (period_ == 0) return rows[size_t(std::clamp(key, 0, count - 1) * columns + column)];
        const int lap = key < 0 ? -1 : key / count;
        return rows[size_t((key - lap * count) * columns + column)] + (column == 0 ? float(lap) * period_ : 0);
    };
    if (count == 0) throw JsonError("there are no keys");
    for (int key = 0; key < count; ++key) positions_.push_back(at(key, 0));
    if (!std::is_sorted(positions_.begin(), positions_.end())) throw JsonError("keys must be in ascending order");
    stretches_.resize(size_t(count) * Stretch());
    for (int key = 0; key < count; ++key) {
        // Lengths of the stretch before this one, of this one and of the one after it.
        const float before = at(key, 0) - at(key - 1, 0);
        const float length = at(key + 1, 0) - at(key, 0);
        const float after = at(key + 2, 0) - at(key + 1, 0);
        float* part = stretches_.data() + size_t(key) * Stretch();
        for (int value = 0; value < width_; ++value) {
            const float from = at(key, value + 1);
            part[value] = from;
            // The other coefficients stay zero, so the value is constant here. Two keys at one
            // position thus make a jump.
            if (count == 1 || length <= 0) continue;
            const float rise = at(key + 1, value + 1) - from;
            const float slope = rise / length;
            // A cubic whose end slopes are at most three times the straight line's cannot leave
            // the range between its two keys.
            const float steepest = 3 * std::abs(slope);
            const auto passing = [&](float neighbour, float itsRise) {
                // At an open end there is no neighbour, and the stretch's own slope serves.
                const float free = neighbour > 0 ? SlopeBetween(itsRise / neighbour, slope, neighbour, length) : slope;
                // Multiplied by the length because the polynomial runs over a share from 0 to 1.
                return std::clamp(free, -steepest, steepest) * length;
            };
            const float start = passing(before, from - at(key - 1, value + 1));
            const float end = passing(after, at(key + 2, value + 1) - at(key + 1, value + 1));
            part[width_ + value] = start;
            // With these the piece ends exactly at the next key. For keys [0, 0], [1, 1], [2, 0]
            // the first piece has start 1 and end 0, hence coefficients 0, 1, 1, -1, and is 0.625
            // halfway.
            part[2 * width_ + value] = 3 * rise - 2 * start - end;
            part[3 * width_ + value] = start + end - 2 * rise;
        }
    }
}

SmoothCurve SmoothCurve::Read(const Json& rows, float period) {
    size_t columns = 0;
    // The longest row sets the width for all of them.
    for (const Json& row : rows.Elements()) columns = std::max(columns, row.Size());
    if (columns < 2) throw JsonError("keys must be a list like [[0, 1.5], [1, 2]]");
    std::vector<float> numbers;
    for (const Json& row : rows.Elements())
        for (size_t column = 0; column < columns; ++column) numbers.push_back(row[column].Float());
    return SmoothCurve(numbers, static_cast<int>(columns) - 1, period);
}

// Among keys at one position the last one wins, so a jump already shows its new value there.
const float* SmoothCurve::Find(float position, float& share) const {
    share = 0;
    const size_t count = positions_.size();
    if (count < 2) return stretches_.data();
    if (period_ > 0)
        position -= std::floor((position - positions_[0]) / period_) * period_;
    else
        position = std::clamp(position, positions_[0], positions_.back());
    size_t key = 0;
    while (key + 1 < count && positions_[key + 1] <= position) ++key;
    // The last key leads to the first one a period later. Without a period this is not beyond the
    // last key, so share stays 0 and the last value holds.
    const float next = key + 1 < count ? positions_[key + 1] : positions_[0] + period_;
    if (next > positions_[key]) share = (position - positions_[key]) / (next - positions_[key]);
    return stretches_.data() + key * Stretch();
}

// Writes as many numbers as a row has values; the caller's array must have room for them.
void SmoothCurve::At(float position, float* values) const {
    float share;
    const float* part = Find(position, share);
    for (int value = 0; value < width_; ++value, ++part)
        values[value] = ((part[3 * width_] * share + part[2 * width_]) * share + part[width_]) * share + part[0];
}

// Needs a curve with at least one key, unlike a default one.
float SmoothCurve::At(float position) const {
    float share;
    const float* part = Find(position, share);
    return ((part[3 * width_] * share + part[2 * width_]) * share + part[width_]) * share + part[0];
}

// Looking at the keys is enough, because no piece leaves the range between its two keys. There
// must be at least one key.
float SmoothCurve::Least() const {
    float least = stretches_[0];
    for (size_t key = 1; key < positions_.size(); ++key) least = std::min(least, stretches_[key * Stretch()]);
    return least;
}

float SmoothCurve::Most() const {
    float most = stretches_[0];
    for (size_t key = 1; key < positions_.size(); ++key) most = std::max(most, stretches_[key * Stretch()]);
    return most;
}

SmoothCurve SmoothCurve::Moved(float by) const {
    SmoothCurve moved = *this;
    // Only the constant of the first value moves; slopes depend on differences and stay right.
    for (size_t key = 0; key < positions_.size(); ++key) moved.stretches_[key * Stretch()] += by;
    return moved;
}

}
