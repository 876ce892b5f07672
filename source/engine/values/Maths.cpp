/*
 * Works out rotations, limited steps towards a goal, and where rays hit planes and boxes, keeping
 * no state between calls. Turns are built from angles in degrees and taken apart again; LookAlong
 * relies on TurnOf, and TurnTowards on AngleBetween and Mix. Both Hit methods give the place
 * through `at`, in lengths of the ray's direction.
 */
#include "engine/values/Maths.h"

#include <glm/gtc/quaternion.hpp>

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {

Turn TurnOf(const Vector3& angles) {
    // A quaternion holds the cosine and sine of half the angle; degree / 2 halves and converts to
    // radians at once.
    const Vector3 half = angles * (degree / 2);
    const Turn yaw(std::cos(half.y), 0, std::sin(half.y), 0);
    const Turn pitch(std::cos(half.x), std::sin(half.x), 0, 0);
    const Turn roll(std::cos(half.z), 0, 0, std::sin(half.z));
    return yaw * pitch * roll;
}

Vector3 AnglesOf(const Turn& turn) {
    const glm::mat3 axes = glm::mat3_cast(turn); // axes[column][row]
    // Rounding can carry the sine just past 1, where asin gives no number.
    const float sine = std::clamp(-axes[2][1], -1.0f, 1.0f);
    Vector3 angles(std::asin(sine), 0, 0);
    if (std::abs(sine) < 0.99999f) {
        angles.y = std::atan2(axes[2][0], axes[2][2]);
        angles.z = std::atan2(axes[0][1], axes[1][1]);
    } else {
        // Looking straight up or down, yaw and roll turn about the same line, so roll stays 0 and
        // yaw takes the whole turn.
        angles.y = std::atan2(-axes[0][2], axes[0][0]);
    }
    angles /= degree;
    for (int axis = 0; axis < 3; ++axis) {
        if (angles[axis] < 0) angles[axis] += 360;
        // A tiny negative angle such as -1e-6 rounds to exactly 360 after the addition and must
        // become 0.
        if (angles[axis] >= 360) angles[axis] -= 360;
    }
    return angles;
}

Turn LookAlong(const Vector3& direction) {
    const float length = glm::length(direction);
    if (length < 1e-6f) return noTurn;
    const Vector3 ahead = direction / length;
    const float pitch = -std::asin(std::clamp(ahead.y, -1.0f, 1.0f)) / degree;
    return TurnOf({pitch, std::atan2(ahead.x, ahead.z) / degree, 0});
}

float AngleBetween(const Turn& from, const Turn& to) {
    // A quaternion and its negative are the same turn; the absolute value picks the shorter way.
    const float cosine = std::min(std::abs(glm::dot(from, to)), 1.0f);
    return cosine > 0.999999f ? 0 : 2 * std::acos(cosine) / degree;
}

Turn TurnTowards(const Turn& from, const Turn& to, float mostDegrees) {
    const float angle = AngleBetween(from, to);
    return angle <= mostDegrees ? to : Mix(from, to, mostDegrees / angle);
}

Turn Mix(const Turn& from, const Turn& to, float share) { return glm::slerp(from, to, share); }

Vector3 MoveTowards(const Vector3& from, const Vector3& to, float most) {
    const Vector3 way = to - from;
    const float length = glm::length(way);
    return length <= most || length == 0 ? to : from + way * (most / length);
}

float MoveTowards(float from, float to, float most) {
    return std::abs(to - from) <= most ? to : from + std::copysign(most, to - from);
}

float AngleDifference(float from, float to) {
    // fmod keeps the sign: from 350 to 10 is -340, which becomes 20 below.
    const float turned = std::fmod(to - from, 360.0f);
    return turned > 180 ? turned - 360 : turned <= -180 ? turned + 360 : turned;
}

Vector3 NearestOnSegment(const Vector3& point, const Vector3& from, const Vector3& to) {
    const Vector3 way = to - from;
    const float square = glm::dot(way, way);
    return square == 0 ? from : from + way * std::clamp(glm::dot(point - from, way) / square, 0.0f, 1.0f);
}

Plane Plane::Through(const Vector3& point, const Vector3& normal) { return {normal, -glm::dot(normal, point)}; }

bool Plane::Hit(const Ray& ray, float& at) const {
    const float along = glm::dot(normal, ray.direction);
    if (std::abs(along) < std::numeric_limits<float>::epsilon()) return false;
    at = -DistanceTo(ray.from) / along;
    return at >= 0;
}

Box Box::Moved(const Matrix& place) const {
    const Vector3 middle = Vector3(place * Vector4(Middle(), 1));
    const Vector3 half = Size() * 0.5f;
    Vector3 reach(0);
    // Each half edge adds its absolute reach along the world's axes, which covers all eight
    // corners: a cube with half edges of 1, turned 45° about y, reaches 1.414 along x.
    for (int axis = 0; axis < 3; ++axis) reach += glm::abs(Vector3(place[axis])) * half[axis];
    return {middle - reach, middle + reach};
}

bool Box::Hit(const Ray& ray, float& at) const {
    // Keeps the latest entry and the earliest exit over the three pairs of sides. Starting at 0
    // rules out boxes behind the ray.
    float in = 0, out = std::numeric_limits<float>::max();
    for (int axis = 0; axis < 3; ++axis) {
        const float from = ray.from[axis], way = ray.direction[axis];
        // Almost parallel to these sides, so there is no division; the start must already lie
        // between them.
        if (std::abs(way) < 1e-9f) {
            if (from < least[axis] || from > most[axis]) return false;
            continue;
        }
        const auto [near, far] = std::minmax({(least[axis] - from) / way, (most[axis] - from) / way});
        in = std::max(in, near);
        out = std::min(out, far);
        if (in > out) return false;
    }
    at = in;
    return in > 0;
}

}
