/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "engine/drawing/Camera.h"
#include "engine/objects/Component.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/values/Maths.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  Jumps to where it is sent; no finger moves it.  */
class CameraController : public Component {
public:
    static Handle<CameraController> Instance() { return World::FindFirst<CameraController>(); }

    void CenterCameraOn(const Vector3& point) {
        GetTransform().SetPosition(point - GetTransform().Forward() * GetObject().Get<Camera>()->focus());
    }
};

}
