/*
 * Keeps a toggle, its two child objects and its group in step. A press or SetOn changes the
 * setting, which calls Turned; that shows the state and asks the group before anybody is told.
 */
#include "engine/interface/widgets/Toggle.h"

#include "engine/interface/widgets/ToggleGroup.h"

namespace engine {

ToggleGroup* Toggle::GetGroup() const {
    const SceneObject* const parent = GetObject().Parent();
    return parent ? parent->Get<ToggleGroup>() : nullptr;
}

void Toggle::OnWake() {
    const ToggleGroup* const group = GetGroup();
    // The group's choice wins over the toggle's own value. The base Set goes past Turned, so
    // neither group nor listeners are called.
    if (group && group->IsChosen(*this) != IsOn()) toggle.Setting<bool>::Set(!IsOn()); // one that came later: no news
    ShowState();
}

void Toggle::OnPress() {
    if (!IsOn() || !GetGroup()) SetOn(!IsOn());
}

void Toggle::Turned() {
    ShowState();
    SizeChanged();
    const bool now = IsOn();
    if (ToggleGroup* const group = GetGroup()) group->OnTurned(*this);
    // The group's listeners may choose another toggle during the call above; the nested Turned has
    // then reported the final state.
    if (IsOn() != now) return; // the group has turned it back, and told so
    WriteBack();
    change(now);
}

void Toggle::ShowState() {
    if (SceneObject* const on = GetObject().Child("On")) on->SetActive(IsOn());
    if (SceneObject* const off = GetObject().Child("Off")) off->SetActive(!IsOn());
}

}
