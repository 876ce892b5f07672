/*  The presenter of all pieces, as other views see it. It is their neighbour, and is bound in the
    gym's context from its start on.  */
#pragma once

#include "engine/values/Collections.h"
#include "game/gym/equipment/IEquipmentActor.h"

namespace Quillfen::Liftora {

class IEquipmentInteractionProvider {
public:
    virtual ~IEquipmentInteractionProvider() = default;

    /*  The actors of all pieces that are shown.  */
    virtual std::vector<IEquipmentActor*> Actors() const = 0;
    /*  None for a piece that is not shown.  */
    virtual Handle<IEquipmentActor> GetEquipmentActor(int equipmentId) const = 0;
    virtual Handle<IEquipmentActor> ActorOf(const IEquipmentInfo& equipment) const = 0;

    /*  -1 for none.  */
    virtual int SelectedEquipmentId() const = 0;
    virtual int EditingEquipmentId() const = 0;
    virtual bool IsInEditMode() const = 0;

    virtual void SelectEquipmentRequest(int equipmentId, bool allowDeselectionIfSelected) = 0;
    virtual void DeselectEquipmentRequest() = 0;
    virtual void DeselectEquipmentIfSelectedRequest(int equipmentId) = 0;

    Event<int, IEquipmentInfo&> onEquipmentSelected;
    Event<int> onEquipmentDeselected, onEquipmentDestroyed;
};

}
