/*
 * Carries points between the world and a picture. The conjugate of the turn brings them into the
 * camera's space, where z is depth, and HalfSize tells how many metres half the picture spans at
 * that depth. FromScreen reverses ToScreen for points in front of the camera, given the same
 * picture size, and RayThrough builds on it. The matrices are left-handed, with clip depth from -1
 * to 1.
 */
#include "engine/drawing/View.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/gtc/quaternion.hpp>

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
/*  How many metres lie between the middle and the upper right corner of the picture, at a distance.  */
Vector2 HalfSize(const View& view, float distance, int width, int height) {
    // Without perspective the distance plays no part: a height of 10 in a picture of 1600 by 800
    // gives {10, 5}.
    const float up = view.height > 0 ? view.height / 2 : std::tan(view.fieldOfView * degree / 2) * distance;
    return {up * static_cast<float>(width) / static_cast<float>(std::max(height, 1)), up};
}
Vector2 FromMiddle(const Vector2& pixel, int width, int height) {
    return pixel / Vector2(std::max(width, 1), std::max(height, 1)) * 2.0f - 1.0f;
}
}

View View::Towards(const Vector3& at, float yaw, float pitch, float distance, float fieldOfView) {
    View view;
    view.turn = TurnOf({pitch, yaw, 0});
    view.place = at - view.turn * Vector3(0, 0, distance);
    view.fieldOfView = fieldOfView;
    // Both planes follow the distance: 33 gives 3.3 and 192, while 2 gives 0.3 and 68.
    view.nearest = std::max(0.3f, distance * 0.1f);
    view.farthest = distance * 4 + 60;
    view.focus = distance;
    return view;
}

Matrix View::ToCamera() const {
    Matrix matrix = glm::mat4_cast(glm::conjugate(turn));
    // The fourth column moves the world after turning it, so the place must be turned as well.
    matrix[3] = Vector4(-(glm::conjugate(turn) * place), 1);
    return matrix;
}

Matrix View::ToPicture(float widthByHeight) const {
    if (height <= 0) {
        const float angle = std::clamp(fieldOfView, 1.0f, 179.0f) * degree;
        return glm::perspectiveLH_NO(angle, widthByHeight, nearest, farthest) * ToCamera();
    }
    const float up = height / 2, right = up * widthByHeight;
    return glm::orthoLH_NO(-right, right, -up, up, nearest, farthest) * ToCamera();
}

Vector3 View::ToScreen(const Vector3& point, int width, int height) const {
    const Vector3 seen = glm::conjugate(turn) * (point - place);
    /*  Behind the camera the picture goes on mirrored; the depth tells.  */
    const float distance = std::abs(seen.z) < 1e-6f ? 1e-6f : seen.z;
    const Vector2 share = Vector2(seen) / HalfSize(*this, distance, width, height) * 0.5f + 0.5f;
    return {share * Vector2(width, height), seen.z};
}

Vector3 View::FromScreen(const Vector3& pixel, int width, int height) const {
    const Vector2 aside = FromMiddle(pixel, width, height) * HalfSize(*this, pixel.z, width, height);
    return place + turn * Vector3(aside, pixel.z);
}

Ray View::RayThrough(const Vector2& pixel, int width, int height) const {
    // Two depths under one pixel give the direction; without perspective they differ only along
    // the view, so all rays are parallel.
    const Vector3 near = FromScreen({pixel, nearest}, width, height),
                  far = FromScreen({pixel, nearest + 1}, width, height);
    return {near, glm::normalize(far - near)};
}

}
