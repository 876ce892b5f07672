/*  Something to press. A greyed one gives way a little and springs back, and PointerSystem tells of it.  */
#pragma once

#include "engine/interface/widgets/Control.h"

namespace engine {

class Button : public Control {
public:
    WidgetSetting<bool> button{this, "button", &Button::LookChanged, true}; /* false while it cannot be pressed */
    /*  While what it has started is under way, it keeps its size and colour, shows the template "BusyDots" in place of
        its content, and takes no taps.  */
    WidgetSetting<bool> busy{this, "busy", &Button::ShowBusy};
    /*  It takes something from the player, and may come up where another button was. So PointerSystem gives it no
        click that follows another one in the same place.  */
    WidgetSetting<bool> spends{this, "spends", &Button::LookChanged};
    /*  What a tap sounds like, by the name of an effect. Empty for one whose work is heard by itself.  */
    WidgetSetting<std::string> sound{this, "sound", &Button::LookChanged, "tap"};

    bool CanBeUsed() const override { return button() && !busy() && Control::CanBeUsed(); }
    /*  What is drawn in place of its children; none unless it is busy.  */
    const SceneObject* BusySign() const { return busy() ? busySign_.Get() : nullptr; }

protected:
    void OnEnabled() override { ShowBusy(); }

private:
    void OnRefusedTap() override;
    void ShowBusy();

    Handle<SceneObject> busySign_;
};

}
