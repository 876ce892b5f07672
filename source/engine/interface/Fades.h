/*  A part of the interface fades as a whole, with everything below it. A new fade takes the place of one that is under
    way, so a panel that is shown again while it fades out stays.

        FadeOut(panel, 0.3f).Then(this, [this] { Close(); });  */
#pragma once

#include "engine/motion/Tween.h"

namespace engine {

/*  Fades from the opacity that it has.  */
Tween FadeTo(SceneObject& object, float opacity, float seconds);
/*  Switches it on, and lets it come from nothing.  */
Tween FadeIn(SceneObject& object, float seconds);
/*  Fades from fully seen; it is switched off at the end.  */
Tween FadeOut(SceneObject& object, float seconds);

}
