/*  The monotone cubic spline of bodies and animations: it is flat at turning points and never overshoots, so a foot
    on the floor stays there. Several values run along one axis (a time, a height, an angle).

        const SmoothCurve hips = SmoothCurve::Read(file["hips"], length);     // with a period the keys repeat
        float values[7];
        hips.At(0.2f, values);  */
#pragma once

#include <span>
#include <vector>

namespace engine {

class Json;

class SmoothCurve {
public:
    SmoothCurve() = default;
    /*  The same value everywhere.  */
    explicit SmoothCurve(float value);
    /*  Takes rows of a position and its values, one after another, by ascending positions. Throws JsonError.  */
    SmoothCurve(std::span<const float> rows, int valuesPerRow, float period = 0);
    /*  A list of rows such as [[0, 1.5], [1, 2]]; a row that ends early goes on with zeros.  */
    static SmoothCurve Read(const Json& rows, float period = 0);

    std::span<const float> Positions() const { return positions_; }
    void At(float position, float* values) const;
    float At(float position) const; /* the first value */
    /*  The least and greatest first value of all keys, and the same curve with them moved.  */
    float Least() const;
    float Most() const;
    SmoothCurve Moved(float by) const;

private:
    /*  The stretch in which a position lies, and how far along it that is, from 0 to 1.  */
    const float* Find(float position, float& share) const;
    size_t Stretch() const { return size_t(width_) * 4; }

    int width_ = 0;
    float period_ = 0;
    std::vector<float> positions_;
    std::vector<float> stretches_; /* from each key to the next: all values' constants, slopes, squares, cubes */
};

}
