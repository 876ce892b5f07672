/*
 * Plugs the ranks into the game: one function registers the save model, signals, presenter and
 * views under their type names, the other binds the logic into a gym's context behind
 * IRankAchievements.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/features/achievements/AchievementSignals.h"
#include "game/features/achievements/PresentationRankAchievements.h"
#include "game/features/achievements/RankAchievementViews.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    SaveInjector::Register<RankAchievementsSaveModel>();
    RegisterImplicit<AchievementComplete, AchievementClaimed, RankUpdated>("Quillfen.Liftora.Signals");
    Register<PresentationRankAchievements>("Quillfen.Liftora.Achievements.PresentationRankAchievements");
    Register<RankAchievmentsView>("Quillfen.Liftora.View.UI.RankAchievmentsView");
    Register<RankAchievmentsViewList>("Quillfen.Liftora.View.UI.RankAchievmentsViewList");
    Register<RankAchievmentsViewListItem>("Quillfen.Liftora.View.UI.RankAchievmentsViewListItem");
    Register<RankLvlUpView>("Quillfen.Liftora.View.UI.RankLvlUpView");
}

// The mode is ignored: the logic is bound in each one and asks Game itself whether it may have
// tasks.
void BindGym(Context& gym, GameMode) { gym.Bind<LogicRankAchievements, IRankAchievements>(); }
}

// A const at namespace scope is private to its source file by default; extern lets other files
// link to it.
extern const Feature achievementsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
