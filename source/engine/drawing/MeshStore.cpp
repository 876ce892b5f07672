/*
 * Uploads a mesh to OpenGL the first time it is asked for and finds it again by its number
 * afterwards. Find stamps the entry with the current picture; Tidy advances that clock and frees
 * what has gone undrawn for too long. Both kinds of mesh share one map, because MeshNumber counts
 * them together. The OpenGL context must be current for all of it, the destructor included.
 */
#include "engine/drawing/MeshStore.h"

#include "engine/drawing/GraphicsCalls.h"

#include <cstddef>

namespace engine {

namespace {
constexpr uint64_t picturesUntilForgotten = 1800;

void Describe(uint32_t place, int count, GLenum kind, bool share, size_t size, size_t at) {
    gl.EnableVertexAttribArray(place);
    gl.VertexAttribPointer(place, count, kind, share, GLsizei(size), reinterpret_cast<const void*>(at));
}
// Numbers of colours, parts and joints must reach the shader as integers; VertexAttribPointer
// would turn them into floats.
void DescribeWhole(uint32_t place, int count, size_t size, size_t at) {
    gl.EnableVertexAttribArray(place);
    gl.VertexAttribIPointer(place, count, GL_UNSIGNED_BYTE, GLsizei(size), reinterpret_cast<const void*>(at));
}

// Colour and part are neighbouring bytes and go as one pair. OpenGL takes this packed format only
// with four components, although PackNormal fills three.
void DescribeVertices(const Mesh&) {
    constexpr size_t size = sizeof(Vertex);
    Describe(0, 3, GL_FLOAT, false, size, offsetof(Vertex, place));
    Describe(1, 4, GL_INT_2_10_10_10_REV, true, size, offsetof(Vertex, normal));
    DescribeWhole(2, 2, size, offsetof(Vertex, color));
    Describe(3, 1, GL_HALF_FLOAT, false, size, offsetof(Vertex, shade));
}
void DescribeVertices(const SkinnedMesh&) {
    constexpr size_t size = sizeof(SkinnedVertex);
    Describe(0, 3, GL_FLOAT, false, size, offsetof(SkinnedVertex, place));
    Describe(1, 4, GL_INT_2_10_10_10_REV, true, size, offsetof(SkinnedVertex, normal));
    Describe(2, 3, GL_HALF_FLOAT, false, size, offsetof(SkinnedVertex, color));
    DescribeWhole(3, 1, size, offsetof(SkinnedVertex, joint));
    Describe(4, 1, GL_UNSIGNED_BYTE, true, size, offsetof(SkinnedVertex, weight));
}

void Free(const MeshStore::Stored& stored) {
    gl.DeleteVertexArrays(1, &stored.array);
    gl.DeleteBuffers(2, stored.buffers);
}
}

MeshStore::~MeshStore() {
    for (const auto& [number, stored] : meshes_) Free(stored);
}

const MeshStore::Stored& MeshStore::Find(const Mesh& mesh) { return FindOrStore(mesh); }
const MeshStore::Stored& MeshStore::Find(const SkinnedMesh& mesh) { return FindOrStore(mesh); }

// The reference survives the adding of other meshes, but not a Tidy that evicts its entry.
template <class M> const MeshStore::Stored& MeshStore::FindOrStore(const M& mesh) {
    const auto [found, isNew] = meshes_.try_emplace(mesh.number);
    Stored& stored = found->second;
    stored.drawnAt = now_;
    if (!isNew) return stored;

    stored.corners = static_cast<int>(mesh.triangles.size());
    gl.GenVertexArrays(1, &stored.array);
    gl.GenBuffers(2, stored.buffers);
    gl.BindVertexArray(stored.array);
    gl.BindBuffer(GL_ARRAY_BUFFER, stored.buffers[0]);
    gl.BufferData(GL_ARRAY_BUFFER, GLsizeiptr(mesh.vertices.size() * sizeof(mesh.vertices[0])), mesh.vertices.data(),
                  GL_STATIC_DRAW);
    gl.BindBuffer(GL_ELEMENT_ARRAY_BUFFER, stored.buffers[1]);
    gl.BufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(mesh.triangles.size() * sizeof(mesh.triangles[0])),
                  mesh.triangles.data(), GL_STATIC_DRAW);
    // Each attribute remembers the buffer that is bound to GL_ARRAY_BUFFER now, so the vertex
    // buffer has to be bound before.
    DescribeVertices(mesh);
    // The binding of the index buffer belongs to the vertex array. Left bound, the array would
    // take on the next index buffer that somebody binds.
    gl.BindVertexArray(0);
    return stored;
}

void MeshStore::Tidy() {
    // Only every 60th picture searches the map, so a mesh goes 1801 to 1860 pictures after its
    // last use.
    if (++now_ % 60) return;
    std::erase_if(meshes_, [&](const auto& entry) {
        const bool forgotten = entry.second.drawnAt + picturesUntilForgotten < now_;
        if (forgotten) Free(entry.second);
        return forgotten;
    });
}

}
