/*  The machines and other pieces of the gym, as other features see them.  */
#pragma once

#include "game/gym/equipment/EquipmentData.h"

namespace Quillfen::Liftora {

class IEquipmentManager {
public:
    virtual ~IEquipmentManager() = default;

    /*  A fixed place of that room where such a piece waits to be bought.  */
    virtual std::optional<StaticEquipmentID> FindAvailableLockedStaticEquipment(RoomType room,
                                                                                int estateTypeId) const = 0;
    /*  The id of the piece that stands there.  */
    virtual int FindStaticEquipmentInRoom(const StaticEquipmentID& place) const = 0;
};

/*  What shows a piece.  */
class IEquipmentActor {
public:
    virtual ~IEquipmentActor() = default;
    virtual Vector3 Position() const = 0;
};

/*  The presenter of all pieces.  */
class IEquipmentInteractionProvider {
public:
    virtual ~IEquipmentInteractionProvider() = default;
    virtual Handle<IEquipmentActor> GetEquipmentActor(int equipmentId) const = 0;
};

}
