/*
 * Ties the level-up code into the game through one Feature record, which names a function that
 * registers the window classes and one that binds the analytics signal.
 */
#include "game/core/framework/Feature.h"
#include "game/features/levelup/LevelUpCommands.h"
#include "game/features/levelup/LevelUpWindow.h"
#include "game/player/profile/ProfileSignals.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    Register<LevelUpWindow>("Quillfen.Liftora.View.UI.Windows.LevelUpWindow");
    Register<LevelUpWindowViewModel>("Quillfen.Liftora.View.UI.Windows.LevelUpWindowViewModel");
    Register<LevelUpUnlockItem>("Quillfen.Liftora.View.UI.Windows.LevelUpUnlockItem");
    Register<ExerciseUnlockView>("Quillfen.Liftora.View.UI.ExerciseUnlockView");
}

// The mode is not used, so the report is bound alike in all of them.
void BindGym(Context& gym, GameMode) { gym.Map<SendLevelUpAnalytics>().To<CollectLevelUpAnalyticsDataCommand>(); }
}

extern const Feature levelUpFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
