/*  Frustum culling, sorting and instancing: what a camera sees of a DrawList, in drawing order, with the per-
    instance data for the shaders. Pieces that look alike form one batch, which costs one draw call.  */
#pragma once

#include "engine/drawing/DrawList.h"
#include "engine/drawing/ShaderRows.h"

#include <array>
#include <cstdint>
#include <span>
#include <vector>

namespace engine {

class ShadowMap;
struct Daylight;
struct View;

class DrawPlan {
public:
    /*  Some rows of the table that one call draws.  */
    struct Rows {
        int first, count;
    };
    /*  Pieces of one mesh: those that only throw a shadow into the picture, then those that do both,
        then those that are only seen.  */
    struct Batch {
        const Mesh* things = nullptr;
        const SkinnedMesh* people = nullptr; /* one of the two */
        bool ghost = false, outlined = false, flat = false;
        bool tile = false; /* a picture of the mesh can stand for it */
        int first = 0;
        int count = 0, shadowCount = 0, seenCount = 0;
        int colors = 0; /* row of those that all have without a paint */

        Rows All() const { return {first, count}; }
        Rows Shadows() const { return {first, shadowCount}; }
        Rows Seen() const;
    };

    struct Options {
        bool withTiles = true, withShadows = true, isSimple = false;
    };
    void Make(const DrawList& list, const View& view, const Matrix& toPicture, const ShadowMap& shadows,
              const Daylight& light, Options options);

    const std::vector<Batch>& Batches() const { return batches_; }
    size_t Pieces() const { return pieces_.size(); }
    Rows Feet() const { return feet_; }
    Rows Lamps() const { return lamps_; }
    Rows Lines() const { return lines_; }
    /*  The row of a flat picture, by its place in the list, and that of the ground under the whole view.  */
    int Flat(size_t at) const { return flats_ + static_cast<int>(at) * rowsOfPiece; }
    int Ground() const { return ground_; }

    /*  Sends the table to the device and leaves it bound to the active texture unit.  */
    void Send() { table_.Send(); }

private:
    static constexpr int rowsOfPiece = 6; /* the shaders know these two numbers */
    static constexpr int rowsOfSpot = 4;
    /*  A thing or a person that is in the picture or throws a shadow into it.  */
    struct Piece {
        uint64_t order;
        const DrawnModel* thing;
        const DrawnHumanoid* person;
        const DrawnLook& Look() const { return thing ? thing->look : person->look; }
    };

    void Gather(const DrawList& list, const View& view, const Matrix& toPicture, const ShadowMap& shadows,
                Options options);
    void WritePieces(bool coarse);
    void StartBatch(const Piece& piece, int row, bool coarse);
    void WritePiece(const Piece& piece, const Batch& batch, int row);
    void WriteFeet(const Piece& piece, const Daylight& light);
    void WriteLamps(const Piece& piece, const Daylight& light);
    void WriteSpot(const Matrix& place, float height, const Vector2& middle, const Vector4& size, const Vector4& color);
    int WriteFlat(const Matrix& place, const Vector4& color, bool indoors);
    template <class Write> Rows Spots(Write&& write);

    std::vector<Piece> pieces_;
    std::vector<Batch> batches_;
    ShaderRows table_;
    Rows feet_{}, lamps_{}, lines_{};
    int flats_ = 0, ground_ = 0;
};

}
