/*  How a surface looks, from back to front: soft shadow, lip, fill, border. The tokens of the interface name such
    styles, and files may describe one of their own. Colours are names; "C" is the colour that the widget is given.  */
#pragma once

#include "engine/records/RecordType.h"
#include "engine/values/Color.h"

#include <optional>
#include <string>

namespace engine {

/*  One colour, or two from top to bottom.  */
struct Fill {
    std::string top, low;
    bool IsEmpty() const { return top.empty(); }
    bool operator==(const Fill&) const = default;
};

/*  A radius in units, or as a part of the smaller side.  */
struct Radius {
    float value = 0;
    bool isPart = false;
    float In(float width, float height) const;
    bool operator==(const Radius&) const = default;
};

/*  A line inside the edge.  */
struct Border {
    float width = 0;
    std::string color;
    bool operator==(const Border&) const = default;
};

struct ShadowStyle {
    float down = 0, blur = 0;
    Color color;
    static void Describe(RecordType& record);
};

struct SurfaceStyle {
    Radius radius;
    Fill fill;
    Border border;
    float lip = 0; /* how far the hard edge below sticks out */
    std::string shadow;
    float tail = 0; /* of speech bubbles */
    int rays = 0;   /* in place of a shape: light from the middle, with so many rays */

    // What holds for objects that say nothing else.
    std::optional<float> height, size;
    float leastWidth = 0, pad = 0;

    bool operator==(const SurfaceStyle&) const = default;
    static void Describe(RecordType& record);
};

template <> struct Converter<Fill> {
    static void Read(const Json& from, Fill& into, Reading&);
    static Json Write(const Fill& value, Writing&);
};
template <> struct Converter<Radius> {
    static void Read(const Json& from, Radius& into, Reading&);
    static Json Write(const Radius& value, Writing&);
};
template <> struct Converter<Border> {
    static void Read(const Json& from, Border& into, Reading&);
    static Json Write(const Border& value, Writing&);
};

}
