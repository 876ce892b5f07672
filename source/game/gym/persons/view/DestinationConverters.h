/*  Turns the destinations of the logic into points of the world: where to walk, where to look and where to appear. What
    cannot be found is logged and gives none.  */
#pragma once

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
class ZoneDestination;

class DestinationConverters : public Object {
public:
    std::optional<Vector3> GetWorldPositionOf(const Destination& destination, const IPersonView& forPerson) const;
    std::optional<Vector3> GetLookAtPositionFor(const Destination& destination, const ICharacterActor& forActor) const;
    /*  Only cells and zones are places to appear in.  */
    std::optional<ZonePose> GetSpawnPositionFor(const Destination& destination, const IRoomView& room) const;

private:
    std::optional<Vector3> PointOf(const Destination& destination, const IPersonView& forPerson) const;
    std::optional<Vector3> PointInZone(const ZoneDestination& zone) const;

    InjectLate<IActorsProvider> characters{this};
    InjectLate<IEquipmentInteractionProvider> equipment{this};
    InjectLate<IClubInteractionProvider> club{this};
};

}
