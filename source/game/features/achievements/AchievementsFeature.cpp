#include "game/core/framework/Feature.h"
#include "game/features/achievements/AchievementSignals.h"
#include "game/features/achievements/AchievementsStandIns.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    RegisterImplicit<AchievementComplete, AchievementClaimed, RankUpdated>("Quillfen.Liftora.Signals");
    Register<PresentationRankAchievements>("Quillfen.Liftora.Achievements.PresentationRankAchievements");
}

void BindGym(Context& gym, GameMode) { gym.Bind<LogicRankAchievements, IRankAchievements>(); }
}

extern const Feature achievementsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
