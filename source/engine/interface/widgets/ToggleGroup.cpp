#include "engine/interface/widgets/ToggleGroup.h"

#include "engine/interface/widgets/Toggle.h"

namespace engine {

std::vector<Toggle*> ToggleGroup::Toggles() const {
    std::vector<Toggle*> toggles;
    for (const SceneObject* child : GetObject().Children())
        if (auto* const toggle = child->Get<Toggle>()) toggles.push_back(toggle);
    return toggles;
}

bool ToggleGroup::IsChosen(const Toggle& toggle) const {
    const std::vector<Toggle*> toggles = Toggles();
    const auto place = static_cast<size_t>(chosen());
    return chosen() >= 0 && place < toggles.size() && toggles[place] == &toggle;
}

void ToggleGroup::OnTurned(const Toggle& toggle) {
    const std::vector<Toggle*> toggles = Toggles();
    const auto place = static_cast<int>(std::ranges::find(toggles, &toggle) - toggles.begin());
    if (toggle.IsOn())
        chosen.Set(place);
    else if (chosen() == place)
        chosen.Set(-1);
}

void ToggleGroup::Chosen() {
    const int now = chosen();
    const std::vector<Toggle*> toggles = Toggles();
    for (const bool on : {true, false})
        for (Toggle* toggle : toggles)
            if (IsChosen(*toggle) == on) toggle->SetOn(on);
    if (chosen() != now) return; // a listener has chosen another one, and told so
    WriteBack();
    change(now);
}

}
