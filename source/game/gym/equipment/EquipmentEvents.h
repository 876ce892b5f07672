/*  What pieces and their managers announce. A change of state sends its own event, if it has one, after
    EquipmentStateChangedEvent; only "repair required" and "start repair" come before it.  */
#pragma once

#include "engine/container/StaticEvent.h"
#include "game/gym/equipment/EquipmentData.h"

namespace Quillfen::Liftora {

class Equipment;

/*  A piece has been paid for and placed.  */
class EquipDecorPurchase : public StaticEvent<EquipDecorPurchase, const EstateType&> {};
/*  Sends true if the piece comes from a save.  */
class EquipmentBirthEvent : public StaticEvent<EquipmentBirthEvent, Equipment&, bool> {};
/*  Sends the id of the piece.  */
class EquipmentDeathEvent : public StaticEvent<EquipmentDeathEvent, int> {};
/*  Sends the old state, then the new one.  */
class EquipmentStateChangedEvent
    : public StaticEvent<EquipmentStateChangedEvent, Equipment&, EquipmentState, EquipmentState> {};

/*  Sends whether the piece is selected now.  */
class EquipmentSelectionEvent : public StaticEvent<EquipmentSelectionEvent, Equipment&, bool> {};
/*  The selected piece of a friend's gym was tapped again.  */
class EquipmentReselectionEvent : public StaticEvent<EquipmentReselectionEvent, Equipment&> {};
/*  Sends null when the preview ends.  */
class EquipmentPreviewModeChangedEvent : public StaticEvent<EquipmentPreviewModeChangedEvent, Equipment*> {};
/*  Sends the edited piece, or null when edit mode ends; then whether the piece can be sold.  */
class EquipmentEditModeEvent : public StaticEvent<EquipmentEditModeEvent, Equipment*, bool> {};

class EquipmentStartPendingExerciseEvent : public StaticEvent<EquipmentStartPendingExerciseEvent, Equipment&> {};
class EquipmentSwitchPendingExerciseEvent : public StaticEvent<EquipmentSwitchPendingExerciseEvent, Equipment&> {};
class EquipmentCancelPendingExerciseEvent : public StaticEvent<EquipmentCancelPendingExerciseEvent, Equipment&> {};
/*  Sends the piece's animation and its speed.  */
class EquipmentStartExerciseEvent : public StaticEvent<EquipmentStartExerciseEvent, Equipment&, int, float> {};
class EquipmentSwitchExerciseEvent : public StaticEvent<EquipmentSwitchExerciseEvent, Equipment&, int, float> {};
class EquipmentEndExerciseEvent : public StaticEvent<EquipmentEndExerciseEvent, Equipment&> {};

class EquipmentStartUnlockingEvent : public StaticEvent<EquipmentStartUnlockingEvent, Equipment&> {};
class EquipmentAssemblyStartEvent : public StaticEvent<EquipmentAssemblyStartEvent, Equipment&> {};
/*  Sends true if the wait was skipped.  */
class EquipmentAssemblyCompleteEvent : public StaticEvent<EquipmentAssemblyCompleteEvent, Equipment&, bool> {};
class EquipmentAssemblyCompleteConfirmedEvent
    : public StaticEvent<EquipmentAssemblyCompleteConfirmedEvent, Equipment&> {};

class EquipmentRepairRequiredEvent : public StaticEvent<EquipmentRepairRequiredEvent, Equipment&> {};
class EquipmentStartRepairEvent : public StaticEvent<EquipmentStartRepairEvent, Equipment&> {};
class EquipmentEndRepairEvent : public StaticEvent<EquipmentEndRepairEvent, Equipment&> {};
/*  Sends the piece's new level.  */
class EquipmentUpgradedEvent : public StaticEvent<EquipmentUpgradedEvent, Equipment&, int> {};

}
