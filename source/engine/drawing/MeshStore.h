/*  The cache of vertex and index buffers on the graphics device. A mesh is uploaded when it is first drawn, and
    evicted when nobody has drawn it for a while.  */
#pragma once

#include "engine/drawing/Mesh.h"

#include <cstdint>
#include <unordered_map>

namespace engine {

class MeshStore {
public:
    struct Stored {
        uint32_t array = 0; /* OpenGL's vertex array */
        uint32_t buffers[2] = {};
        int corners = 0;
        uint64_t drawnAt = 0;
    };

    MeshStore() = default;
    ~MeshStore();
    MeshStore(const MeshStore&) = delete;
    MeshStore& operator=(const MeshStore&) = delete;

    const Stored& Find(const Mesh& mesh);
    const Stored& Find(const SkinnedMesh& mesh);
    /*  Call it once for each picture.  */
    void Tidy();

private:
    template <class M> const Stored& FindOrStore(const M& mesh);

    std::unordered_map<uint32_t, Stored> meshes_;
    uint64_t now_ = 0;
};

}
