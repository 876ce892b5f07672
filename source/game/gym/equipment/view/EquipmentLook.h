/*  The looks of a piece: its model, the box in which it is delivered, the barrier around it while it is out of order,
    its tints, and the little movements with which it answers the player. They all happen below the actor's root,
    because whatever moves the root has the navigation mesh rebuilt.  */
#pragma once

#include "engine/drawing/ModelInstance.h"
#include "engine/motion/Tween.h"
#include "game/gym/grid/RoomCoordinates.h"
#include "game/ui/overhead/IWorldPositionProvider.h"

namespace Quillfen::Liftora {

class EquipmentLook : public Component {
public:
    struct DeliveryPrefab {
        RoomCoordinates maxSize;
        bool wallEquipment = false;
        std::string recipe;
        static void Describe(RecordType& record);
    };

    ModelInstance& MainModel() const { return *model(); }
    /*  The height of what is seen now, in metres.  */
    float Height() const { return height_; }

    /*  The box stands in for the model.  */
    void ShowDelivery(bool isInDelivery);
    void ShowRepairMarker(bool isShown);
    void SetLocked(bool isLocked);
    void SetWrongPlacement(bool isWrong);
    /*  The machine works with this animation of its exercises; below 0 it rests.  */
    void SetAnimation(int equipmentAnimation);
    void OpenDoor();

    void Ping();
    void PopIn();
    void Jump();

private:
    const DeliveryPrefab* FindDelivery() const;
    void UpdateTint() const;
    void StopMoving();

    Setting<Handle<ModelInstance>> model{this, "model"}, deliveryImpostor{this, "deliveryImpostor"};
    Setting<Handle<ModelInstance>> repairOrLockedMarker{this, "repairOrLockedMarker"};
    Setting<std::vector<DeliveryPrefab>> deliveryPrefabs{this, "deliveryPrefabs"}; /* the first that fits counts */
    Setting<std::string> repairPrefab{this, "repairPrefab"};                       /* with places for the size */
    Setting<std::string> wrongPlacementMaterialPolicyTag{this, "wrongPlacementMaterialPolicyTag"};
    Setting<std::string> lockedEquipmentMaterialPolicyTag{this, "lockedEquipmentMaterialPolicyTag"};
    Setting<float> selectionPingScale{this, "selectionPingScale", 1}, selectionPingTime{this, "selectionPingTime"};
    Setting<float> popScale{this, "popScale", 1}, popTime{this, "popTime"};
    Setting<float> upgradePingScale{this, "upgradePingScale", 1}, upgradePingJump{this, "upgradePingJump"};
    Setting<float> upgradePingTime{this, "upgradePingTime"};

    float height_ = 0;
    Tween scale_, jump_;
    bool isLocked_ = false, isWrong_ = false;
};

/*  Sits on the actor's root: its icons hang over the model, or over the box.  */
class EquipmentOverheadWorldPositionProvider : public Component, public IWorldPositionProvider {
    Vector3 CalculatePosition() const override;

    Setting<Handle<EquipmentLook>> look{this, "look"};
    Setting<bool> useBottomPoint{this, "useBottomPoint"};
    Setting<Vector3> positionOffset{this, "positionOffset", Vector3(0)};
};

}
