/*  A second figure of a person, which no camera sees and which an icon of the interface shows alive.

        if (CharacterPortrait* portrait = actor.GetPortrait()) portrait->Show(holder);  */
#pragma once

#include "engine/objects/Component.h"
#include "game/Common.h"

#include <memory>

namespace engine {
class Icon;
}

namespace Quillfen::Liftora {

class CharacterBodyController;
struct PersonAppearance;
struct RuntimeCharacterSetupData;

class CharacterPortrait : public Component {
public:
    /*  It lives as long as its parent, unless its object is destroyed earlier. None if the setup has no portrait.  */
    static CharacterPortrait* Create(std::shared_ptr<const RuntimeCharacterSetupData> setup, SceneObject& parent,
                                     const PersonAppearance& appearance);

    /*  Several icons can show it at once.  */
    void Show(Icon& icon);
    /*  Takes it out of that icon, or out of all.  */
    void Hide(Icon& icon);
    void Hide();
    CharacterBodyController& BodyController() const;

private:
    void OnDestroyed() override { Hide(); }

    std::vector<Handle<Icon>> icons_;
};

}
