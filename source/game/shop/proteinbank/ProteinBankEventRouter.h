/*  Reports the course of a piggy bank.  */
#pragma once

#include "game/services/analytics/AnalyticEventsRouters.h"
#include "game/shop/proteinbank/ProteinBankSignals.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

class LogicProteinBankOffer;

/* Needs to exist before the first signal, since nothing is kept for a late listener here;
   ProteinBankOfferInstaller::Prepare therefore gets it first. */
class ProteinBankEventRouter : public AnalyticEventsRouter {
    void Subscribe() override;
    void Send(std::string_view name, const GameEventParams& details);

    Inject<LogicProteinBankOffer> logic{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<Signals::OnEventStarted> onEventStarted{this};
    Inject<Signals::OnEventProgress> onEventProgress{this};
    /* Carries the milestone's position counted from 1, not its points. */
    Inject<Signals::OnEventMilestoneReached> onEventMilestoneReached{this};
    /* Carries the claim condition, or "force_disabled" when the template has left the config, and
       then the result. */
    Inject<Signals::OnEventFinished> onEventFinished{this};
};

}
