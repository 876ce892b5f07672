/*  A thing of the world, ready to be drawn: its meshes, the parts that move, the points where people stand, and what
    it does to the floor. Built once from a recipe (see ModelLibrary) and shared by all pieces that look like it.

        std::vector<Vector4> colors = model->colors;              // only pieces with a paint of their own need a copy
        model->Paint(colors, paint, palette);
        std::vector<Matrix> parts;                                // only pieces that move
        model->Pose({.motion = "work", .phase = 0.3f, .works = true}, parts);  */
#pragma once

#include "engine/drawing/Mesh.h"

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

class Palette;

/*  Colours for slots, by name: {"wall": "brick"}.  */
using Paint = std::vector<std::pair<std::string, std::string>>;

struct ModelColor {
    std::string slot; /* the name by which a paint changes it */
    uint8_t part = 0;
};

/*  Parts are numbered from 1 on; those that carry others come first.  */
struct ModelPart {
    enum class Follows : uint8_t { Nothing, Hands, LeftHand, RightHand };
    enum class Shown : uint8_t { Always, Working, Resting };
    std::string name;
    uint8_t carrier = 0;
    Vector3 at{0}; /* it turns about this point */
    Follows follows = Follows::Nothing;
    Shown shown = Shown::Always;
    bool stays = false; /* its carrier hides it but does not move it */
};

struct ModelMotion {
    enum class Curve : uint8_t { Sway, Run, Ease };
    std::string name;
    uint8_t part = 0;
    Vector3 move{0}, turn{0};
    Curve curve = Curve::Sway;
    float lag = 0, beats = 1, time = 1;
};

struct ModelPoint {
    std::string name;
    Vector3 at{0};
    float yaw = 0;
};

/*  A lamp's light on the floor.  */
struct ModelLight {
    Vector2 at{0};
    float radius = 0, height = 0;
};

/*  Where the thing touches the floor, which is darker around it.  */
struct ModelFoot {
    Vector2 least{0}, most{0};
    float strength = 0;
    bool round = false;
    float reach = 1; /* factor of the light's spread: a wall keeps the sky from much more floor than a leg does */
};

/*  Where the palms of somebody are who uses the thing, in the thing's own space.  */
struct Palms {
    Vector3 left{0}, right{0};
};

/*  What a thing does at a moment.  */
struct ModelMoment {
    double seconds = 0;      /* for what always moves */
    std::string_view motion; /* none: rests */
    float phase = 0;
    bool works = false; /* somebody exercises on it */
    const Palms* palms = nullptr;
};

struct Model {
    std::string name;
    Mesh fine, coarse;
    std::vector<ModelColor> slots; /* what the colours of the vertices are called */
    std::vector<Vector4> colors;   /* the slots' colours as long as nobody paints them */
    std::vector<ModelPart> parts;
    std::vector<ModelMotion> motions;
    std::vector<ModelPoint> points;
    std::vector<ModelLight> lights;
    std::vector<ModelFoot> feet;
    int cellsX = 1, cellsZ = 1; /* footprint */
    bool onWall = false, takesFloor = true;
    bool flat = false;        /* lies on the floor and throws no shadow */
    bool tile = false;        /* a square metre of floor, all of it as flat as a picture */
    std::string clip;         /* the movement of people that fits it */
    Box bounds;               /* at rest */
    Vector2 seenFrom{33, 24}; /* yaw and pitch of the camera that takes its icon */

    /*  Its width and depth in metres.  */
    Vector2 Footprint() const { return Vector2(cellsX, cellsZ) * 0.5f; }
    uint8_t Part(std::string_view name) const; /* 0 when there is none */
    const ModelPoint* Point(std::string_view name) const;
    bool HasMotion(std::string_view name) const;

    /*  Changes the colours of the slots that a paint names; with a part, of that part alone.  */
    void Paint(std::span<Vector4> colors, const engine::Paint& paint, const Palette& palette, uint8_t part = 0) const;

    /*  A bit for a part and for all that it carries.  */
    uint32_t Hidden(uint8_t part) const;
    uint32_t Hidden(std::span<const std::string> names) const;
    /*  The parts that a working or a resting piece does not show.  */
    uint32_t HiddenWhen(bool works) const;

    /*  Where each part is, the first one at 0.  */
    void Pose(const ModelMoment& moment, std::vector<Matrix>& places) const;
};

}
