#include "engine/drawing/Mesh.h"

#include <glm/gtc/packing.hpp>

#include <atomic>

namespace engine {

uint32_t PackNormal(const Vector3& normal) { return glm::packSnorm3x10_1x2(Vector4(normal, 0)); }
Vector3 UnpackNormal(uint32_t packed) { return glm::normalize(Vector3(glm::unpackSnorm3x10_1x2(packed))); }
uint16_t PackHalf(float value) { return glm::packHalf1x16(value); }
float UnpackHalf(uint16_t packed) { return glm::unpackHalf1x16(packed); }

uint32_t MeshNumber::Next() {
    static std::atomic<uint32_t> last = 0;
    return ++last;
}

}
