/*  What the interaction hub hears of pieces.  */
#pragma once

#include "game/gym/equipment/IEquipmentActor.h"
#include "game/ui/input/InteractableObject.h"

namespace Quillfen::Liftora {

/*  Sits on an actor's object and hands its taps to the hub.  */
class EquipmentInteractable : public InteractableObject<IEquipmentActor> {
    void OnStart() override { view = GetObject().Get<IEquipmentActor>(); }
};

/*  A piece has been selected.  */
struct EquipmentClickedInteractionEvent : IInteractionEvent {
    explicit EquipmentClickedInteractionEvent(Handle<IEquipmentActor> view)
        : view(std::move(view)) {}
    Handle<IEquipmentActor> view;
};

/*  The player has picked an exercise of the selected machine.  */
struct ExerciseSelectorClickInteractionEvent : IInteractionEvent {
    ExerciseSelectorClickInteractionEvent(Handle<IEquipmentActor> view, int tier)
        : view(std::move(view))
        , tier(tier) {}
    Handle<IEquipmentActor> view;
    int tier; /* from 0 */
};

}
