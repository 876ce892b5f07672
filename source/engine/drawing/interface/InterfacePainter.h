/*  Draws the interface over whatever a picture shows already.

        InterfacePainter painter(look, tokens, icons, pictures);
        world.Draw(list, view, light, target);
        painter.DrawInWorld(view, target);        // signs and floors, which the world can hide
        painter.Draw(target);                     // floating icons, HUD, windows: all that lies on the screen

    What has not changed since the last frame is kept, so that a frame in which nothing happens costs next to nothing.
    Needs a graphics device.  */
#pragma once

#include "engine/drawing/interface/CanvasPainter.h"
#include "engine/drawing/interface/QuadPainter.h"

#include <limits>

namespace engine {

struct View;

class InterfacePainter {
public:
    /*  What the last picture took.  */
    struct Cost {
        int draws = 0, quads = 0;
        int painted = 0; /* canvases that had changed */
    };

    /*  Look and pictures have to outlive it. Icons: the table of look/interface/icons.csv.  */
    InterfacePainter(InterfaceLook& look, std::string_view icons, PictureSource& pictures);
    InterfacePainter(const InterfacePainter&) = delete;
    InterfacePainter& operator=(const InterfacePainter&) = delete;

    /*  Paints what lies on the screen ahead of Draw, for those who must know how much it hides.  */
    void Prepare(const DrawTarget& target);
    void Draw(const DrawTarget& target);
    void DrawInWorld(const View& view, const DrawTarget& target);
    /*  The next picture paints all canvases anew, changed or not.  */
    void Repaint();
    /*  Whether something over the whole screen hides most of the world, or all of it.  */
    bool DimsWorld() const { return hidden_ >= 128; }
    bool CoversWorld() const { return hidden_ == 255; }
    const Cost& LastCost() const { return cost_; }
    /*  How many pictures have a stand-in.  */
    size_t AwaitedCount() const { return pictures_.WaitingCount(); }

    /*  The time for new pictures of models and people in a frame; those that come later have a stand-in until then.
        What is begun is finished. It is enough for the cards of a list, since a late frame is seen less than cards that
        fill one after the other.  */
    double secondsForPictures = 0.1;
    static constexpr double unlimited = std::numeric_limits<double>::infinity();

private:
    /*  A canvas as it was painted last.  */
    struct Sheet {
        Handle<Canvas> canvas;
        std::vector<PaintedPart> parts{};
        float scale = 0; /* pixels for a unit; 0: it is not seen */
        Vector2 size{0}; /* of the picture */
        uint32_t looks = 0;
        bool isStale = true;
        size_t first = 0, count = 0; /* in the device's memory, for those in the world */
    };
    /*  Where faint groups are drawn before they are shown.  */
    struct Layer {
        std::vector<Area> taken{};
        std::vector<InterfaceQuad> quads{};
        size_t first = 0; /* in the device's memory */
    };
    bool FindSheets();
    template <class Scale> bool Paint(bool inWorld, const Vector2& size, const Scale& scaleOf);
    bool Paint(Sheet& sheet, float scale, const Vector2& size);
    void GatherScreen();
    void AddQuads(std::span<const InterfaceQuad> quads);
    std::optional<InterfaceQuad> DrawnBefore(const FaintGroup& group, std::span<const InterfaceQuad> quads);
    void DrawLayers(const DrawTarget& target);
    void DrawQuads(const QuadBuffer& buffer, size_t first, size_t count, const Matrix& toPicture);

    GlyphAtlas atlas_;
    IconStyles icons_;
    PictureStore pictures_;
    InterfaceBrush brush_;
    WidgetPainter widgets_;
    CanvasPainter painter_;
    QuadPainter device_;

    std::vector<Sheet> sheets_;    /* in the order of the tree */
    bool hasOtherSheets_[2] = {};  /* than when the screen's, and the world's, were last gathered */
    uint32_t forgotten_ = 0;       /* by the atlas, when the sheets were painted */
    QuadBuffer onScreen_, placed_; /* in the world */
    size_t onScreenCount_ = 0;     /* without those in layers */
    std::vector<Layer> layers_;
    uint32_t hidden_ = 0;                /* of 255, by what lies over the whole screen */
    std::optional<uint32_t> prepared_{}; /* what the atlas had forgotten, while Draw has yet to come */
    Cost cost_;

    // These hold for the length of a call.
    std::vector<const PaintedPart*> order_;
    std::vector<Sheet*> inWorld_;
    std::vector<InterfaceQuad> quads_;
};

}
