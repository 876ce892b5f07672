/*  On or off. Of its children "On" and "Off" one is active. Setting it by code tells its listeners like a tap, and only
    a change does. Among the toggles of a group at most one is on.

        toggle.change.Add(this, &SettingsWindow::OnMusic);      // void OnMusic(bool on)
        toggle.SetOn(true);  */
#pragma once

#include "engine/interface/widgets/Control.h"

namespace engine {

class ToggleGroup;

class Toggle final : public Control {
public:
    WidgetSetting<bool> toggle{this, "toggle", &Toggle::Turned};
    NamedEvent<bool> change{this, "change"};

    bool IsOn() const { return toggle(); }
    void SetOn(bool on) { toggle.Set(on); }
    /*  None for one that stands alone.  */
    ToggleGroup* GetGroup() const;

protected:
    void OnWake() override;
    /*  The one of a group that is on stays on.  */
    void OnPress() override;

private:
    void Turned();
    void ShowState();
};

}
