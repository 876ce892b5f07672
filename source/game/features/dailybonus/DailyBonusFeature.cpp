#include "game/core/framework/Feature.h"
#include "game/features/dailybonus/DailyBonusLogic.h"

namespace Quillfen::Liftora {

namespace {
void BindGym(Context& gym, GameMode) { gym.Bind<DailyBonusLogic>(); }
}

extern const Feature dailyBonusFeature{.bindGym = BindGym};

}
