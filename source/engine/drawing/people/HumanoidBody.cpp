/*
 * Turns measures from a file into tubes of skin, and tells where a point on or above that skin
 * lies, which way it faces and which joint moves it. HumanoidBody reads shapes, rings and postures
 * once; TubeOf then joins a shape with the rings of one look. A caller asks the tube for a bearing
 * by angle and passes it to PointAt with a height along the tube. Tubes only refer to the body's
 * data, so they must not outlive it.
 */
#include "engine/drawing/people/HumanoidBody.h"

#include "engine/records/Enumeration.h"
#include "engine/values/Format.h"

#include <algorithm>

namespace engine {

namespace {
constexpr std::array<std::string_view, 3> partNames{"head", "torso", "legs"};

TubeShape ReadTube(const Json& file) {
    TubeShape shape;
    shape.part = size_t(std::find(partNames.begin(), partNames.end(), file["part"].Text()) - partNames.begin());
    if (shape.part == partNames.size()) throw JsonError("\"part\" must be head, torso or legs");
    for (const Json& name : file["joints"].Elements()) {
        const std::optional<Joint> joint = FindJoint(name.Text());
        if (!joint) throw JsonError(Format("there is no joint \"{0}\"", name.Text()));
        shape.joints.push_back(*joint);
    }
    if (shape.joints.empty()) throw JsonError("\"joints\" are missing");
    const Json& at = file["at"];
    shape.at = {at[0].Float(), at[1].Float(), at[2].Float()};
    shape.direction = file["dir"].Float(1);
    shape.sides = static_cast<int>(file["sides"].Whole(8));
    shape.spin = file["spin"].Float();
    shape.square = file["square"].Float(2);
    if (file.Has("hang")) shape.hang = file["hang"].Float();
    shape.skin = {file["skin"][0].Float(), file["skin"][1].Float()};
    if (file.Has("shade")) shape.shade = SmoothCurve::Read(file["shade"], 360);
    shape.pair = file["pair"].Flag();
    shape.rigid = file["rigid"].Flag();
    return shape;
}

Posture AddTurns(const Json& first, const Json& second) {
    Posture posture;
    for (size_t i = 0; i < jointCount; ++i) {
        Vector3 angles(0);
        for (const Json* turns : {&first, &second}) {
            const Json& own = (*turns)[NameOf(Joint(i))];
            angles += Vector3(own[0].Float(), own[1].Float(), own[2].Float());
        }
        if (angles == Vector3(0)) continue;
        const Turn turn = TurnOf(angles);
        // Negating y and z mirrors the turn to the other side. It is written first, so that where
        // LeftOf gives the joint itself, the plain turn below replaces it.
        posture.turns[size_t(LeftOf(Joint(i)))] = Turn(turn.w, turn.x, -turn.y, -turn.z);
        posture.turns[i] = turn;
    }
    return posture;
}
}

// The power 2 / square keeps |x|^square + |y|^square at 1: at square 4 and 45 degrees both are
// 0.707^0.5 = 0.841, and 0.841^4 is 0.5. Angle 0 gives (0, 1), 90 degrees (1, 0).
Vector2 RoundedSquare(float angle, float square) {
    const auto rounded = [&](float share) { return std::copysign(std::pow(std::abs(share), 2 / square), share); };
    return {rounded(std::sin(angle * degree)), rounded(std::cos(angle * degree))};
}

BodyTube::BodyTube(const TubeShape& shape, const RingStack& rings, const Skeleton& skeleton, float side, bool loose)
    : shape_(shape)
    , rings_(rings)
    , skeleton_(skeleton)
    , heights_(rings.Positions())
    , side_(side)
    , loose_(loose && shape.hang) {}

BodyTube::Ring BodyTube::RingAt(float height) const {
    // Below the hang height loose cloth keeps the measures found there, while its middle still
    // follows the height: with hang at 0.9, height 0.5 has the size of 0.9.
    const RingStack::Ring ring = rings_.At(loose_ ? std::max(height, *shape_.hang) : height);
    const Vector3 at = shape_.at + Vector3(ring.outward, shape_.direction * height, ring.forward);
    // On the left the half width becomes negative, which mirrors the outline; code that needs it
    // as a length must take its absolute value.
    return {{side_ * ring.size.x, ring.size.y}, {side_ * at.x, at.y, at.z}};
}

Vector3 BodyTube::Out(const Ring& ring, const Vector2& outline) const {
    return ring.middle + Vector3(ring.size.x * outline.x, 0, ring.size.y * outline.y);
}

float BodyTube::RadiusAt(float height) const {
    const Vector2 size = RingAt(height).size;
    return (std::abs(size.x) + size.y) / 2;
}

BodyTube::Bearing BodyTube::BearingOf(float angle) const {
    const float square = shape_.square;
    // The second exponent makes facing |here|^(square - 1), the slope of the outline's equation:
    // at square 4 and 45 degrees 0.841^3 = 0.595. Square must be above 1.
    return {RoundedSquare(angle, square), RoundedSquare(angle, square / (square - 1)),
            shape_.shade ? shape_.shade->At(angle) : 1};
}

/*  On the skin |x / half width|^square + |z / half depth|^square is 1; the normal is where that grows.  */
Vector3 BodyTube::NormalAt(float height, const Bearing& bearing) const {
    // Where the tube closes, the divisions by its size below would blow up, so the normal points
    // straight out of the nearer end.
    if (IsClosed(height)) return {0, height > (Low() + High()) / 2 ? shape_.direction : -shape_.direction, 0};
    const Ring ring = RingAt(height);
    const Ring below = RingAt(std::max(Low(), height - 0.004f)), above = RingAt(std::min(High(), height + 0.004f));
    const Vector2 facing = bearing.facing / ring.size;
    // Half of this is the relative widening between the two rings. If a straight round tube of
    // radius 0.1 grows from 0.099 to 0.101 over 0.008 upwards, growth is 0.04, leaning 0.02 and
    // the normal at angle 0, before scaling, (0, -2.5, 10): it tilts down.
    const Vector2 growth = (above.size * above.size - below.size * below.size) / (ring.size * ring.size);
    const Vector3 shift = above.middle - below.middle;
    const float leaning = glm::dot(bearing.here * bearing.facing, growth) / 2 + glm::dot(facing, {shift.x, shift.z});
    return glm::normalize(Vector3(facing.x, -leaning / shift.y, facing.y));
}

SkinPoint BodyTube::PointAt(float height, const Bearing& bearing, float distance) const {
    SkinPoint point{Out(RingAt(height), bearing.here)};
    if (distance != 0) point.place += NormalAt(height, bearing) * distance;
    point.shade = bearing.shade;
    Bind(point, height);
    return point;
}

/*  The last joint of the chain that the height has reached counts.  */
void BodyTube::Bind(SkinPoint& point, float height) const {
    const auto onSide = [&](Joint joint) { return side_ < 0 ? LeftOf(joint) : joint; };
    point.joint = onSide(shape_.joints[0]);
    if (shape_.rigid) return;
    for (size_t i = 0; i < shape_.joints.size(); ++i) {
        const Skeleton::Part& joint = skeleton_[shape_.joints[i]];
        const float soft = joint.softBefore + joint.softAfter;
        if (i == 0 && soft == 0) continue;
        // Heights count from the tube's start in its own direction: if a downward tube starts at
        // 1.0 and the joint rests at 0.5 with 0.04 soft before it, the bend begins at 0.46.
        const float from = (joint.rest.y - shape_.at.y) * shape_.direction - joint.softBefore;
        const float share = (height - from) / soft;
        if (share <= 0 && i > 0) continue;
        const float held = std::clamp(share, 0.0f, 1.0f);
        point.joint = onSide(shape_.joints[i]);
        // The curve is flat at both ends, so the bend sets in and ends without a crease: a share
        // of 0.25 gives 0.156, and 0.5 stays 0.5.
        point.weight = held * held * (3 - 2 * held);
    }
}

HumanoidBody::HumanoidBody(const Json& file, const Skeleton& skeleton)
    : skeleton_(skeleton) {
    for (size_t kind = 0; kind < tubeCount; ++kind) shapes_[kind] = ReadTube(file["tubes"][tubeNames[kind]]);
    for (size_t type = 0; type < rings_[0].size(); ++type) {
        const std::string_view bodyType = NameOf(HumanoidLook::BodyType(type));
        for (size_t gender = 0; gender < rings_.size(); ++gender) {
            const std::string_view name = NameOf(HumanoidLook::Gender(gender));
            for (size_t kind = 0; kind < tubeCount; ++kind) {
                const bool head = kind == size_t(TubeKind::Head);
                // Heads are measured by gender alone, so each body type gets the same head rings.
                rings_[gender][type][kind] =
                    RingStack(head ? file["heads"][name] : file["bodies"][name][bodyType][tubeNames[kind]],
                              RingStack::By::Height);
            }
        }
        for (size_t mood = 0; mood < postures_[type].size(); ++mood)
            postures_[type][mood] =
                AddTurns(file["posture"][bodyType], file["posture"][NameOf(HumanoidLook::Mood(mood))]);
    }
}

BodyTube HumanoidBody::TubeOf(const HumanoidLook& look, TubeKind kind, float side, bool loose) const {
    const Rings& rings = rings_[size_t(look.gender)][size_t(look.bodyType)];
    return {Shape(kind), rings[size_t(kind)], skeleton_, side, loose};
}

}
