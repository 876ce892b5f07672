/*  The list of the gym's trainers, and the card of the selected one on the HUD. The presenter fills both.  */
#pragma once

#include "game/features/trainers/TrainingClientLogic.h"
#include "game/gym/persons/view/HUDPersonPanel.h"
#include "game/player/economy/Cost.h"
#include "game/ui/lists/ViewList.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class IPersonTrainerInfo;

/*  One place for a guest.  */
class TrainerClientInfoView : public UIGenericBehaviour {
public:
    /*  A place that no level opens is hidden.  */
    void Show(const TrainingClientLogic& slot);
};

class TrainersViewItem : public UIBaseViewListItem {
public:
    enum class ViewMode { Hire, Info, Locked };
    /*  What he says to the guest whom the player is about to hand over.  */
    enum class Offer { None, CanAssign, SkillTooLow };

    Delegate<void()> actionHire, actionAssign, actionLevelUp, actionShowInfo;

    void ShowTrainer(const IPersonTrainerInfo& trainer, const std::string& name, Offer offer, int neededLevel);
    /*  Only the next trainer has a price, and a button.  */
    void ShowHire(const std::optional<Cost>& hirePrice);
    void ShowLocked(int levelUnlock);
    /*  Call it after one of the above; a locked row has no place for a portrait.  */
    void SetPortrait(CharacterPortrait* portrait);

private:
    void OnWake() override;
    void SetMode(ViewMode mode);

    ViewMode mode_ = ViewMode::Locked;
    PortraitPlace portraitInfo_, portraitHire_;
};

class TrainersViewList : public UIViewList<TrainersViewItem> {
    void OnWake() override { SetRoot(GetObject()); }
};

class TrainersView : public UIBaseView, public IReopenable {
public:
    WindowType GetWindowType() const override { return WindowTypes::Trainers(); }
    TrainersViewList& List() const { return *GenericView()->GetComponent<TrainersViewList>("items"); }
};

class HUDTrainerPanel : public HUDCharacterPanelBase {
public:
    Delegate<void()> onOpenTrainersView, onLevelUpClick, onInfoClick;

    void ShowTrainer(const IPersonTrainerInfo& trainer, const std::string& name);
    static void PlayLvlUpAnim(CharacterPortrait& portrait);

private:
    void OnWake() override;
};

}
