/*  The player's screen, as the device tells it; all of it may change in any frame. Pixels count from the lower left
    corner.

    From its size follows how large the interface is drawn: its canvas is at least so many units high, and wide within
    its safe area, and a unit is as many pixels as that leaves.  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/interface/Place.h"
#include "engine/values/Maths.h"

#include <array>

namespace engine {

class Json;

enum class Device : uint8_t { Desktop, Tablet, Phone };

struct ScreenFacts {
    int width = 1280, height = 720;
    float dotsPerInch = 0; /* 0: unknown */
    bool isTouched = false;
    Edges unsafe{}; /* pixels at the edges that the device itself covers */
    bool operator==(const ScreenFacts&) const = default;
};

class Screen : public EnginePart<Screen> {
public:
    /*  "canvas" in the tokens of the interface: "min_width" and "min_height", each in units, or {device: units}.  */
    void ReadRules(const Json& rules);
    void Set(const ScreenFacts& facts) { facts_ = facts; }

    const ScreenFacts& Facts() const { return facts_; }
    Vector2 Size() const { return {facts_.width, facts_.height}; }
    Area SafeArea() const;
    Device GetDevice() const;

    /*  Pixels for a unit of the interface.  */
    float Scale() const;
    Vector2 CanvasSize() const { return Size() / Scale(); }

private:
    ScreenFacts facts_;
    std::array<Vector2, 3> least_{{{1120, 720}, {1120, 720}, {1120, 640}}}; /* by device */
};

}
