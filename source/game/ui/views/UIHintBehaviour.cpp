/*
 * Wires a button's press and release to the shared tooltip, which each press fills anew from the
 * settings.
 */
#include "game/ui/views/UIHintBehaviour.h"

namespace Quillfen::Liftora {

void UIHintBehaviour::OnWake() {
    down.Add(this, &UIHintBehaviour::ShowTooltip);
    up.Add(this, &UIHintBehaviour::HideTooltip);
}

void UIHintBehaviour::ShowTooltip() {
    const Handle<ITooltipView> tooltip = TooltipHolder::tooltip;
    // One text is enough; an empty one is passed on too, replacing what another button set.
    if (!tooltip || (title().empty() && desc().empty())) return;
    tooltip->SetTitle(title());
    tooltip->SetDescription(desc());
    tooltip->SetDelay(delay());
    tooltip->Show(customTransform() ? *customTransform() : GetObject(), false);
}

void UIHintBehaviour::HideTooltip() {
    if (TooltipHolder::tooltip) TooltipHolder::tooltip->Hide();
}

}
