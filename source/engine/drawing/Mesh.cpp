#include "engine/drawing/Mesh.h"

#include <glm/gtc/packing.hpp>

#include <atomic>

namespace engine {

uint32_t PackNormal(const Vector3& normal) { return glm::packSnorm3x10_1x2(Vector4(normal, 0)); }
uint16_t PackHalf(float value) { return glm::packHalf1x16(value); }

uint32_t MeshNumber::Next() {
    static std::atomic<uint32_t> last = 0;
    return ++last;
}

}
