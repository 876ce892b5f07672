/*
 * Translates between places in a ToggleGroup and indices that may count from the last toggle.
 * Every entry goes through Listen, which finds the group and subscribes to it once, so an index
 * may be set before OnStart.
 */
#include "game/ui/widgets/ToggleGroupWithEvents.h"

namespace Quillfen::Liftora {

ToggleGroup& ToggleGroupWithEvents::Listen() {
    if (!group_) {
        group_ = &GetObject().GetOrAdd<ToggleGroup>();
        group_->change.Add(this, &ToggleGroupWithEvents::OnChosen);
        if (group_->chosen() >= 0) currentIndex_ = Ordered(group_->chosen());
    }
    return *group_;
}

int ToggleGroupWithEvents::Ordered(int number) const {
    // Its own inverse: of 4 toggles, 1 becomes 2 and 2 becomes 1.
    return invertOrder() ? static_cast<int>(group_->Toggles().size()) - 1 - number : number;
}

void ToggleGroupWithEvents::SetCurrentIndex(int index) {
    ToggleGroup& group = Listen();
    if (index >= 0 && index < std::ssize(group.Toggles())) group.chosen.Set(Ordered(index));
}

void ToggleGroupWithEvents::ReInitialize(int index) {
    Listen().chosen.Set(-1);
    SetCurrentIndex(index);
    currentIndex_ = index;
}

void ToggleGroupWithEvents::OnChosen(int place) {
    if (place < 0 || Ordered(place) == currentIndex_) return;
    // Stored before the events, so that their listeners already read the new index.
    currentIndex_ = Ordered(place);
    onToggledItemIndexChanging();
    onToggledItemIndexChanged();
}

}
