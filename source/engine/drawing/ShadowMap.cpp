/*
 * Fits a square depth texture to the part of the world in the camera's view, as seen from the sun.
 * Fit has to come first: it sets the size, the matrices and the bounds that Begin, ToLookUp and
 * Reaches then use. Its answer tells whether the matrix is still the same, and thus whether an
 * older drawing still lies in the right place.
 */
#include "engine/drawing/ShadowMap.h"

#include "engine/drawing/Daylight.h"
#include "engine/drawing/GraphicsCalls.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/gtc/quaternion.hpp>

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {

namespace {
constexpr float tallest = 5;             /* metres up to which things are seen in their shadow */
constexpr float towardsSun = 60;         /* metres in which things throw a shadow into the picture */
constexpr float pixelsInSoftEdge = 3.4f; /* finer pixels would be blurred anyway */
}

ShadowMap::ShadowMap() {
    gl.GenTextures(1, &texture_);
    gl.BindTexture(GL_TEXTURE_2D, texture_);
    const std::pair<GLenum, GLint> settings[] = {{GL_TEXTURE_MIN_FILTER, GL_LINEAR},
                                                 {GL_TEXTURE_MAG_FILTER, GL_LINEAR},
                                                 {GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE},
                                                 {GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE},
                                                 {GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE},
                                                 {GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL}};
    for (const auto& [setting, value] : settings) gl.TexParameteri(GL_TEXTURE_2D, setting, value);
    gl.GenFramebuffers(1, &frame_);
    gl.BindFramebuffer(GL_FRAMEBUFFER, frame_);
    gl.FramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture_, 0);
    // Only depth is drawn, so the frame has no colour to write.
    const GLenum none = GL_NONE;
    gl.DrawBuffers(1, &none);
}

ShadowMap::~ShadowMap() {
    gl.DeleteFramebuffers(1, &frame_);
    gl.DeleteTextures(1, &texture_);
}

void ShadowMap::Resize(int size) {
    if (std::exchange(size_, size) == size) return;
    gl.BindTexture(GL_TEXTURE_2D, texture_);
    gl.TexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, size, size, 0, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT, nullptr);
}

bool ShadowMap::Fit(const View& view, float widthByHeight, const Daylight& light, int size, Margin margin) {
    Resize(size);
    const Matrix before = toMap_;
    const Turn toSun = glm::conjugate(LookAlong(-light.toSun));
    toSun_ = glm::mat4_cast(toSun);
    least_ = Vector3(std::numeric_limits<float>::max());
    most_ = -least_;
    // Bounds rays that miss the ground: a focus of 5 m gives 30 m, one of 20 m gives 60 m, unless
    // the view ends sooner.
    const float farthest = std::min(view.farthest, std::max(view.focus * 3, 30.0f));
    for (const Vector2 corner : {Vector2(0, 0), Vector2(1, 0), Vector2(0, 1), Vector2(1, 1)}) {
        /*  A picture of any size has the same corners.  */
        const int width = static_cast<int>(std::lround(1000 * widthByHeight));
        const Ray ray = view.RayThrough(corner * Vector2(width, 1000), width, 1000);
        for (const float height : {0.0f, tallest}) {
            // A level or rising ray never comes down to this height and takes the full distance. A
            // camera below the height gives a negative distance, which the clamp makes 0.
            const float along = ray.direction.y < -1e-4f ? (height - ray.from.y) / ray.direction.y : farthest;
            const Vector3 seen = toSun * ray.At(std::clamp(along, 0.0f, farthest));
            least_ = glm::min(least_, seen);
            most_ = glm::max(most_, seen);
        }
    }
    /*  Pixels grow in steps and lie on a grid of their own.  */
    const float side = std::max(most_.x - least_.x, most_.y - least_.y);
    const int pixelsInStep = margin == Margin::None ? 1 : size / 8;
    // One pixel and one step are held back, because rounding the lower edge down may shift the map
    // by almost a step.
    const float finest = std::max(side / float(size - 1 - pixelsInStep), light.softness / pixelsInSoftEdge);
    // Sizes come in eighths of an octave. A finest of 0.02 m gives 2 to the power of -45/8, about
    // 0.0203 m, so small changes of the view mostly keep the same pixel.
    pixel_ = std::exp2(std::ceil(std::log2(finest) * 8) / 8);
    const float step = pixel_ * float(pixelsInStep);
    least_.x = std::floor(least_.x / step) * step;
    least_.y = std::floor(least_.y / step) * step;
    // Whatever stands nearer to the sun, even outside the view, can throw its shadow in.
    least_.z -= towardsSun;
    most_.z += 1;
    const float whole = pixel_ * float(size);
    if (margin != Margin::None) {
        // Depth is snapped as well, or the matrix would differ with each small movement.
        least_.z = std::floor(least_.z / step) * step;
        most_ = {least_.x + whole, least_.y + whole, std::ceil(most_.z / step) * step};
    }
    toMap_ = glm::orthoLH_NO(least_.x, least_.x + whole, least_.y, least_.y + whole, least_.z, most_.z) * toSun_;
    return toMap_ == before;
}

Matrix ShadowMap::ToLookUp() const {
    const float nearer = 0.008f + pixel_ / 4;
    Matrix lookUp = toMap_;
    // Depth runs from -1 to 1, hence the 2. With pixels of 0.02 m the shift is 0.008 + 0.005 =
    // 0.013 m.
    lookUp[3].z -= 2 * nearer / (most_.z - least_.z);
    return lookUp;
}

// The ball is tested as a cube along the sun's axes, so it may pass at a corner without touching,
// but a ball that reaches in is not missed.
bool ShadowMap::Reaches(const Vector3& middle, float radius) const {
    const Vector3 seen(toSun_ * Vector4(middle, 1));
    return glm::all(glm::greaterThan(seen + radius, least_)) && glm::all(glm::lessThan(seen - radius, most_));
}

void ShadowMap::Begin() const {
    gl.BindFramebuffer(GL_FRAMEBUFFER, frame_);
    gl.Viewport(0, 0, size_, size_);
    gl.Clear(GL_DEPTH_BUFFER_BIT);
}

}
