/*  The window of the headquarters: three cards that lead to the trainers, the leaderboard and the achievements.  */
#pragma once

#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypeNames.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class ILeaderboards;
class IPlayerProfileManager;
class IRankAchievements;
class ITrainers;
namespace Signals {
class LevelUpSignal;
class WindowRequestSignal;
}

/* Whoever opens the window may pass this along; without it no new trainers are announced. */
struct HqWindowOptions : IWindowOptions {
    bool newTrainersAvailable = false;
};

/* One card. It knows which window it stands for but does not open it: a click only raises
   clickAction with that type, and the owner of the card decides what follows. */
class HqCategoryViewModel : public Component {
public:
    Setting<WindowType> windowToOpen{this, "windowToOpen"};
    Event<WindowType> clickAction;

    void SetLock(bool locked, std::string_view lockedTextLocKey, int unlockLevel);

private:
    void OnClickAction();

    Property<bool> isLocked{this, "IsLocked"};
    Property<std::string> unlockString{this, "UnlockString"};
    Operation onClickAction_{this, "OnClickAction", &HqCategoryViewModel::OnClickAction};
};

/* Reaches its cards through the object tree, so a card added below it is clickable and counts for
   LeadsTo() without a change here. Only a card with a lock needs a handle of its own. */
class HqViewModel : public WindowViewModel {
public:
    Property<bool> newTrainersAvailable{this, "NewTrainersAvailable"};

    bool LeadsTo(WindowType window) const;

private:
    void OnWake() override;
    void UpdateValues();

    /* These three are set in OnWake() and must be there before UpdateValues() runs. */
    Property<Handle<HqCategoryViewModel>> staffViewModel{this, "StaffViewModel"};
    Property<Handle<HqCategoryViewModel>> leaderboardViewModel{this, "LeaderboardViewModel"};
    Property<Handle<HqCategoryViewModel>> achievementsViewModel{this, "AchievementsViewModel"};
    Property<bool> unclaimedAchievements{this, "UnclaimedAchievements"};
    Property<std::string> unclaimedAchievementsFormat{this, "UnclaimedAchievementsFormat"};

    Inject<Signals::WindowRequestSignal> windowRequest{this};
    Inject<Signals::LevelUpSignal> levelUpSignal{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<ITrainers> logicTrainers{this};
    Inject<ILeaderboards> leaderboards{this};
    Inject<IRankAchievements> logicRankAchievements{this};
};

/* Passes the options on to the view model and answers LeadsTo() from the cards, so the way back
   follows what the window really offers instead of a second list. */
class HqWindow : public WindowOf<HqViewModel, HqWindowOptions>, public IReopenable {
    WindowType GetWindowType() const override { return WindowTypes::HQ(); }
    bool LeadsTo(WindowType next) const override { return viewModel->LeadsTo(next); }
    void ParseOptions(const HqWindowOptions& options) override {
        viewModel->newTrainersAvailable.Set(options.newTrainersAvailable);
    }
};

}
