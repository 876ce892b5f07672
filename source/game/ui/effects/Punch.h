#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/SceneObject.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  One swing away from a scale and back, in place of whatever moved the object: punches in a row don't add up.  */
inline Tween Punch(SceneObject& object, float scale, float size, float seconds) {
    Tweens::StopAllOf(&object);
    object.transform.SetLocalScale(scale);
    return PunchScale(object, Vector3(size), seconds, 1);
}

}
