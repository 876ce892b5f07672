/*
 * Reports an event without listeners as not heard, so PointerSystem::Each passes over this
 * component for that notice and PointerSystem::ReceiverOf can go on to the parent.
 */
#include "engine/pointer/PointerTrigger.h"

namespace engine {

void PointerTrigger::Clear() {
    for (Event<PointerData&>* const event : {&down, &up, &click, &exit, &drag}) event->Clear();
}

bool PointerTrigger::Hears(PointerNotice notice) const {
    switch (notice) {
    case PointerNotice::Down: return !down.IsEmpty();
    case PointerNotice::Up: return !up.IsEmpty();
    case PointerNotice::Click: return !click.IsEmpty();
    case PointerNotice::Exit: return !exit.IsEmpty();
    case PointerNotice::Drag: return !drag.IsEmpty();
    default: return false;
    }
}

}
