/*  Shows the quest board in the street: a plank for each quest and an icon above them. It opens the board's window,
    keeps it up to date, and answers its buttons.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/features/sport/lanequests/SportLaneQuestLogic.h"
#include "game/gym/world/FeatureOpener.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

class PlayerActivity;
class SportLaneQuestWindow;
class SportsmenEvaluator;
class TweenTransform;
class UIBaseView;

class SportLaneQuestPresenter : public BasePresenterOf<ISportLaneQuestPresenter, SportLaneQuestLogic>,
                                public ISportLaneQuestPresenter {
public:
    static constexpr const char* SportLaneQuestBoardTag = "SportLaneQuestBoard";

    void Subscribe(SportLaneQuestLogic&) override;
    /*  Called by a tap on the board or on its icon.  */
    void OnShowByCityClick();
    void UpdateBoardPlanks();

    /*  None while it is closed.  */
    const Handle<SportLaneQuestWindow>& OpenedWindow() const { return openedWindow_; }
    bool WindowIsOpened() const { return bool(openedWindow_); }

private:
    /*  The places in a plank's table of tweens.  */
    enum class PlankLook { Bare, Ready, Wanting };

    void FindBoard();
    PlankLook LookOfPlank(int index) const;
    void UpdateOverheadUI();
    /*  Any number of reasons within a frame make one refresh.  */
    void ScheduleUpdateQuestView();
    void UpdateQuestView();

    void OnWindowOpened(WindowType type, UIBaseView& view);
    void Claim();
    Task<> ClaimWithPurchase(int index, std::vector<SportsmanCostUnit> shortage);
    void PerformClaim(int index, std::span<const SportsmanCostUnit> bought);
    void TrySkipCooldown();

    Setting<OverheadIconPrefab> overheadIcon{this, "overheadIcon"};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<PlayerActivity> playerActivity{this};
    Inject<SportsmenEvaluator> evaluator{this};
    Inject<Signals::GameStarted> gameStarted{this};

    struct Plank {
        Handle<TweenTransform> tweens;
        std::optional<PlankLook> look = {};
    };
    std::vector<Plank> questPlanksOnBoard_;
    SingleActionIcon::Holder icon_;
    Handle<SportLaneQuestWindow> openedWindow_;
    bool isUpdateScheduled_ = false;
};

/*  Stands on the board's object.  */
class SportLaneQuestWindowOpener : public FeatureOpener {
    void OnClick() override;
};

}
