/*  Vectors, rotations (Turn is a quaternion), rays, planes and bounding boxes.
    Metres; y is up; looking along +z, x points right (left-handed). Angles in degrees.
    A yaw of 90° turns +z to +x. GLM stays behind this header, so that most files compile without its matrices.  */
#pragma once

#define GLM_FORCE_LEFT_HANDED
#include <glm/ext/quaternion_common.hpp>
#include <glm/ext/quaternion_float.hpp>
#include <glm/ext/quaternion_geometric.hpp>
#include <glm/geometric.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace engine {

using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Vector4 = glm::vec4;
using Matrix = glm::mat4;
using Turn = glm::quat;

constexpr float degree = 0.017453292519943295f;
const Turn noTurn{1, 0, 0, 0};

/*  Euler angles about x, y, z, applied yaw, then pitch, then roll, about the object's own axes.  */
Turn TurnOf(const Vector3& angles);
/*  The Euler angles of a turn, each in [0, 360).  */
Vector3 AnglesOf(const Turn& turn);
/*  Looks along a direction with the world's up; no turn for a direction of zero.  */
Turn LookAlong(const Vector3& direction);
/*  Degrees between two turns.  */
float AngleBetween(const Turn& from, const Turn& to);
Turn TurnTowards(const Turn& from, const Turn& to, float mostDegrees);
Vector3 MoveTowards(const Vector3& from, const Vector3& to, float most);
float MoveTowards(float from, float to, float most);
/*  The shortest way from one angle to another, in (-180, 180].  */
float AngleDifference(float from, float to);
Vector3 NearestOnSegment(const Vector3& point, const Vector3& from, const Vector3& to);

inline float Mix(float from, float to, float share) { return from + (to - from) * share; }
inline Vector3 Mix(const Vector3& from, const Vector3& to, float share) { return from + (to - from) * share; }
/*  Spherical interpolation (slerp), the shorter way.  */
Turn Mix(const Turn& from, const Turn& to, float share);

struct Ray {
    Vector3 from{0};
    Vector3 direction{0, 0, 1};
    Vector3 At(float distance) const { return from + direction * distance; }
};

struct Plane {
    Vector3 normal{0, 1, 0};
    float distance = 0; /* normal · p + distance = 0 on the plane */
    static Plane Through(const Vector3& point, const Vector3& normal);
    float DistanceTo(const Vector3& point) const { return glm::dot(normal, point) + distance; }
    /*  Sets `at` to the distance along the ray. False when the ray is parallel or the plane lies behind its start.  */
    bool Hit(const Ray& ray, float& at) const;
};

/*  A rectangle along the axes of a plane; the lower and left edges belong to it.  */
struct Area {
    Vector2 least{0};
    Vector2 most{0};
    Vector2 Size() const { return most - least; }
    Vector2 Middle() const { return (least + most) * 0.5f; }
    bool Contains(const Vector2& point) const {
        return point.x >= least.x && point.y >= least.y && point.x < most.x && point.y < most.y;
    }
    bool Overlaps(const Area& other) const {
        return least.x < other.most.x && other.least.x < most.x && least.y < other.most.y && other.least.y < most.y;
    }
    bool operator==(const Area&) const = default;
};

struct Box {
    Vector3 least{0};
    Vector3 most{0};
    Vector3 Middle() const { return (least + most) * 0.5f; }
    Vector3 Size() const { return most - least; }
    bool Contains(const Vector3& point) const { return glm::clamp(point, least, most) == point; }
    void Add(const Vector3& point) {
        least = glm::min(least, point);
        most = glm::max(most, point);
    }
    void Add(const Box& other) {
        Add(other.least);
        Add(other.most);
    }
    /*  The box around this one after a transformation.  */
    Box Moved(const Matrix& place) const;
    /*  Sets `at` to where the ray enters it, in lengths of its direction. False when the ray misses it or starts in it.  */
    bool Hit(const Ray& ray, float& at) const;
};

}
