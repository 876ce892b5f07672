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

    Vector3 LookAtPoint() const { return GetTransform().Position() + WayAhead(); }
    Vector3 GetWorldOffsetForNormalizedScreenPoint(const Vector2&) const { return Vector3(0); }
    void CenterCameraOn(const Vector3& point, const std::function<void(bool)>& onComplete = {}, bool = false,
                        bool = true) {
        GetTransform().SetPosition(point - WayAhead());
        if (onComplete) onComplete(true);
    }

private:
    Vector3 WayAhead() const { return GetTransform().Forward() * GetObject().Get<Camera>()->focus(); }
};

}
