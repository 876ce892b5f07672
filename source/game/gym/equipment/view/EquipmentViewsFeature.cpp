/*
 * Makes the equipment view classes known to the object system under fixed text names: the two
 * equipment managers, edit mode, what sits on a piece, and the interface panels with their icons
 * and view models. The names are written out in full and do not follow from the C++ ones. Defining
 * the feature only stores a pointer to RegisterClasses; nothing is registered until that function
 * is called.
 */
#include "game/core/framework/Feature.h"
#include "game/gym/editmode/EquipmentEditMode.h"
#include "game/gym/equipment/view/EquipmentInteractions.h"
#include "game/gym/equipment/view/EquipmentLook.h"
#include "game/gym/equipment/view/ExerciseSelectorPanel.h"
#include "game/gym/equipment/view/FriendRepairPanel.h"
#include "game/gym/equipment/view/PresentationEquipmentManagerDemo.h"
#include "game/gym/equipment/view/PresentationEquipmentManagerGame.h"
#include "game/gym/equipment/view/RepairPanel.h"
#include "game/gym/equipment/view/UpgradeEquipmentView.h"

namespace Quillfen::Liftora {

namespace {
// The text before the class name varies from entry to entry, even between classes of one header,
// so it cannot be worked out from a neighbour. Renaming a C++ class does not require a new string
// here, and changing a string changes the name by which the class is registered.
void RegisterClasses() {
    Register<PresentationEquipmentManagerGame>("Quillfen.Liftora.Estate.View.PresentationEquipmentManagerGame");
    Register<PresentationEquipmentManagerDemo>("Quillfen.Liftora.Estate.PresentationEquipmentManagerDemo");
    Register<EquipmentEditMode>("Quillfen.Liftora.Estate.View.EquipmentEditMode");

    Register<EquipmentActor>("Quillfen.Liftora.Estate.ViewActors.EquipmentActor");
    Register<EquipmentLook>("Quillfen.Liftora.Estate.ViewActors.EquipmentLook");
    Register<EquipmentInteractable>("Quillfen.Liftora.View.Actors.EquipmentInteractable");
    // The two concrete markers are registered, but not their common base EquipmentMarker, which
    // has the colours and the gap that both inherit.
    Register<EquipmentSelectionMarker>("Quillfen.Liftora.View.Actors.Helpers.EquipmentSelectionMarker");
    Register<EquipmentMovementMarker>("Quillfen.Liftora.View.Actors.Helpers.EquipmentMovementMarker");
    Register<EquipmentActorEventsHandler>("Quillfen.Liftora.View.Actors.Events.EquipmentActorEventsHandler");
    Register<EquipmentOverheadWorldPositionProvider>(
        "Quillfen.Liftora.View.Actors.OverheadUI.EquipmentOverheadWorldPositionProvider");

    Register<ExerciseSelectorPanel>("Quillfen.Liftora.Club.UI.ExerciseSelectorPanel");
    Register<ExerciseSelectorIcon>("Quillfen.Liftora.Club.UI.ExerciseSelectorIcon");
    Register<UpgradeEquipmentIcon>("Quillfen.Liftora.Club.UI.UpgradeEquipmentIcon");
    Register<UpgradeEquipmentView>("Quillfen.Liftora.View.UI.UpgradeEquipmentView");
    Register<TierIconRewardView>("Quillfen.Liftora.View.UI.TierIconRewardView");
    Register<RepairPanel>("Quillfen.Liftora.View.UI.HUD.Repair.RepairPanel");
    Register<RepairPanelViewModel>("Quillfen.Liftora.View.UI.HUD.Repair.RepairPanelViewModel");
    Register<FriendRepairPanel>("Quillfen.Liftora.View.UI.HUD.Repair.FriendRepairPanel");
    Register<FriendRepairPanelViewModel>("Quillfen.Liftora.View.UI.HUD.Repair.FriendRepairPanelViewModel");
}
}

// The extern is needed: a const object at namespace scope is otherwise visible only within its own
// source file, and no other could link to the feature.
extern const Feature equipmentViewsFeature{.registerClasses = RegisterClasses};

}
