/*  Reports every prize of the wheel.  */
#pragma once

#include "game/features/wheeloffortune/WheelOfFortuneSignals.h"
#include "game/services/analytics/AnalyticEventsRouters.h"

namespace Quillfen::Liftora {

/* Passes each prize that WheelOfFortunePrizeReceived carries on to analytics. It hears nothing
   before Subscribe has run, so it must exist before a prize is paid. */
class WheelOfFortuneEventsRouter : public AnalyticEventsRouter {
    void Subscribe() override { prizeReceived->AddListener(this, &WheelOfFortuneEventsRouter::OnPrizeReceived); }
    void OnPrizeReceived(const Reward& reward);

    Inject<Signals::WheelOfFortunePrizeReceived> prizeReceived{this};
    Inject<IPlayerProfileManager> playerProfile{this};
};

}
