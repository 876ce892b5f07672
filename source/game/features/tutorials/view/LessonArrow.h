/*  The component on a tutorial's arrows, which are drawn over everything: it hides the arrow while a window that the
    player has opened covers what it points at. When he has looked away from that, the arrow waits at the edge of the
    screen and shows the way back.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"

#include <optional>

namespace Quillfen::Liftora {

/*  Whether a window that shades the rest of the screen stands before the object.  */
bool IsBehindAWindow(const SceneObject& object);

class LessonArrow : public Component {
public:
    bool IsShown() const { return picture()->IsActive(); }
    /*  Where it leads while that is not on the screen.  */
    std::optional<Vector2> PixelBeyondScreen() const;

private:
    void OnLateUpdate() override;

    Setting<Handle<SceneObject>> picture{this, "picture"}, drawing{this, "drawing"}; /* the second one turns */
};

/*  The mentor's hint moves out of the way of this element.  */
class HintObstacle : public Component {};

}
