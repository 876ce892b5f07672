/*
 * Ties the chosen place to the toggles among the children, in both directions. A toggle that turns
 * reports to OnTurned, which sets the place; Chosen then sets every toggle to match. The circle
 * ends because setting a value already held does nothing.
 */
#include "engine/interface/widgets/ToggleGroup.h"

#include "engine/interface/widgets/Toggle.h"

namespace engine {

std::vector<Toggle*> ToggleGroup::Toggles() const {
    std::vector<Toggle*> toggles;
    for (const SceneObject* child : GetObject().Children())
        if (const auto toggle = child->Get<Toggle>()) toggles.push_back(toggle);
    return toggles;
}

bool ToggleGroup::IsChosen(const Toggle& toggle) const { return chosen() >= 0 && PlaceOf(toggle) == chosen(); }

int ToggleGroup::PlaceOf(const Toggle& toggle) const {
    const std::vector<Toggle*> toggles = Toggles();
    // For a toggle that is not among the children this is their number, one past the last place.
    return static_cast<int>(std::ranges::find(toggles, &toggle) - toggles.begin());
}

void ToggleGroup::OnTurned(const Toggle& toggle) {
    if (toggle.IsOn())
        chosen.Set(PlaceOf(toggle));
    else if (IsChosen(toggle))
        chosen.Set(-1);
}

void ToggleGroup::Chosen() {
    const int now = chosen();
    const std::vector<Toggle*> toggles = Toggles();
    // Turns the chosen one on before the others off. Each step reads chosen() anew, so if a
    // listener chooses differently midway, the rest follows the newer choice.
    for (const bool on : {true, false})
        for (int place = 0; Toggle * toggle : toggles)
            if ((place++ == chosen()) == on) toggle->SetOn(on);
    if (chosen() != now) return; // a listener has chosen another one, and told so
    WriteBack();
    change(now);
}

}
