/*  A camera: it sees the scene from its object's place, along its +z. The main one is the enabled camera whose
    object bears the tag "MainCamera"; there may be none.

        if (const Camera* const camera = Camera::Main()) head = camera->ToScreen(person.Position());

    Pixels count from the lower left corner of the screen. Cameras are drawn one over another in their order. Before
    each of them draws, whoever listens can hand in more for this one picture:

        Camera::beforeDrawing.Add(this, &Grid::OnBeforeDrawing);     // void (Camera& camera, DrawList& list)  */
#pragma once

#include "engine/drawing/Viewer.h"
#include "engine/objects/Event.h"
#include "engine/objects/LayerMask.h"
#include "engine/objects/Setting.h"

namespace engine {

struct DrawList;

class Camera : public Component, public Viewer {
public:
    Setting<float> fieldOfView{this, "fieldOfView", 28};
    Setting<float> height{this, "height"}; /* metres from edge to edge of a picture without perspective; 0: with it */
    Setting<float> focus{this, "focus"};   /* distance to what it is about, 0: nothing in particular */
    Setting<LayerMask> layers{this, "layers"}; /* those that it draws; "Hidden" never */
    Setting<int> order{this, "order"};         /* higher ones are drawn over lower ones */
    Setting<View::Backdrop> backdrop{this, "backdrop", View::Backdrop::Nothing};
    Setting<Color> color{this, "color"};               /* of a backdrop that is one */
    Setting<float> groundShadow{this, "groundShadow"}; /* opacity of shadows on that colour, as if it were a ground */
    Setting<std::string> light{this, "light", "noon"}; /* a time of day in look/world/light.json */

    static Found<Camera> Main();
    /*  The enabled cameras, in the order in which they are drawn.  */
    static std::vector<Camera*> All();
    static inline Event<Camera&, DrawList&> beforeDrawing;

    View GetView() const override;
    /*  Converts between the world and the screen, where z is the distance in front of the camera.  */
    Vector3 ToScreen(const Vector3& point) const;
    Vector3 FromScreen(const Vector3& pixel) const;
    /*  The same in parts of the screen's size.  */
    Vector3 ToShares(const Vector3& point) const;
    Vector3 FromShares(const Vector3& shares) const;
    Ray RayThrough(const Vector2& pixel) const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Aim(View& view) const;
};

}
