/*  The shapes of which faces, hair and clothes are made, as look/people/costumes.json describes them. A body is four
    kinds of tubes (trunk, head, arms, legs); clothes are wrapped around them.  */
#pragma once

#include "engine/drawing/people/RingStack.h"
#include "engine/drawing/people/Skeleton.h"

#include <optional>
#include <string>
#include <variant>
#include <vector>

namespace engine {

enum class TubeKind : uint8_t { Trunk, Head, Arm, Leg };
constexpr size_t tubeCount = 4;
constexpr std::array<std::string_view, tubeCount> tubeNames{"trunk", "head", "arm", "leg"};

/*  Another colour, which begins at this share of the shape.  */
struct ColorBand {
    float from;
    std::string color;
};

/*  Cloth, hair or a band around a tube.  */
struct ClothWrap {
    struct Sector {
        float from, to;
        std::string color;
    };

    TubeKind on = TubeKind::Trunk;
    std::string color = {};
    std::optional<SmoothCurve> from = {};  /* lower edge over the angle; without one the end of the tube */
    std::optional<SmoothCurve> to = {};    /* upper edge */
    std::optional<SmoothCurve> out = {};   /* distance from the skin on the way from edge to edge */
    std::optional<SmoothCurve> swell = {}; /* its factor over the angle, which fades towards the upper edge */
    int rows = 0;                          /* 0: those of the tube */
    std::optional<int> sides = {};
    std::optional<std::array<float, 2>> turn = {}; /* angles between which it lies; without them all round */
    std::vector<ColorBand> bands = {};
    std::vector<Sector> sectors = {};
    std::array<bool, 2> hems = {}; /* tucked under the skin at the edge */
    bool loose = false;            /* hangs down from the hips' widest place */
    bool over = false;             /* over other cloth: hides no skin */
    bool scalp = false;            /* hair: replaces the skull above its edge */
};

/*  A free shape of rings, fixed to a joint.  */
struct ClothLump {
    Joint on;
    std::string color;
    RingStack rings; /* by their number */
    int sides;
    float square;
    Vector3 at;
    Turn turn;
    bool pair;
    std::vector<ColorBand> bands;
};

/*  A flat picture on the skin or on cloth.  */
struct ClothMark {
    enum class Kind : uint8_t { Line, Outline, Oval };

    TubeKind on;
    std::string color;
    Kind kind;
    float angle, height;         /* its middle on the tube */
    std::vector<Vector3> points; /* across, up, and half a line's thickness */
    Vector2 oval;
    int sides;
    std::optional<float> dome;
    float lift;
    std::optional<Joint> joint; /* another one than the tube's */
    bool pair;
};

using Garment = std::variant<ClothWrap, ClothLump, ClothMark>;

/*  Throws JsonError.  */
Garment ReadGarment(const Json& file);

}
