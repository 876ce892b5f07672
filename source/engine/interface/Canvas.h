/*  A canvas: the root of a piece of interface, with its own drawing order. Its settings decide its kind:

        {"is": "engine.Canvas", "sorting": "Windows"}                     on the screen
        {"is": "engine.Canvas", "camera": "@Camera", "distance": 110}     before a camera, filling its picture
        "canvas": [400, 300]                                              in the world: signs, floors

    The first two are as large as the screen's rules say. The children of a canvas keep to the screen's safe area.
    Below another canvas it is no area of its own, but a part that is drawn in its own order.

    While it is switched off nothing of it is drawn or touched, but its objects go on. Later layers are drawn over
    earlier ones, within a layer higher orders over lower ones, then later objects over earlier ones.  */
#pragma once

#include "engine/interface/Place.h"
#include "engine/objects/Setting.h"

namespace engine {

class Viewer;

struct SortingLayer {
    int order = 0;
    auto operator<=>(const SortingLayer&) const = default;
};

/*  A sorting layer is written by its name, see Layers.  */
template <> struct Converter<SortingLayer> {
    static void Read(const Json& from, SortingLayer& into, Reading&);
    static Json Write(const SortingLayer& value, Writing&) { return value.order; }
};

class Canvas final : public Component {
public:
    static constexpr bool onlyOne = true;

    Setting<std::optional<Vector2>> canvas{this, "canvas"}; /* width and height of one in the world */
    Setting<Handle<SceneObject>> camera{this, "camera"};
    Setting<float> distance{this, "distance", 100};
    Setting<std::optional<SortingLayer>> sorting{this, "sorting"}; /* without: that of the canvas around it */
    Setting<int> order{this, "order"};

    /*  The area that an object lies in.  */
    static Canvas* Of(const SceneObject& object);
    bool IsPart() const; /* of another canvas */
    bool IsInWorld() const { return canvas().has_value(); }
    /*  None for one on the screen, whose world is the screen's pixels, and for one in the world.  */
    const Viewer* GetCamera() const;
    /*  The main camera for one in the world.  */
    const Viewer* SeenBy() const;
    /*  Canvases are drawn in this order, back to front.  */
    std::pair<SortingLayer, int> DrawingOrder() const;

    /*  Keeps to the screen and to its camera. Called in every frame.  */
    void Fit();
    /*  How many units at its edges the device covers.  */
    const Edges& Unsafe() const { return unsafe_; }

protected:
    void OnWake() override;
    void OnEnabled() override { LookChanged(); }
    void OnDisabled() override { LookChanged(); }
    void OnDestroyed() override { LookChanged(); }

private:
    /*  The canvas around it is drawn anew when a part comes or goes.  */
    void LookChanged();
    void FitScreen();

    Edges unsafe_;
};

}
