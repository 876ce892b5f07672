/*  Lets a button of a template show a fixed message in the confirm pop-up. Nothing shipped uses it yet.  */
#pragma once

#include "game/core/localization/Loc.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

class UIObjLocalizedCustomMessage : public Component {
public:
    Setting<std::string> locHeaderId{this, "locHeaderId"};
    Setting<std::string> locMessageId{this, "locMessageId"};
    Setting<bool> canShowMessage{this, "canShowMessage", true};

    void ShowMessage() {
        if (canShowMessage()) GUIRoot::View<ConfirmWnd>().OnCustom({Loc::Get(locHeaderId()), Loc::Get(locMessageId())});
    }

private:
    Operation showMessage_{this, "ShowMessage", &UIObjLocalizedCustomMessage::ShowMessage};
};

}
