/*  A thing of the gym that hands its taps to the hub. Who derives from it says, at its start, which view they are
    about.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/pointer/PointerHandlers.h"
#include "game/ui/input/InteractionHub.h"

namespace Quillfen::Liftora {

template <class TView> class InteractableObject : public MediatedView, public IPointerClick {
public:
    void OnPointerClick(PointerData& pointer) override {
        interactionHub->ReceiveEvent(ClickInteractionEvent<TView>(view, &pointer));
    }

protected:
    Handle<TView> view;

private:
    Inject<InteractionHub> interactionHub{this};
};

}
