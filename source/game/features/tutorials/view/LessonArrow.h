/*  The component on a tutorial's arrows, which are drawn over everything: it hides the arrow while a window that the
    player has opened covers what it points at.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  Whether a window that shades the rest of the screen stands before the object.  */
bool IsBehindAWindow(const SceneObject& object);

class LessonArrow : public Component {
public:
    bool IsShown() const { return picture()->IsActive(); }

private:
    void OnLateUpdate() override { picture()->SetActive(!IsBehindAWindow(GetObject())); }

    Setting<Handle<SceneObject>> picture{this, "picture"};
};

/*  The mentor's hint moves out of the way of this element.  */
class HintObstacle : public Component {};

}
