/*  A bit mask of layers, such as those that a camera draws or a ray hits. In files it is a list of layer names.  */
#pragma once

#include "engine/objects/Layers.h"
#include "engine/records/Convert.h"

namespace engine {

struct LayerMask {
    uint32_t bits = ~0u;

    bool Has(int layer) const { return layer >= 0 && layer < 32 && bits >> layer & 1; }
    bool operator==(const LayerMask&) const = default;
};

template <> struct Converter<LayerMask> {
    static void Read(const Json& from, LayerMask& into, Reading&);
    static Json Write(const LayerMask& value, Writing&);
};

}
