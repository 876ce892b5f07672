/*  Edit mode: the player moves, turns and sells a piece, or places one that he is about to buy. A long press on a piece
    leads into it, and the same finger goes on to drag the piece from cell to cell. Meanwhile the piece carries the
    placement buttons, its room shows the grid, and all other icons and most of the HUD are hidden.

    The logic decides which piece is edited; this neighbour of the equipment presenter shows it.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/LayerMask.h"
#include "game/gym/equipment/IPresentationEquipmentManager.h"
#include "game/ui/overhead/EquipmentPlacementIcon.h"

namespace engine {
class PointerData;
struct Gesture;
}

namespace Quillfen::Liftora {

class EquipmentActor;
class IEquipmentManager;
class PresentationEquipmentManagerGame;
namespace Signals {
class BackButtonClicked;
class UserTappedOnScreen;
}

class EquipmentEditMode : public MediatedView {
public:
    /*  Null while nothing is edited.  */
    EquipmentActor* EditedEquipment() const { return editedEquipment_.Get(); }
    bool IsPreviewing() const { return bool(pendingEquipment_); }

    /*  Enters edit mode, goes on to another piece, or without one leaves it.  */
    void SetEditMode(EquipmentActor* editingCandidate, bool canSellOrStore = false);
    /*  False if the piece cannot be shown or there is no room for it.  */
    bool StartPreview(IEquipmentInfo& equipmentInfo,
                      IPresentationEquipmentManager::OnPreviewComplete onPreviewComplete);
    void EndPreview();
    /*  A guest begins or ends his training on the edited piece.  */
    void UpdateSelling();

    void OnEquipmentPointerDown(int id, PointerData& press);
    /*  A tap on any piece while one is edited: goes on to that one if it can be moved.  */
    void OnEquipmentClick(int id);

private:
    void OnStart() override;
    void OnUpdate() override;
    PresentationEquipmentManagerGame& Presenter() const;

    // Entering and leaving.
    void Enter();
    void Edit(EquipmentActor& actor, bool canSellOrStore);
    void ReleaseEdited(bool staysInEditMode);
    void Exit();
    EquipmentActor* MakePreviewActor(IEquipmentInfo& equipmentInfo) const;

    // The buttons.
    void OnOverheadIconEditEquipmentCancel();
    void OnOverheadIconEditEquipmentConfirm();
    void OnOverheadIconEditEquipmentRotate();
    void OnOverheadIconEditEquipmentSell();
    void FinishEditMode();
    void FinishPreview(std::optional<PlacementInRoom> placement);
    void TryPlacement(PlacementInRoom placement);

    // The finger.
    void OnTap(const Gesture& tap);
    void Refuse();
    Routine PrepareToEditJob(EquipmentActor& candidate);
    void CancelEditPreparation();
    bool LiesOnAnotherUnder(const PointerData& finger) const;
    void Grab();
    void Drag();
    void LetGo();

    Inject<IEquipmentManager> logic{this};
    Inject<Signals::BackButtonClicked> backButtonClicked{this};
    Inject<Signals::UserTappedOnScreen> userTappedOnScreen{this};
    /*  Seconds of a long press: until the wheel shows, and from then on.  */
    Setting<float> startPrepareEditTime{this, "startPrepareEditTime", 0.8f}, startEditTime{this, "startEditTime", 0.8f};
    Setting<Vector4> gridHiddenColor{this, "gridHiddenColor"}, gridActiveColor{this, "gridActiveColor"};
    Setting<float> gridAnimationTime{this, "gridAnimationTime"};
    Setting<LayerMask> equipmentEditingRaycastMask{this, "equipmentEditingRaycastMask"};
    Setting<OverheadIconPrefab> spinningWheelOverheadIcon{this, "spinningWheelOverheadIcon"};
    Setting<OverheadIconPrefab> equipmentPlacementIcon{this, "equipmentPlacementIcon"};

    Handle<EquipmentActor> editedEquipment_;
    Handle<EquipmentActor> pendingEquipment_; /* of a preview, until the logic has sold it or given up */
    IPresentationEquipmentManager::OnPreviewComplete onEquipmentPreviewComplete_;
    EquipmentPlacementIcon::Holder placementIcon_;
    LayerMask originalRaycasterMask_;

    Handle<PointerData> press_;
    Routine editPreparation_;
    Handle<EquipmentActor> wheelOver_;
    OverheadIconInstanceHolderTransform spinningWheel_;
    std::optional<Vector3> editingStartDelta_; /* from the piece to the floor under the finger, while it is dragged */
};

}
