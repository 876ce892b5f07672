/*  Turns named keys into events that templates can wire. The back key, "Cancel", is also told to the whole game when it
    goes up, unless a listener has claimed it: one press closes a window or asks to quit, never both.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/interface/binding/NamedEvent.h"
#include "engine/objects/Setting.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

class ButtonInputHandler : public MediatedView {
public:
    Setting<std::vector<std::string>> buttonNames{this, "buttonNames"};
    NamedEvent<> onButtonHeld{this, "onButtonHeld"};
    NamedEvent<> onButtonDown{this, "onButtonDown"};
    NamedEvent<> onButtonUp{this, "onButtonUp"};

    /*  For a listener that acts on the press: nobody else hears of it from now on.  */
    void Claim();

private:
    void OnStart() override;
    void OnUpdate() override;

    Inject<Signals::CancelButtonPressed> cancelButtonPressed{this};
};

}
