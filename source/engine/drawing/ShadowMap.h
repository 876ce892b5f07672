/*  The sun's shadow map. It is fitted tightly to what the camera's frustum sees of the floor and of what stands
    there, and snapped to its texels, so shadows do not shimmer while the camera moves.

    With a margin it covers the same ground for many frames while the camera moves, and what was drawn stays right.  */
#pragma once

#include "engine/drawing/View.h"

#include <cstdint>

namespace engine {

struct Daylight;

class ShadowMap {
public:
    ShadowMap();
    ~ShadowMap();
    ShadowMap(const ShadowMap&) = delete;
    ShadowMap& operator=(const ShadowMap&) = delete;

    enum class Margin : uint8_t { None, AnEighth };
    /*  Tells whether the map covers the same as before.  */
    bool Fit(const View& view, float widthByHeight, const Daylight& light, int size, Margin margin = Margin::None);
    /*  These lead from the world into the map, as OpenGL wants it: one draws what throws shadows, the other looks up
        who lies in one. The second lies a little nearer to the sun, or things would shade themselves.  */
    const Matrix& ToMap() const { return toMap_; }
    Matrix ToLookUp() const;
    /*  Whether something within this ball may throw a shadow that the camera sees.  */
    bool Reaches(const Vector3& middle, float radius) const;
    /*  How many metres a pixel covers, and which share of the map a metre is.  */
    float Pixel() const { return pixel_; }
    float Share(float metres) const { return metres / (pixel_ * float(size_)); }

    /*  Makes the map the target of what is drawn next.  */
    void Begin() const;
    uint32_t Texture() const { return texture_; }

private:
    void Resize(int size);

    int size_ = 0;
    uint32_t texture_ = 0, frame_ = 0;
    Matrix toSun_{1}, toMap_{1};
    Vector3 least_{0}, most_{0}; /* what the map covers, as the sun sees it: right, up, away */
    float pixel_ = 0.03f;        /* metres */
};

}
