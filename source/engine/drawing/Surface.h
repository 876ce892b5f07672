/*  The surface of one simple shape: places with their normals, and triangles that are wound to agree with them.
    Round shapes stand along y; every shape is centred on its own origin.

        SurfaceBuilder builder(SurfaceDetail::Usual);
        const Surface& cushion = builder.Build(Json::Parse(R"({"box": [0.4, 0.1, 0.4], "round": 0.04})"));

    The coarse build is for cameras far away: fewer sides, and no rounded edges that nobody could see. The smooth one is
    for small things, which are looked at from near.  */
#pragma once

#include "engine/values/Maths.h"

#include <cstdint>
#include <span>
#include <vector>

namespace engine {

class Json;

struct Surface {
    std::vector<Vector3> places;
    std::vector<Vector3> normals;
    std::vector<uint16_t> triangles;

    void Clear();
    int Add(const Vector3& place, const Vector3& normal);
    /*  Adds a triangle, or nothing if that has no area.  */
    void Triangle(int a, int b, int c);
    void Quad(int a, int b, int c, int d);
};

enum class SurfaceDetail { Coarse, Usual, Smooth };

class SurfaceBuilder {
public:
    explicit SurfaceBuilder(SurfaceDetail detail)
        : coarse_(detail == SurfaceDetail::Coarse)
        , smooth_(detail == SurfaceDetail::Smooth) {}

    /*  The shape that a recipe's entry describes; valid until the next one is built. Throws JsonError.  */
    const Surface& Build(const Json& shape);

    /*  A tube of even thickness along points. A closed one ends where it began.  */
    const Surface& Pipe(std::span<const Vector3> points, float radius, float bend, int sides = 0, bool closed = false);

private:
    /*  One ring of a turned profile. The two numbers of the normal point outwards and up.  */
    struct Ring {
        float radius, y;
        Vector2 normal;
        bool gap = false; /* nothing joins it to the ring below */
    };

    void Sheet(const Vector2& size, float cell);
    void Box(const Vector3& size, float round, const Vector2& top);
    void Tube(float low, float high, float height, float round, int sides);
    void Capsule(float radius, float whole, int sides);
    void Ball(const Vector3& radii, int sides);
    void Hoop(float radius, float thick, float arc, int sides);
    void Lathe(const Json& profile, int sides);
    void Plate(const Json& outline, float thick, float round, float bend);
    void Turned(std::span<const Ring> rings, int sides);

    /*  How many sides something round gets for this detail: as many as a recipe asks for, or what the radius needs.  */
    int SidesOf(float radius, int asked = 0) const;
    /*  What has few sides is meant to have corners.  */
    int Smoothed(int sides) const;
    /*  The points with their corners rounded.  */
    std::vector<Vector3> Bent(std::span<const Vector3> points, float radius, bool closed) const;

    bool coarse_, smooth_;
    Surface surface_;
};

}
