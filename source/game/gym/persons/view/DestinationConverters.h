/*  Turns the destinations of the logic into points of the world: where to walk, where to look and where to appear. What
    cannot be found is logged and gives none.  */
#pragma once

#include <array>

#include "engine/container/Inject.h"
#include "game/gym/rooms/RoomZone.h"

#include <optional>

namespace Quillfen::Liftora {

class Destination;
class IActorsProvider;
class ICharacterActor;
class IClubInteractionProvider;
class IEquipmentInteractionProvider;
class IPersonView;
class IRoomView;
class RoomConductor;
class ZoneDestination;

class DestinationConverters : public Object {
public:
    std::optional<Vector3> GetWorldPositionOf(const Destination& destination, const IPersonView& forPerson) const;
    /*  Whether he is in the zone that he was sent to, wherever in it. Nothing else is so large.  */
    bool IsInZoneOf(const Destination& destination, const IPersonView& person) const;
    std::optional<Vector3> GetLookAtPositionFor(const Destination& destination, const ICharacterActor& forActor) const;
    /*  People can appear in cells and zones only.  */
    std::optional<ZonePose> GetSpawnPositionFor(const Destination& destination, const IRoomView& room) const;

private:
    std::optional<Vector3> PointOf(const Destination& destination, const IPersonView& forPerson) const;
    const IRoomView* RoomOf(const ZoneDestination& zone) const;
    std::optional<Vector3> PointInZone(const ZoneDestination& zone) const;
    /*  Draws some points and returns the one with most room: far from pieces and walls, which nobody's arms then reach,
        and from where others were sent last, so that the icons over people's heads do not cover each other.  */
    std::optional<Vector3> RoomyPointIn(const RoomConductor& room, std::string_view zoneName) const;

    mutable std::array<Vector3, 12> lastPoints_{};
    mutable size_t pointsGiven_ = 0;
    InjectLate<IActorsProvider> characters{this};
    InjectLate<IEquipmentInteractionProvider> equipment{this};
    InjectLate<IClubInteractionProvider> club{this};
};

}
