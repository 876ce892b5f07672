/*  What the equipment manager asks of its presenter, and tells it. Pieces go by their ids.  */
#pragma once

#include "engine/objects/Delegate.h"
#include "engine/values/Collections.h"
#include "game/gym/equipment/EquipmentData.h"

namespace Quillfen::Liftora {

class IEquipmentInfo;

class IPresentationEquipmentManager {
public:
    /*  It is called with the place that the player has chosen, or with none if he gave up.  */
    using OnPreviewComplete = Delegate<void(std::optional<PlacementInRoom>)>;
    virtual ~IPresentationEquipmentManager() = default;

    /*  The fixed places of the scene.  */
    virtual Map<StaticEquipmentID, StaticEquipmentInfo> GetStaticEquipmentList() = 0;
    virtual void CreateEquipmentRequest(int id, IEquipmentInfo& equipmentInfo) = 0;
    virtual void BindStaticEquipmentRequest(int id, const StaticEquipmentID& place, IEquipmentInfo& equipmentInfo) = 0;
    virtual void DestroyEquipmentRequest(int id) = 0;

    virtual void EquipmentStartExerciseRequest(int id, int exerciseAnimation) = 0;
    virtual void EquipmentSwitchExerciseRequest(int id, int exerciseAnimation) = 0;
    virtual void EquipmentEndExerciseRequest(int id) = 0;

    virtual void OnSetSelectionEvent(int id, bool selected) = 0;
    virtual void OnEquipmentStateChangedEvent(int id, EquipmentState oldState, EquipmentState newState) = 0;
    virtual void OnEquipmentStartUnlockingEvent(int id) = 0;
    virtual void OnEquipmentAssemblyStartEvent(int id) = 0;
    virtual void OnEquipmentRepairRequiredEvent(int id) = 0;
    virtual void OnEquipmentEndRepairEvent(int id) = 0;
    virtual void OnEquipmentUpgradedEvent(int id, int upgradeLevel) = 0;

    // In the player's own gym.
    /*  Lets the player place a piece that he is about to buy. False if that cannot begin; else it calls back once.  */
    virtual bool EquipmentStartPreviewModeRequest(IEquipmentInfo&, OnPreviewComplete) { return false; }
    virtual void EquipmentEndPreviewModeRequest() {}
    /*  -1 ends edit mode.  */
    virtual void OnSetEditModeEvent(int /*id*/, bool /*canSellOrStore*/) {}
    virtual void OnEquipmentAssemblyCompleteEvent(int /*id*/, bool /*skipped*/) {}
    virtual void OnEquipmentAssemblyCompleteConfirmedEvent(int /*id*/) {}
    virtual void OnEquipmentStartRepairEvent(int /*id*/) {}

    // In a friend's gym.
    virtual void OnReselectEvent(int /*id*/) {}
};

}
