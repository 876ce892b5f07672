/*
 * Keeps the handlers sorted by falling priority and offers them an event until one answers false.
 * Chains come first and do not stop the handlers. Both loops run over copies, so a callee may
 * change the lists.
 */
#include "game/ui/input/InteractionHub.h"

#include "game/ui/input/Selector.h"

#include <algorithm>

namespace Quillfen::Liftora {

/*  The handler goes behind those of the same priority.  */
void InteractionHub::Add(Handler handler) {
    Remove(handler.offer);
    const auto isAfter = [](int priority, const Handler& other) { return priority > other.rules.priority; };
    // Among 20, 10 and 10, a new 15 lands after the 20 and a new 10 at the end.
    const auto place = std::upper_bound(handlers_.begin(), handlers_.end(), handler.rules.priority, isAfter);
    handlers_.insert(place, std::move(handler));
}

void InteractionHub::Remove(const Offer& offer) {
    std::erase_if(handlers_, [&offer](const Handler& handler) { return handler.offer == offer; });
}

bool InteractionHub::IsOn(const Handler& handler) const {
    const auto& selectable = handler.rules.whenSelected;
    // A rule that names a selectable which is gone counts as unmet, unlike no rule at all.
    if (!handler.offer || (selectable && !(*selectable && selector->IsSelected(**selectable)))) return false;
    return std::ranges::all_of(handler.rules.when, [](const auto& holds) { return holds(); });
}

void InteractionHub::ReceiveEvent(const IInteractionEvent& event) {
    for (const Handle<IInteractionChain>& chain : std::vector(chains_))
        if (chain && chain->TryProcess(event)) break;
    std::erase_if(handlers_, [](const Handler& handler) { return !handler.offer; });
    // The kind is checked first because the wrapped call casts to a reference, which throws on
    // another kind.
    for (const Handler& handler : std::vector(handlers_))
        if (handler.isOfKind(event) && IsOn(handler) && !handler.offer(event)) return;
}

}
