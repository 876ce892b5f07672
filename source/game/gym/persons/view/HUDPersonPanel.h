/*  The card at the bottom of the HUD that shows who is selected. It has a part for a visitor and one for a trainer;
    their features show and fill them, and both go when the selection ends.  */
#pragma once

#include "engine/interface/widgets/WidgetSurface.h"
#include "engine/objects/Operation.h"
#include "game/ui/views/UIGenericBehaviour.h"

namespace engine {
class Icon;
}

namespace Quillfen::Liftora {

class CharacterPortrait;
class IPersonManager;
class Person;
namespace Signals {
class SelectPersonSignal;
}

/*  An icon that shows the live portrait of one person at a time.  */
class PortraitPlace {
public:
    /*  Shows the portrait in the first icon below the holder. None empties it.  */
    void Show(CharacterPortrait* portrait, const SceneObject& holder);

private:
    Handle<CharacterPortrait> shown_;
};

/*  Each button does what stands in its action when it is pressed.  */
template <class Owner>
void WireButtons(Owner* owner, std::initializer_list<std::pair<std::string_view, Delegate<void()>*>> actions) {
    for (const auto& [alias, action] : actions)
        owner->GenericView()->SetButtonCallback(alias, owner, [action](Owner*) {
            if (*action) (*action)();
        });
}

class HUDCharacterPanelBase : public UIGenericBehaviour {
public:
    void SetPersonName(std::string name) { GenericView()->SetText("personName", std::move(name)); }
    void SetPortrait(CharacterPortrait* portrait);
    /*  A colour of the tokens; an empty one is that of the template.  */
    void SetBgColor(std::string color);
    void OnCharacterDeselected();

private:
    PortraitPlace portrait_;
};

class HUDPersonPanel : public MediatedView {
public:
    Setting<Handle<HUDCharacterPanelBase>> visitor{this, "visitor"}, trainer{this, "trainer"};
    Setting<Handle<SceneObject>> overlappingObjToHide{this, "overlappingObjToHide"};

    void ShowVisitor() { ShowOnly(visitor()); }
    void ShowTrainer() { ShowOnly(trainer()); }
    void OnCharacterDeselected() { ShowOnly(nullptr); }
    void OnCloseCLicked();

private:
    void OnStart() override;
    void ShowOnly(const Handle<HUDCharacterPanelBase>& shown);

    Operation onCloseCLicked_{this, "OnCloseCLicked", &HUDPersonPanel::OnCloseCLicked};
    Inject<IPersonManager> personManager{this};
    Inject<Signals::SelectPersonSignal> selectPerson{this};
};

/*  One task on such a card: a picture with its tier and stars, and how much of it is done.  */
class HUDGenericCharacterPanelIcon : public UIGenericBehaviour {
public:
    struct Content {
        std::string sprite;
        int tier = 0, stars = 0;
        int done = 0, goal = 0;
    };

    /*  None leaves the place empty.  */
    void Show(const std::optional<Content>& task);

private:
    Setting<std::string> enabledColor{this, "enabledColor"}, emptyColor{this, "emptyColor"};
    /*  The colour of the ring, by the number of stars.  */
    Setting<std::string> starRings[4]{
        {this, "star0Sprite"}, {this, "star1Sprite"}, {this, "star2Sprite"}, {this, "star3Sprite"}};
    Setting<float> starRingWidth{this, "starRingWidth"};
};

}
