/*  The pulsing frame around the floor tile or wall segment that the player has picked for painting.  */
#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class SelectionBorder : public Component {
public:
    bool IsVisible() const { return root()->IsActive(); }
    void SetVisible(bool visible) { root()->SetActive(visible); }

private:
    /*  The pulse goes on while the frame is hidden.  */
    void OnWake() override {
        ScaleTo(*root(), root()->transform.LocalScale() * scaleCoef(), duration())
            .With(ease())
            .Repeat(-1, Repeats::ThereAndBack);
        SetVisible(false);
    }

    Setting<Handle<SceneObject>> root{this, "root"};
    Setting<Ease> ease{this, "ease", Ease::InOutSine};
    Setting<float> scaleCoef{this, "scaleCoef", 1.15f};
    Setting<float> duration{this, "duration", 0.75f}; /* seconds of one swell */
};

class FloorSelectionBorder : public SelectionBorder {};
class WallSelectionBorder : public SelectionBorder {};

}
