/*  A line of help that floats over the gym's interface until it is tapped, and the component that puts one there. Both
    are driven by templates.  */
#pragma once

#include "engine/objects/Operation.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class HintWindow : public Component {
    void KillWindow() { GetObject().Destroy(); }

    Operation killWindow_{this, "KillWindow", &HintWindow::KillWindow};
};

/*  Puts a hint on the screen when a template's wire calls it. Nothing shipped uses it yet.  */
class ShowHintWindow : public Component {
public:
    Setting<Handle<SceneObject>> hintWindow{this, "hintWindow"};
    Setting<std::string> message{this, "message"}; /* a key of the localisation */

    /*  Each call adds one more hint.  */
    void DisplayHintMessage();

private:
    Operation displayHintMessage_{this, "DisplayHintMessage", &ShowHintWindow::DisplayHintMessage};
};

}
