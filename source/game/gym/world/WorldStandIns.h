/*  Stand-ins for the camera and the map, see docs/stand-ins.md.  */
#pragma once

#include "engine/drawing/Camera.h"
#include "engine/objects/World.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  Jumps to where it is sent; no finger moves it.  */
class CameraController : public Component {
public:
    /* Searches the world anew at each call and keeps nothing, so the result follows the scene as
       it is now. */
    static Handle<CameraController> Instance() { return World::FindFirst<CameraController>(); }

    /* Steps back from the point against the view direction by the focus distance, leaving the turn
       alone, so the point lies in the middle of the view. With the point at the origin, a forward
       of (0, -1, 0) and a focus of 10, the camera goes to (0, 10, 0). It needs a Camera on the
       same object. */
    void CenterCameraOn(const Vector3& point) {
        GetTransform().SetPosition(point - GetTransform().Forward() * GetObject().Get<Camera>()->focus());
    }
};

/* These types have no members of their own; they give other code a type to name. */
class GlobalViewData : public Object {};
class IRoomActivator {};
class RoomActivator : public Object, public IRoomActivator {};

/* The providers below share this base, so a handle or pointer to it can refer to whichever zone is
   meant. */
class ZoneInfoProvider : public Object {};
class GymZoneInfoProvider : public ZoneInfoProvider {};
class JuiceBarZoneInfoProvider : public ZoneInfoProvider {};
class SportClubZoneInfoProvider : public ZoneInfoProvider {};
class HqZoneInfoProvider : public ZoneInfoProvider {};
class StorageZoneInfoProvider : public ZoneInfoProvider {};
class SportAgencyZoneInfoProvider : public ZoneInfoProvider {};
class FootballStadiumZoneInfoProvider : public ZoneInfoProvider {};
class TennisStadiumZoneInfoProvider : public ZoneInfoProvider {};
class BeachVolleyballZoneInfoProvider : public ZoneInfoProvider {};
class MailBoxZoneInfoProvider : public ZoneInfoProvider {};

}
