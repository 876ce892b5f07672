#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/features/dailybonus/DailyBonusLogic.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() { SaveInjector::Register<DailyBonusSaveModel>(); }

void BindGym(Context& gym, GameMode) { gym.Bind<DailyBonusLogic, IDailyBonus>().To<DailyBonusLogic>(); }
}

extern const Feature dailyBonusFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
