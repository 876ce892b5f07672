/*  Draws the three-dimensional world: sun with soft shadows, sky and lamps, people, ghosts, outlines, what lies on the
    floor. It knows nothing of the game; it reads a list that others gather anew for each frame.

        painter.Draw(list, view, light, device.Screen());
        painter.Draw(list, portrait, light, picture.Target());     // other layers, another camera

    Pieces that look alike cost one call of the graphics device together. What no camera sees costs nothing there.
    Needs a graphics device, and leaves it without a program, blending, depth or bound arrays.  */
#pragma once

#include "engine/drawing/DrawList.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/MeshStore.h"
#include "engine/drawing/ShaderProgram.h"
#include "engine/drawing/ShaderRows.h"
#include "engine/drawing/ShadowMap.h"
#include "engine/drawing/View.h"

#include <array>
#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

namespace engine {

struct Daylight;

class WorldPainter {
public:
    /*  What the last picture took.  */
    struct Cost {
        int draws = 0, triangles = 0, pieces = 0;
    };

    WorldPainter();
    ~WorldPainter();
    WorldPainter(const WorldPainter&) = delete;
    WorldPainter& operator=(const WorldPainter&) = delete;

    void Draw(const DrawList& list, const View& view, const Daylight& light, const DrawTarget& target);
    const Cost& LastCost() const { return cost_; }

private:
    /*  A thing or a person that is in the picture or throws a shadow into it.  */
    struct Piece {
        uint64_t order; /* of drawing: pieces of one mesh stand together, first those that only throw a shadow */
        const DrawnThing* thing;
        const DrawnPerson* person;
        const DrawnLook& Look() const { return thing ? thing->look : person->look; }
    };
    /*  Pieces that one call draws.  */
    struct Batch {
        const MeshStore::Stored* mesh;
        const DrawnPicture* tile; /* drawn in place of the mesh */
        bool person, ghost, outlined;
        int first;                                     /* row of the table */
        int count = 0, shadowCount = 0, seenCount = 0; /* the first ones throw shadows, the last ones are seen */
    };
    /*  Rows of the table that describe several things of one kind.  */
    struct Rows {
        int first, count;
    };

    void DrawTilePictures(const DrawList& list);
    void Gather(const DrawList& list, const View& view, const Matrix& toPicture);
    void Consider(Piece piece, const Box& bounds, const Matrix& place, float reach, bool throwsShadow);
    void WritePieces(bool coarse);
    Rows WriteFeet(const Daylight& light);
    Rows WriteLamps(const Daylight& light);
    Rows WriteLines(const DrawList& list, const View& view);
    int WriteFlat(const Matrix& place, const Vector4& color, bool indoors);
    void WriteSpot(const Matrix& place, float height, const Vector2& middle, const Vector4& size, const Vector4& color);
    void SendFrame(const View& view, const Daylight& light, const Matrix& toPicture);

    void ClearPicture(const View& view, const Daylight& light);
    void DrawSky(const View& view, const Daylight& light, float shape);
    void DrawGroundShadow(const View& view, const DrawTarget& target, int row);
    void DrawLit(bool ghosts);
    void DrawTiles();
    void DrawFlats(const DrawList& list, const View& view, int row);
    void DrawSpots(const ShaderProgram& program, Rows spots);
    void DrawGhosts(const Matrix& toPicture);
    void DrawOutlines(const Matrix& toPicture, const DrawTarget& target);
    template <class Choose>
    void DrawBatches(const ShaderProgram& things, const ShaderProgram& people, const Matrix* toClip, Choose&& choose);

    MeshStore meshes_;
    ShadowMap shadows_;
    ShaderRows rows_;
    ShaderProgram things_, people_, plainThings_, plainPeople_, flats_, ground_, shades_, lamps_, lines_, sky_,
        outlines_;
    uint32_t frame_ = 0;                 /* what a view and its light say to all shaders */
    std::unique_ptr<DrawnPicture> mask_; /* where outlined pieces stand */
    /*  Floors have joints that are finer than a pixel from afar; as pictures they do not flicker.  */
    std::unordered_map<const Model*, std::unique_ptr<DrawnPicture>> tiles_;
    bool drawsTile_ = false;

    std::vector<Piece> pieces_;
    std::vector<Batch> batches_;
    std::array<Vector4, 6> edges_; /* planes around what the camera sees */
    Cost cost_;
};

}
