/*  Vertices and triangles as the graphics device takes them: plain data, built on any thread without a device.

    Things (Mesh) name the colours of their vertices by number, so that one mesh serves pieces of every paint, and
    belong to parts that may move or be hidden. People (SkinnedMesh) carry their colours and bend at joints.

    A mesh is finished when it is drawn first: change it and the picture does not see it; make a new one instead.  */
#pragma once

#include "engine/values/Maths.h"

#include <array>
#include <cstdint>
#include <vector>

namespace engine {

/*  A unit vector in 32 bits.  */
uint32_t PackNormal(const Vector3& normal);
/*  A number in 16 bits, precise to a two-thousandth of its size.  */
uint16_t PackHalf(float value);

/*  The number by which the picture knows a mesh again. A copy is another mesh.  */
class MeshNumber {
public:
    MeshNumber()
        : value_(Next()) {}
    MeshNumber(const MeshNumber&)
        : value_(Next()) {}
    MeshNumber& operator=(const MeshNumber&) {
        value_ = Next();
        return *this;
    }
    operator uint32_t() const { return value_; }

private:
    static uint32_t Next();
    uint32_t value_;
};

struct Vertex {
    Vector3 place;
    uint32_t normal; /* PackNormal */
    uint8_t color;   /* place in the colours of the mesh or of the item that shows it */
    uint8_t part;    /* 0 for what never moves, else the number of a part */
    uint16_t shade;  /* PackHalf: factor of the colour */
};
static_assert(sizeof(Vertex) == 20);

struct Mesh {
    std::vector<Vertex> vertices;
    std::vector<uint16_t> triangles; /* three vertices each, wound to agree with the normals */
    Box bounds;                      /* at rest */
    MeshNumber number;
};

struct SkinnedVertex {
    Vector3 place;                 /* from the place that its joint has at rest */
    uint32_t normal;               /* PackNormal */
    std::array<uint16_t, 3> color; /* PackHalf: linear red, green, blue; may exceed 1 */
    uint8_t joint;
    uint8_t weight; /* 0: turns like the joint's carrier, 255: like the joint */
};
static_assert(sizeof(SkinnedVertex) == 24);

/*  One person: head, torso and legs together, since every mesh costs a call of the graphics device.  */
struct SkinnedMesh {
    std::vector<SkinnedVertex> vertices;
    std::vector<uint16_t> triangles;
    Box bounds; /* at rest, in the person's space */
    MeshNumber number;
};

/*  Where a joint is now, in the person's space. A vertex stands at place +
    mix(carrier, own, weight) * vertex.place.  */
struct JointPose {
    Vector3 place{0};
    float unused = 0;
    Turn carrier = noTurn; /* the turn of the joint that carries this one; the same as own for the first joint */
    Turn own = noTurn;
};
static_assert(sizeof(JointPose) == 48);

}
