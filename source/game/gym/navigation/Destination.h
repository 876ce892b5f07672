/*  Where the logic sends a person: to a cell, a zone, another person or a piece (EquipmentDestination), never to a
    point of the world. The person's view works out the point.  */
#pragma once

#include "engine/values/Format.h"
#include "game/gym/grid/RoomCoordinates.h"
#include "game/gym/rooms/RoomType.h"

#include <optional>

namespace Quillfen::Liftora {

class Destination {
public:
    explicit Destination(float distanceMultiplier)
        : distanceMultiplier(distanceMultiplier) {}
    virtual ~Destination() = default;

    /*  It may move while somebody walks to it.  */
    virtual bool IsDynamic() const { return false; }
    virtual std::string ToString() const { return "Destination"; }

    /*  He stops so many of the walker's radii beyond the point, or short of it if this is negative.  */
    float distanceMultiplier;
    /*  If he walks to a piece, he takes the nearest of its points whose names begin so.  */
    std::string navPointNamePrefix;
};

/*  A cell of the room in which the person is.  */
class CoordinatesDestination : public Destination {
public:
    explicit CoordinatesDestination(RoomCoordinates coordinates, float headingDegrees = 0, float distanceMultiplier = 0)
        : Destination(distanceMultiplier)
        , coordinates(coordinates)
        , heading(std::trunc(headingDegrees)) {}
    std::string ToString() const override { return Format("Coords: [{0}]:{1}", coordinates.ToString(), heading); }

    RoomCoordinates coordinates;
    float heading; /* of somebody who appears there */
};

class ZoneDestination : public Destination {
public:
    ZoneDestination(std::string zoneName, std::optional<RoomType> roomName, float distanceMultiplier)
        : Destination(distanceMultiplier)
        , zoneName(std::move(zoneName))
        , roomName(roomName) {}
    std::string ToString() const override { return "Zone: [" + zoneName + "]"; }

    std::string zoneName;
    std::optional<RoomType> roomName; /* without one, the first room that has such a zone */
};

class PersonDestination : public Destination {
public:
    PersonDestination(int characterId, float distanceMultiplier)
        : Destination(distanceMultiplier)
        , characterId(characterId) {}
    bool IsDynamic() const override { return true; }
    std::string ToString() const override { return Format("Person: [{0}]", characterId); }

    int characterId;
};

}
