/*  Tells which toggle of the group on its object has been switched on, by its index. A
    toggle that goes off tells nothing.  */
#pragma once

#include "engine/interface/widgets/ToggleGroup.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ToggleGroupWithEvents : public Component {
public:
    Setting<bool> invertOrder{this, "invertOrder"}; /* they count from the last */
    /*  Both come when the index has changed, in this order.  */
    NamedEvent<> onToggledItemIndexChanging{this, "OnToggledItemIndexChanging"};
    NamedEvent<> onToggledItemIndexChanged{this, "OnToggledItemIndexChanged"};

    int CurrentIndex() const { return currentIndex_; } /* Nothing shipped uses it yet. */
    /*  An index that no toggle has is ignored.  */
    void SetCurrentIndex(int index);
    /*  Call it after the toggles have been exchanged. The index is kept even if no toggle has it.  */
    void ReInitialize(int index); /* Nothing shipped uses it yet. */

private:
    void OnStart() override { Listen(); }
    ToggleGroup& Listen();
    void OnChosen(int place);
    /*  Turns an index into a place among the children, and back.  */
    int Ordered(int number) const;

    Handle<ToggleGroup> group_;
    int currentIndex_ = -1;
};

}
