/*  What there is to draw in a frame: plain rows that others gather and the painter reads. Pointers and spans stay
    with their owners and must hold until the frame is drawn. Keep the list and clear it each frame, so that its memory
    is used again.  */
#pragma once

#include "engine/drawing/Mesh.h"
#include "engine/drawing/Model.h"

#include <cstdint>
#include <span>
#include <vector>

namespace engine {

/*  How something shows apart from its shape.  */
struct DrawnLook {
    Vector4 tint{0};      /* linear colour that is laid over, and how much of it */
    Vector4 outline{0};   /* colour of a line around it, as on the screen; none when its alpha is 0 */
    float opacity = 1;    /* below 1: a ghost, through which one sees what is behind but not its own inside */
    uint8_t layer = 0;    /* views draw the layers that they name */
    bool indoors = false; /* in a room that is open to the camera: lamps light it in the evening */
    bool throwsShadow = true;
    bool darkensFloor = true; /* where it stands */
};

struct DrawnModel {
    const Model* model = nullptr;
    Matrix place{1};
    std::span<const Vector4> colors = {}; /* empty: the model's own */
    std::span<const Matrix> parts = {};   /* empty: all at rest */
    uint32_t hidden = 0;                  /* see Model::Hidden */
    bool travels = false;                 /* has come from another place since the last frame */
    DrawnLook look = {};
};

struct DrawnHumanoid {
    const SkinnedMesh* mesh = nullptr;
    Matrix place{1};
    std::span<const JointPose> joints = {};
    Vector3 soles[2] = {}; /* in the person's space; near the floor they darken it */
    DrawnLook look = {};
};

/*  A flat line on the floor, as in the grid under a piece that is being placed.  */
struct DrawnLine {
    Vector3 from{0}, to{0};
    float width = 0.02f;
    Vector4 color{1}; /* as on the screen */
    uint8_t layer = 0;
};

/*  A picture that lies in the world: the square from (-½, 0, -½) to (½, 0, ½), its upper edge towards +z. Later ones
    cover earlier ones, and all of them the floor that they lie on.  */
struct DrawnFlat {
    uint32_t texture = 0; /* OpenGL's name; colours multiplied by their alpha */
    Matrix place{1};
    Vector4 color{1};
    uint8_t layer = 0;
    bool indoors = false;
};

struct DrawList {
    std::vector<DrawnModel> things;
    std::vector<DrawnHumanoid> people;
    std::vector<DrawnLine> lines;
    std::vector<DrawnFlat> flats;

    /*  Removes all but the first so many things and people.  */
    void Clear(size_t keptThings = 0, size_t keptPeople = 0) {
        things.resize(keptThings);
        people.resize(keptPeople);
        lines.clear();
        flats.clear();
    }
};

}
