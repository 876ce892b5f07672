/*  The naked body, from look/people/bodies.json: tubes around straight lines, with measures for each
    gender and body type. A BodyTube is one of them as one person has it, on one side; clothes ask it for
    places at a distance from the skin.  */
#pragma once

#include "engine/drawing/people/Clip.h"
#include "engine/drawing/people/Garment.h"
#include "engine/drawing/people/HumanoidLook.h"
#include "engine/drawing/people/SkinWeaver.h"

namespace engine {

struct TubeShape {
    size_t part = 0; /* 0 head, 1 torso, 2 legs: to which its bare skin belongs */
    std::vector<Joint> joints;
    Vector3 at{0};
    float direction = 1; /* 1 upwards, -1 downwards */
    int sides = 8;
    float spin = 0;
    float square = 2;
    std::optional<float> hang;
    std::array<float, 2> skin{}; /* between these heights it can be bare */
    std::optional<SmoothCurve> shade;
    bool pair = false;
    bool rigid = false;
};

/*  A rounded square of half size 1, over the angle: at 2 it is a circle.  */
Vector2 RoundedSquare(float angle, float square);

class BodyTube {
public:
    /*  A direction around a tube: the place on its outline.  */
    struct Bearing {
        Vector2 here;
        Vector2 facing; /* across the outline, if half width and half depth are 1 */
        float shade = 1;
    };

    /*  The side is 1, or -1 for the left limb. Loose cloth takes its measures from above where the tube hangs.  */
    BodyTube(const TubeShape& shape, const RingStack& rings, const Skeleton& skeleton, float side, bool loose);

    float Low() const { return heights_.front(); }
    float High() const { return heights_.back(); }
    std::span<const float> Heights() const { return heights_; }
    bool IsClosed(float height) const { return std::abs(RingAt(height).size.x) < 0.005f; }
    /*  The mean of half width and half depth.  */
    float RadiusAt(float height) const;
    Bearing BearingOf(float angle) const;
    Vector3 NormalAt(float height, const Bearing& bearing) const;
    SkinPoint PointAt(float height, const Bearing& bearing, float distance) const;

private:
    struct Ring {
        Vector2 size;
        Vector3 middle;
    };
    Ring RingAt(float height) const;
    Vector3 Out(const Ring& ring, const Vector2& outline) const;
    void Bind(SkinPoint& point, float height) const;

    const TubeShape& shape_;
    const RingStack& rings_;
    const Skeleton& skeleton_;
    std::span<const float> heights_;
    float side_;
    bool loose_;
};

class HumanoidBody {
public:
    /*  The skeleton must outlive the body. Throws JsonError.  */
    HumanoidBody(const Json& file, const Skeleton& skeleton);

    const TubeShape& Shape(TubeKind kind) const { return shapes_[size_t(kind)]; }
    BodyTube TubeOf(const HumanoidLook& look, TubeKind kind, float side = 1, bool loose = false) const;
    const Posture& PostureOf(const HumanoidLook& look) const {
        return postures_[size_t(look.bodyType)][size_t(look.mood)];
    }

private:
    using Rings = std::array<RingStack, tubeCount>;

    const Skeleton& skeleton_;
    std::array<TubeShape, tubeCount> shapes_;
    std::array<std::array<Rings, 3>, 2> rings_;      /* by gender, body type */
    std::array<std::array<Posture, 3>, 3> postures_; /* by body type, mood */
};

}
