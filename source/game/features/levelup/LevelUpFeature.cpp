#include "game/core/framework/Feature.h"
#include "game/features/levelup/LevelUpCommands.h"
#include "game/player/profile/ProfileSignals.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void BindGym(Context& gym, GameMode) { gym.Map<SendLevelUpAnalytics>().To<CollectLevelUpAnalyticsDataCommand>(); }
}

extern const Feature levelUpFeature{.bindGym = BindGym};

}
