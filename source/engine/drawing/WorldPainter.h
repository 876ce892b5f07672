/*  Draws the three-dimensional world: sun with soft shadows, sky and lamps, people, ghosts, outlines, what lies on the
    floor. It knows nothing of the game; it reads a list that others gather anew for each frame.

        painter.Draw(list, view, light, device.Screen());
        painter.Draw(list, portrait, light, picture.Target());     // other layers, another camera

    Pieces that look alike cost one call of the graphics device together. What no camera sees costs nothing there.
    Needs a graphics device, and leaves it without a program, blending, depth test or bound arrays. The depths of the
    picture stay, so that others may draw into the world with view.ToPicture.  */
#pragma once

#include "engine/drawing/DrawPlan.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/MeshStore.h"
#include "engine/drawing/Quality.h"
#include "engine/drawing/ShadowMap.h"
#include "engine/drawing/View.h"

#include <cstdint>
#include <memory>
#include <unordered_map>

namespace engine {

struct Daylight;

class ShaderProgram;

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
    /*  What is kept from one picture to the next is drawn anew for the next one.  */
    void ForgetPictures();

    /*  How the screen is drawn. Where that is plain, what else is drawn must not take long either.  */
    Quality screen = Quality::steps[0];

private:
    struct Programs;
    struct Kind;

    void DrawTilePictures(const DrawList& list, bool isSimple);
    void SendFrame(const View& view, const Daylight& light, const Matrix& toPicture, bool isSimple);
    void DrawShadowMap(const ShadowMap& shadows, bool isSimple);
    void ClearPicture(const View& view, const Daylight& light);
    void DrawSky(const View& view, const Daylight& light, float shape);
    void DrawGroundShadow(const View& view, const DrawTarget& target);
    void DrawTiles();
    template <class Choose> void DrawLit(Choose&& isChosen);
    void DrawFlats(const DrawList& list, const View& view);
    void DrawSpots(const ShaderProgram& program, DrawPlan::Rows spots);
    void DrawGhosts(const Matrix& toPicture);
    void DrawOutlines(const Matrix& toPicture, const DrawTarget& target);
    template <class Choose>
    void DrawBatches(const ShaderProgram& things, const ShaderProgram& people, const Matrix* toClip, Choose&& choose);
    void DrawSquares(int count);

    MeshStore meshes_;
    DrawPlan plan_;
    std::unique_ptr<Kind> kinds_[2];     /* full and simple, made when first needed */
    Kind* kind_ = nullptr;               /* that of the picture that is being drawn */
    std::unique_ptr<Programs> programs_; /* those that both share, made with the first picture: that takes time */
    uint32_t frame_ = 0;                 /* what a view and its light say to all shaders */
    std::unique_ptr<DrawnPicture> mask_; /* where outlined pieces stand */
    /*  Floors have joints that are finer than a pixel from afar; as pictures they do not flicker.  */
    std::unordered_map<uint32_t, std::unique_ptr<DrawnPicture>> tiles_[2]; /* full and simple */
    bool drawsTile_ = false;
    Cost cost_;
};

}
