/*  Fills the agency's window, and passes its buttons on to the logic.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/features/sport/agency/LogicSportAgency.h"

namespace Quillfen::Liftora {

class SportsmenAgencyView;
class SportsmenViewItem;

class PresentationSportAgency : public BasePresenterOf<IPresentationSportAgency, LogicSportAgency>,
                                public IPresentationSportAgency {
public:
    void Subscribe(LogicSportAgency&) override;
    void UpdateView() override;
    void CannotAddSportsmanMessage() override;

private:
    void FillSellBoard();
    void FillBuyBoard();
    void UpdateTimer();
    void OnSportsmanSelected(SportsmenViewItem* item);
    /*  Whoever was only placed goes back to the bench.  */
    void DropSelection();

    Inject<LogicSportsmen> logicSportsmen{this};
    Handle<SportsmenAgencyView> view_;
};

}
