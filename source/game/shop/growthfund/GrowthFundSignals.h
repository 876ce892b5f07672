/*  The growth fund.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora {
struct GrowthFundData;
}

namespace Quillfen::Liftora::Signals {

/*  It has been claimed, and is on its way to the wallet.  */
class RewardGainedSignal : public Signal<const GrowthFundData&> {};
/*  The states of the rewards have been worked out anew; before that, whether any waits.  */
class OnCollectedRewardsSetup : public Signal<> {};
class RewardAvailableAndNotCollectedSignal : public Signal<bool> {};
class AllRewardsCollected : public Signal<> {};
class OnGrowthFundWindowOpened : public Signal<> {};

}
