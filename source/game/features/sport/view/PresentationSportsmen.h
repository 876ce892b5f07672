/*  Shows the bench: its counter on the HUD, its list, the offer of a longer one, and the warning when it is full. It
    also answers the HUD's button of the sport club.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/features/sport/LogicSportsmen.h"

namespace Quillfen::Liftora {

class LogicSportAgency;
class SportsmenView;
class SportsmenViewItem;
namespace Signals {
class GameStarted;
}

class PresentationSportsmen : public BasePresenterOf<IPresentationSportsmen, LogicSportsmen>,
                              public IPresentationSportsmen {
public:
    void Subscribe(LogicSportsmen&) override;
    void UpdateHUD() override;
    void UpdateView() override;
    void ShowExpandMembersLimit() override;
    void HideExpandWindow() override;
    void WarnSportRoomFull(int visitorId) override;

    /*  Says that the bench is full, and offers a longer one if there is any. The caller may then set what cancels.  */
    void SayBenchIsFull(std::string_view cancelTextKey);

private:
    void OnStateChanged(Person& person, PersonState oldState, PersonState newState);
    void OnItemSelected(SportsmenViewItem* item);
    void OfferLongerBench();
    void OnButtonSportClubClick();

    Inject<LogicSportAgency> logicSportAgency{this};
    Inject<Signals::GameStarted> gameStarted{this};
    Handle<SportsmenView> view_;
    /*  Taps on one cell of the list go through its sportsmen in turn.  */
    LogicSportsmen::SportsmenSelection lastSelected_;
    int selectionCounter_ = 0;
};

}
