/*  Tells the player once that there will be short breaks from now on.  */
#pragma once

#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class AdsStartPopUpViewModel : public WindowViewModel {
    void OnOk() { ReadyToClose(); }
    Operation onOk_{this, "OnOk", &AdsStartPopUpViewModel::OnOk};
};

class AdsStartPopUpWindow : public WindowOf<AdsStartPopUpViewModel> {
    WindowType GetWindowType() const override { return WindowTypes::AdsStartPopUp(); }
    bool IsPopUp() const override { return true; }
};

}
