/*  Keeps at most one of the toggles among its children on, and knows which.

        tabs.change.Add(this, &BankWindow::OnTab);       // void OnTab(int place)
        tabs.chosen.Set(2);                              // -1: none  */
#pragma once

#include "engine/interface/binding/NamedEvent.h"
#include "engine/interface/widgets/Widget.h"

namespace engine {

class Toggle;

class ToggleGroup : public Widget {
public:
    WidgetSetting<int> chosen{this, "chosen", &ToggleGroup::Chosen, -1};
    NamedEvent<int> change{this, "change"};

    /*  Its toggles, the inactive ones too.  */
    std::vector<Toggle*> Toggles() const;
    bool IsChosen(const Toggle& toggle) const;

private:
    friend class Toggle;
    void OnTurned(const Toggle& toggle);
    void Chosen();
    int PlaceOf(const Toggle& toggle) const;
};

}
