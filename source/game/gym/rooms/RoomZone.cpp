/*
 * Describes a zone to the record system and answers geometric questions about it: a random point,
 * a random heading, and whether a point lies inside. The calculations are flat, on x and z in the
 * room's space, and the zone type decides how size is read.
 */
#include "game/gym/rooms/RoomZone.h"

#include "engine/records/RecordType.h"
#include "engine/values/Random.h"

namespace Quillfen::Liftora {

void RoomZone::Describe(RecordType& record) {
    record.Field("name", &RoomZone::name);
    record.Field("type", &RoomZone::type);
    record.Field("position", &RoomZone::position);
    record.Field("height", &RoomZone::height);
    record.Field("heading", &RoomZone::heading);
    record.Field("headingRandomizationAngle", &RoomZone::headingRandomizationAngle);
    record.Field("size", &RoomZone::size);
}

Vector3 RoomZone::GenerateRandomPointInsideZone() const {
    Random& random = Random::Shared();
    // A zone of type Point matches neither condition below and gives its own position. For a
    // rectangle the shares are shifted to run around the middle: size {4, 2} with shares 0.75 and
    // 0.5 moves the point by {1, 0}.
    Vector2 point = position;
    if (type == ZoneType::Circle) point += random.InDisc() * size.x;
    if (type == ZoneType::Rect) point += size * Vector2{random.Share() - 0.5f, random.Share() - 0.5f};
    return {point.x, height, point.y};
}

bool RoomZone::Holds(const Vector3& point) const {
    // The second component of the flat vector is the z of the world vector; height plays no part.
    // The borders belong to the zone, and a rectangle reaches half its size to each side.
    const Vector2 way = Vector2(point.x, point.z) - position;
    if (type == ZoneType::Circle) return glm::length(way) <= size.x;
    return type == ZoneType::Rect && std::abs(way.x) <= size.x / 2 && std::abs(way.y) <= size.y / 2;
}

float RoomZone::GenerateRandomHeading() const {
    if (headingRandomizationAngle <= 0) return heading;
    // The angle is the whole spread, half to each side: heading 90 with an angle of 40 and a share
    // of 0.25 gives 90 - 10 = 80. fmod keeps the sign, so a result below zero stays negative.
    return std::fmod(heading + headingRandomizationAngle * (Random::Shared().Share() - 0.5f), 360.0f);
}

}
