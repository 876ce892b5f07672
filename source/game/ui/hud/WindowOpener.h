/*  Stands on a button outside the HUD's rule, and tells its owner which window a press asks for.
    Nothing shipped uses it yet.  */
#pragma once

#include "engine/interface/widgets/Button.h"
#include "game/ui/windows/WindowTypeNames.h"

namespace Quillfen::Liftora {

class WindowOpener : public Component {
public:
    Setting<WindowType> type{this, "Type"};
    std::shared_ptr<const IWindowOptions> options;
    Event<WindowType, std::shared_ptr<const IWindowOptions>> windowRequested;

private:
    void OnStart() override {
        GetObject().Get<Button>()->press.Add(this, [this] { windowRequested(type(), options); });
    }
};

}
