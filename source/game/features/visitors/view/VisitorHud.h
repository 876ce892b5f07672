/*  The visitors' parts of the HUD: the card of the selected one, the button for their list, and the one that finishes
    them all.  */
#pragma once

#include "game/gym/persons/view/HUDPersonPanel.h"
#include "game/player/economy/Cost.h"
#include "game/ui/hud/HudButton.h"

namespace engine {
class Text;
}

namespace Quillfen::Liftora {

class ILogicPersonManager;
class ISkipAllFeature;
class QuestRewards;
class VisitorQuestLogic;
class VisitorQuestObjectiveLogic;
namespace Signals {
class LevelLoaded;
class LevelUpSignal;
class VisitorQuestsUpdated;
}

class HUDVisitorPanelIcon : public HUDGenericCharacterPanelIcon {
public:
    /*  One that is fulfilled, or no wish at all, cannot be pressed.  */
    void ShowWish(const VisitorQuestObjectiveLogic* wish);
};

class HUDVisitorPanel : public HUDCharacterPanelBase {
public:
    struct Buttons {
        bool btnKickOn = false, btnClaimOn = false;
        bool btnAssignTrainerOn = false, btnTrainerNotAvailable = false, btnNotTrainerWithSkill = false;
        bool workingWithTrainerOn = false;
    };

    /*  The last one is that of all three buttons about a trainer.  */
    Delegate<void()> onKickRequest, onClaimRequest, onAssignTrainer;
    /*  Called with the place of the wish in the quest.  */
    Delegate<void(size_t)> onTaskClick;

    void SetTasks(const VisitorQuestLogic& quest);
    void SetQuestReward(const QuestRewards& value, bool shouldBecomeSprortsman);
    void SetButtons(const Buttons& buttons);

private:
    void OnWake() override;
    HUDVisitorPanelIcon& TaskIcon(size_t at) const;

    Setting<std::string> trainerClientColor{this, "trainerClientColor"};
};

class VisitorQuestsHudButton : public HudWindowOpener {
    WindowType GetWindowType() const override;
    void OnWake() override;

    Setting<Handle<Text>> count{this, "count"};
    Inject<Signals::VisitorQuestsUpdated> visitorQuestsUpdated{this};
};

class SkipAllHudButton : public HudButton {
    int UnlockLvl() const override;
    bool CanBeEnabled() override;
    void OnWake() override;
    void OnClick() override;
    /*  The price is reckoned anew with the next refresh of the HUD, once however much has changed.  */
    void InvalidateCost();

    Setting<Handle<Text>> value{this, "value"};
    Inject<ISkipAllFeature> skipAllFeature{this};
    Inject<ILogicPersonManager> logicPersonManager{this};
    Inject<Signals::LevelUpSignal> levelUp{this};
    Inject<Signals::LevelLoaded> levelLoaded{this};
    std::vector<int> asked_; /* the guests whom the question is about */
};

}
