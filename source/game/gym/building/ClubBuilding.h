/*  The club's building as it stands in a scene that does not change it: floors and walls of the open blocks, meadows on
    the closed ones. look/scenes/format.md says what its plan holds.  */
#pragma once

#include "engine/templates/TemplateReader.h"
#include "game/gym/grid/BorderBuilder.h"

namespace Quillfen::Liftora {

class ClubBuilding {
public:
    /*  The estate, its club and the plan must outlive it.  */
    ClubBuilding(const Json& estate, const Json& club, const Json& plan);
    TemplateTree Make() const;
    /*  Quarter turns of the roof over a block: its neighbours' roofs look different.  */
    static int RoofTurns(RoomCoordinates block) { return (block.x + 2 * block.y) % 4; }

private:
    void AddWall(TemplateTree& building, const BorderSector& wall) const;
    void AddOpenBlock(TemplateTree& building, RoomCoordinates block) const;
    void AddClosedBlock(TemplateTree& building, RoomCoordinates block) const;
    bool HidesRoom(const BorderSector& wall) const;
    Vector2 MiddleOf(RoomCoordinates block) const;

    const Json &entrance_, &plan_;
    const float cameraYaw_;
    const int metres_; /* of a block's side */
    const bool hasRoofs_;
    OccupationBitMap open_;
};

}
