#include "engine/drawing/Mesh.h"

#include <glm/gtc/packing.hpp>

#include <algorithm>
#include <atomic>

namespace engine {

/*  Does what glm::packSnorm3x10_1x2 does, whose rounding is three calls into a library for each vertex of the
    world.  */
uint32_t PackNormal(const Vector3& normal) {
    const auto pack = [](float part) {
        const float scaled = std::clamp(part, -1.0f, 1.0f) * 511;
        return static_cast<uint32_t>(static_cast<int>(scaled + (scaled < 0 ? -0.5f : 0.5f))) & 0x3FF;
    };
    return pack(normal.x) | pack(normal.y) << 10 | pack(normal.z) << 20;
}
uint16_t PackHalf(float value) { return glm::packHalf1x16(value); }

uint32_t MeshNumber::Next() {
    static std::atomic<uint32_t> last = 0;
    return ++last;
}

}
