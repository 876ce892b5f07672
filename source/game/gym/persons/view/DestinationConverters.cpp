/*
 * Tells the kinds of destination apart by dynamic_cast and asks rooms, actors or equipment for the
 * place. To walk, PointOf finds the bare point and GetWorldPositionOf shifts it along the walker's
 * line of approach. To look, the same PointOf serves, except for zones and whole pieces, where the
 * middle is wanted. Walking to a zone draws a random point and remembers it to keep later ones
 * apart, so asking twice may give two places and changes state although the methods are const.
 */
#include "game/gym/persons/view/DestinationConverters.h"

#include "engine/navigation/Navigation.h"
#include "game/core/framework/Debug.h"
#include "game/gym/equipment/EquipmentDestination.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/persons/ICharacterInteractionProvider.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/gym/rooms/RoomConductor.h"

namespace Quillfen::Liftora {

namespace {
/*  So many radii of the walker two people leave between them, however near they want to be.  */
constexpr float personalSpaceRadii = 2;

void LogMissingZone(const ZoneDestination& zone, std::string_view room) {
    Debug::LogError("Room Zone named '{0}' not found in room '{1}'.", zone.zoneName, room);
}
}

std::optional<Vector3> DestinationConverters::GetWorldPositionOf(const Destination& destination,
                                                                 const IPersonView& forPerson) const {
    const std::optional<Vector3> point = PointOf(destination, forPerson);
    if (!point) return std::nullopt;
    const Vector3 way = *point - forPerson.Position();
    const float distance = glm::length(way), radius = forPerson.NavigationAgentRadius();
    // He is there already; the division below needs a distance above zero.
    if (distance < 0.00001f) return point;

    float beyond = radius * destination.distanceMultiplier;
    // For a person the shift turns back towards the walker. With radius 0.3 and multiplier 1 he
    // stops 0.6 + 0.6 = 1.2 short of the other. From only 1 away the shift is cut to 1, which is
    // his own position, so he stays instead of backing off.
    if (dynamic_cast<const PersonDestination*>(&destination))
        beyond = -std::min(2 * beyond + personalSpaceRadii * radius, distance);
    return *point + way * (beyond / distance);
}

std::optional<Vector3> DestinationConverters::PointOf(const Destination& destination,
                                                      const IPersonView& forPerson) const {
    if (const auto* const cell = dynamic_cast<const CoordinatesDestination*>(&destination))
        return forPerson.ConvertRoomCoordinatesToWorldPoint(cell->coordinates);
    if (const auto* const zone = dynamic_cast<const ZoneDestination*>(&destination)) return PointInZone(*zone);
    if (const auto* const person = dynamic_cast<const PersonDestination*>(&destination)) {
        const ICharacterActor* const other = characters->GetCharacterActorBy(person->characterId);
        // This is where the other stands now; whoever follows him has to ask again as he moves.
        return other ? std::optional(other->Position()) : std::nullopt;
    }

    // The cast to a reference throws std::bad_cast for any other kind, so a new kind of
    // destination needs its branch above this line.
    const auto& goal = dynamic_cast<const EquipmentDestination&>(destination);
    const Handle<IEquipmentActor> piece = equipment->GetEquipmentActor(goal.equipmentId);
    if (!piece) {
        Debug::Log("Equipment actor with id {0} not found! Cannot move to equipment.", goal.equipmentId);
        return std::nullopt;
    }
    // Both choices are the closest to the walker, so the same piece can give another point once he
    // has moved.
    return goal.navPointNamePrefix.empty()
               ? piece->GetClosestApproachingPoint(forPerson.Position(), goal.exerciseTier).position
               : piece->GetClosestNavigationPoint(forPerson.Position(), goal.navPointNamePrefix).position;
}

const IRoomView* DestinationConverters::RoomOf(const ZoneDestination& zone) const {
    // A given room is matched by its type alone, and the zone may still be missing there. Without
    // one, the first room that has a zone of that name wins.
    for (const IRoomView* const room : club->Rooms())
        if (zone.roomName ? room->GetRoomType() == zone.roomName : room->GetRoomConductor().HasZone(zone.zoneName))
            return room;
    return nullptr;
}

std::optional<Vector3> DestinationConverters::PointInZone(const ZoneDestination& zone) const {
    const IRoomView* const room = RoomOf(zone);
    if (!room) {
        Debug::LogError("Cannot find room with zone {0}", zone.zoneName);
        return std::nullopt;
    }
    const std::optional<Vector3> point = RoomyPointIn(room->GetRoomConductor(), zone.zoneName);
    if (!point) LogMissingZone(zone, room->RoomName());
    return point;
}

bool DestinationConverters::IsInZoneOf(const Destination& destination, const IPersonView& person) const {
    const auto* const zone = dynamic_cast<const ZoneDestination*>(&destination);
    const IRoomView* const room = zone ? RoomOf(*zone) : nullptr;
    // A room is found only for a zone destination, so the zone is not null here.
    return room && room->GetRoomConductor().IsInZone(zone->zoneName, person.Position());
}

std::optional<Vector3> DestinationConverters::RoomyPointIn(const RoomConductor& room, std::string_view zoneName) const {
    constexpr int draws = 10;
    constexpr float apart = 2, clear = 0.8f; /* metres; more is no better */
    Navigation& navigation = Navigation::Current();
    Vector3 best{};
    // Below any possible score, so the first draw is taken even if it scores 0, and an existing
    // zone always yields a point.
    float mostRoom = -1;
    for (int draw = 0; draw < draws; ++draw) {
        const std::optional<ZonePose> pose = room.GenerateRandomPointInsideZone(zoneName);
        if (!pose) return std::nullopt;
        float nearest = apart;
        // Only the entries filled so far count: after 5 points the first 5. The zeros in the rest
        // would otherwise push people away from the origin.
        for (const Vector3& taken : std::span(lastPoints_).first(std::min(pointsGiven_, lastPoints_.size())))
            nearest = std::min(nearest, glm::distance(taken, pose->position));
        // The clearance is worth at most 0.8, so this product is the best the draw can reach. With
        // the nearest point 1 away that is 0.8, and a best of 1.0 already makes the two mesh
        // queries needless.
        if (nearest * clear <= mostRoom) continue; // no room there could make it the best
        const bool isTaken = !navigation.TakenPlaces(pose->position, clear).empty();
        // A place where someone stands scores 0 and is used only if no draw does better.
        const float roominess = isTaken ? 0 : nearest * navigation.GetMesh().Clearance(pose->position, clear);
        if (roominess <= mostRoom) continue;
        mostRoom = roominess;
        best = pose->position;
    }
    // The array is a ring shared by all rooms: the thirteenth point has index 12 % 12 = 0 and
    // replaces the oldest.
    return lastPoints_[pointsGiven_++ % lastPoints_.size()] = best;
}

std::optional<Vector3> DestinationConverters::GetLookAtPositionFor(const Destination& destination,
                                                                   const ICharacterActor& forActor) const {
    if (const auto* const zone = dynamic_cast<const ZoneDestination*>(&destination)) {
        // The middle is fixed, so looking at a zone neither draws a point nor uses up an entry of
        // lastPoints_. The zone is sought in the actor's own room.
        const std::optional<Vector3> center = forActor.GetRoomConductor()->GetZoneCenter(zone->zoneName);
        if (!center) LogMissingZone(*zone, forActor.PersonInfo().RoomName());
        return center;
    }
    const auto* const goal = dynamic_cast<const EquipmentDestination*>(&destination);
    // With a prefix he looks at the navigation point itself; without one at the piece, not at the
    // spot from which it is approached.
    if (!goal || !goal->navPointNamePrefix.empty()) return PointOf(destination, forActor);
    if (const Handle<IEquipmentActor> piece = equipment->GetEquipmentActor(goal->equipmentId)) return piece->Position();
    Debug::LogError("Equipment actor with id {0} not found! Cannot look at equipment.", goal->equipmentId);
    return std::nullopt;
}

std::optional<ZonePose> DestinationConverters::GetSpawnPositionFor(const Destination& destination,
                                                                   const IRoomView& room) const {
    const RoomConductor& conductor = room.GetRoomConductor();
    if (const auto* const cell = dynamic_cast<const CoordinatesDestination*>(&destination))
        return ZonePose{conductor.CellToWorld(cell->coordinates), TurnOf({0, cell->heading, 0})};
    const auto* const zone = dynamic_cast<const ZoneDestination*>(&destination);
    // Drawn straight from the room, so a spawn point is neither weighed for space nor remembered.
    return zone ? conductor.GenerateRandomPointInsideZone(zone->zoneName) : std::nullopt;
}

}
