/*  The card at the bottom of the HUD that shows the selected sportsman.  */
#pragma once

#include "game/gym/persons/view/HUDPersonPanel.h"
#include "game/ui/views/UIGenericBehaviour.h"

namespace Quillfen::Liftora {

class ICharacterInteractionProvider;
class IPersonInfo;

class SportsmanPanel : public UIGenericBehaviour {
public:
    /*  From now on it shows and hides itself.  */
    void Init(ICharacterInteractionProvider& provider);

private:
    void OnCharacterSelected(IPersonInfo& person, bool focus);
    void Hide();

    PortraitPlace portrait_;
};

}
