/*  Reports each look at the growth fund, and each reward that is claimed.  */
#pragma once

#include "game/services/analytics/AnalyticEventsRouters.h"
#include "game/shop/growthfund/GrowthFundSignals.h"

namespace Quillfen::Liftora {

class GrowthFundEventsRouter : public AnalyticEventsRouter {
    void Subscribe() override;
    void OnWindowOpened();
    void OnRewardGained(const GrowthFundData& data);

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<Signals::OnGrowthFundWindowOpened> windowOpened{this};
    Inject<Signals::RewardGainedSignal> rewardGained{this};
};

}
