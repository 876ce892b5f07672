/*  The pieces of the club's outer wall, and the segments of them that the player paints one by one.  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/gym/building/PaintSteps.h"

namespace Quillfen::Liftora {

class WallPart : public Component {
public:
    BorderSector sector{};
};

/*  It stands at the foot of its segment, on the inner face, below the object that shows the piece. A paint's slots
    colour a part of that piece; a segment with a model of its own also shows the paint's shapes with it.  */
class WallSector : public Component {
public:
    Setting<int> number{this, "number"};
    Setting<std::string> part{this, "part"}; /* empty: the whole piece */
    Setting<float> width{this, "width"};     /* in metres, for the frame around it */

    virtual WallSectorId Id() const { return id_; }
    void InitWith(const BorderSector& sector) { id_ = {number(), sector.position, sector.rotation, sector.type}; }

    /*  The recipe of its paint; empty before the first.  */
    const std::string& Texture() const { return texture_; }
    void SetTexture(std::string recipe);
    /*  False while its wall is open for the camera.  */
    bool IsCurrentlyVisible() const;

private:
    WallSectorId id_;
    std::string texture_;
    Shared<Json> paint_; /* its recipe, kept for the next segment that gets the same */
};

/*  A segment that the scene places by hand, such as the entrance.  */
class PresetWallSector : public WallSector {
public:
    WallSectorId Id() const override { return {number(), {roomBlockX(), roomBlockY()}, rotation(), borderType()}; }

    Setting<Rotation> rotation{this, "rotation"};
    Setting<BorderType> borderType{this, "borderType"};
    Setting<int> roomBlockX{this, "roomBlockX"}, roomBlockY{this, "roomBlockY"};
};

}
