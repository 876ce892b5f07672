/*
 * Gives an object its shape for rays and volumes, and works out where a ray meets it and whether
 * another collider has entered it. Boxes, the bounds of a model among them, are tested in the
 * object's own space; balls and capsules become a line with a radius in the world. A collider is
 * on the list of Colliders from being enabled until it is disabled. Rays need a direction of
 * length 1 in the world, since the formulas for balls and capsules leave out its square.
 */
#include "engine/pointer/Collider.h"

#include "engine/drawing/Model.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/pointer/Colliders.h"

#include <algorithm>
#include <cmath>

namespace engine {

void Converter<ColliderShape>::Read(const Json& from, ColliderShape& into, Reading& reading) {
    using Kind = ColliderShape::Kind;
    into = {};
    // The bare word ends the reading here, so a shape read from it is neither a trigger nor one
    // that enters.
    if (from.Text() == "recipe") return;
    reading.Member(from, "at", into.at);
    reading.Member(from, "trigger", into.isTrigger);
    reading.Member(from, "enters", into.enters);
    if (from.Has("box")) {
        into.kind = Kind::Box;
        reading.Member(from, "box", into.size);
    } else if (from.Has("ball")) {
        into.kind = Kind::Ball;
        reading.Member(from, "ball", into.size.x);
    } else if (from.Has("capsule")) {
        Vector2 size{0};
        into.kind = Kind::Capsule;
        reading.Member(from, "capsule", size);
        into.size = {size, 0};
    } else {
        Unexpected(from, "\"box\", \"ball\", \"capsule\" or \"recipe\"");
    }
}

Json Converter<ColliderShape>::Write(const ColliderShape& value, Writing& writing) {
    if (value.kind == ColliderShape::Kind::Model) return "recipe";
    Json written = Json::Map();
    if (value.kind == ColliderShape::Kind::Box) written.Set("box", writing.Write(value.size));
    if (value.kind == ColliderShape::Kind::Ball) written.Set("ball", value.size.x);
    if (value.kind == ColliderShape::Kind::Capsule) written.Set("capsule", writing.Write(Vector2(value.size)));
    written.Set("at", writing.Write(value.at));
    if (value.isTrigger) written.Set("trigger", true);
    if (value.enters) written.Set("enters", true);
    return written;
}

void Collider::OnEnabled() { Colliders::Current().Add(*this); }
void Collider::OnDisabled() { Colliders::Current().Remove(*this); }

std::shared_ptr<const Model> Collider::GetModel() const {
    const auto thing = body().kind == ColliderShape::Kind::Model ? GetObject().Get<ModelInstance>() : nullptr;
    return thing ? thing->GetModel() : nullptr;
}

Box Collider::GetBox() const {
    if (body().kind == ColliderShape::Kind::Box)
        return {body().at - body().size * 0.5f, body().at + body().size * 0.5f};
    const auto model = GetModel();
    return model ? model->bounds : Box();
}

// The length includes the round ends: radius 0.5 and length 2 put the two points 0.5 above and
// below "at". A ball has length 0, so both points fall on its middle. Under an uneven scale the
// radius follows the largest axis.
Collider::Capsule Collider::GetCapsule() const {
    const Vector3 scale = glm::abs(GetTransform().Scale());
    const float radius = body().size.x, along = std::max(body().size.y / 2 - radius, 0.0f);
    return {GetTransform().PointToWorld(body().at - Vector3(0, along, 0)),
            GetTransform().PointToWorld(body().at + Vector3(0, along, 0)),
            radius * std::max({scale.x, scale.y, scale.z})};
}

Box Collider::Bounds() const {
    if (IsBox()) return GetBox().Moved(GetTransform().ToWorld());
    const auto [from, to, radius] = GetCapsule();
    return {glm::min(from, to) - radius, glm::max(from, to) + radius};
}

// ------------------------------------------------------------------------------------------------------------- meeting

namespace {
std::optional<float> MeetBall(const Ray& ray, const Vector3& middle, float radius) {
    const Vector3 way = ray.from - middle;
    const float along = glm::dot(way, ray.direction);
    // The part under the root; below zero the ray's line misses. From 5 away, straight at a ball
    // of radius 1, it is 25 - 25 + 1 = 1, and the distance is 5 - 1 = 4.
    const float inside = along * along - glm::dot(way, way) + radius * radius;
    const float distance = inside >= 0 ? -along - std::sqrt(inside) : -1;
    return distance > 0 ? std::optional(distance) : std::nullopt;
}

/*  The ray meets triangles from either side.  */
std::optional<float> MeetMesh(const Ray& ray, const Mesh& mesh) {
    std::optional<float> nearest;
    for (size_t at = 0; at < mesh.triangles.size(); at += 3) {
        const auto corner = [&](size_t number) { return mesh.vertices[mesh.triangles[at + number]].place; };
        const Vector3 from = corner(0), right = corner(1) - from, up = corner(2) - from, way = ray.from - from;
        const Vector3 across = glm::cross(ray.direction, up), along = glm::cross(way, right);
        const float size = glm::dot(right, across);
        // The ray runs parallel to the triangle, or the triangle has no area; the divisions below
        // need another size than zero.
        if (size == 0) continue;
        const float x = glm::dot(way, across) / size, y = glm::dot(ray.direction, along) / size;
        const float distance = glm::dot(up, along) / size;
        // x and y are the shares of the two edges that lead from the first corner to the point, so
        // their sum is above 1 beyond the third edge.
        if (x >= 0 && y >= 0 && x + y <= 1 && distance > 0) nearest = std::min(distance, nearest.value_or(distance));
    }
    return nearest;
}

std::optional<float> MeetCapsule(const Ray& ray, const Vector3& from, const Vector3& to, float radius) {
    const Vector3 axis = to - from, way = ray.from - from;
    const float length = glm::dot(axis, axis), slant = glm::dot(axis, ray.direction), start = glm::dot(axis, way);
    const float a = length - slant * slant;
    // Near zero the ray runs along the axis, or the axis has no length, as with a ball; then only
    // the round ends can be met.
    if (a > 1e-6f) {
        const float b = length * glm::dot(way, ray.direction) - start * slant;
        const float c = length * glm::dot(way, way) - start * start - radius * radius * length;
        const float inside = b * b - a * c;
        if (inside < 0) return std::nullopt;
        const float distance = (-b - std::sqrt(inside)) / a, place = start + distance * slant;
        // Both `place` and `length` are scaled by the axis length, so this asks whether the side
        // is met between the two ends. Beyond them the balls decide.
        if (place > 0 && place < length) return distance > 0 ? std::optional(distance) : std::nullopt;
    }
    const auto first = MeetBall(ray, from, radius), last = MeetBall(ray, to, radius);
    return first && last ? std::min(*first, *last) : first ? first : last;
}
}

/*  A distance along the one is the same along the other.  */
Ray Collider::ToLocal(const Ray& ray) const {
    const Matrix toLocal = GetTransform().ToLocal();
    // The direction is not brought back to length 1: at scale 2 it becomes 0.5 long, and 10 steps
    // of it still reach the point 10 away in the world.
    return {Vector3(toLocal * Vector4(ray.from, 1)), Vector3(toLocal * Vector4(ray.direction, 0))};
}

std::optional<float> Collider::Meet(const Ray& ray, float radius) const {
    if (!IsBox()) {
        const Capsule capsule = GetCapsule();
        return MeetCapsule(ray, capsule.from, capsule.to, capsule.radius + radius);
    }
    const Vector3 scale = glm::abs(GetTransform().Scale());
    if (scale.x * scale.y * scale.z == 0) return std::nullopt;
    const Box box = GetBox();
    float distance = 0;
    // The box grows in its own space, so the radius is divided by the scale: 0.1 at scale 2 adds
    // 0.05 to each side.
    const bool isHit = Box{box.least - radius / scale, box.most + radius / scale}.Hit(ToLocal(ray), distance);
    return isHit ? std::optional(distance) : std::nullopt;
}

std::optional<float> Collider::MeetWhatIsSeen(const Ray& ray) const {
    const std::optional<float> distance = Meet(ray);
    const auto model = GetModel();
    const bool isDrawn = model && GetObject().Get<ModelInstance>()->Acts();
    // The box is tried first, so triangles are only searched when it is hit. A ray through a gap
    // then gets none, unless the collider is solid.
    return distance && isDrawn && !isSolid ? MeetMesh(ToLocal(ray), model->fine) : distance;
}

bool Collider::IsBackground() const {
    const auto model = GetModel();
    return model ? model->flat || model->onWall : IsBox();
}

/*  The other counts as a ball about its middle.  */
bool Collider::IsEnteredBy(const Collider& other) const {
    const Box around = other.Bounds();
    const Vector3 middle = around.Middle(), size = around.Size();
    // Half the shortest side, so a long thing counts as a small ball: bounds of 2 by 1 by 4 give
    // 0.5.
    const float radius = std::min({size.x, size.y, size.z}) / 2;
    if (!IsBox()) {
        const Capsule capsule = GetCapsule();
        return glm::distance(NearestOnSegment(middle, capsule.from, capsule.to), middle) < capsule.radius + radius;
    }
    const Box box = GetBox();
    // The nearest point is found in the box's space but measured in the world, where the radius
    // applies.
    const Vector3 nearest = glm::clamp(GetTransform().PointToLocal(middle), box.least, box.most);
    return glm::distance(GetTransform().PointToWorld(nearest), middle) < radius;
}

}
