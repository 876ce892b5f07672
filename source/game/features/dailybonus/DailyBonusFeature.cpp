/*
 * Connects the daily bonus to the game through one Feature object: one hook registers the save
 * record and the view classes by name, the other binds the logic and its presenter in a gym's
 * context.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/features/dailybonus/BackPackHint.h"
#include "game/features/dailybonus/DailyBonusLogic.h"
#include "game/features/dailybonus/DailyBonusView.h"
#include "game/features/dailybonus/PresentationDailyBonus.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    SaveInjector::Register<DailyBonusSaveModel>();
    Register<BackPackRewardHintView>("Quillfen.Liftora.View.UI.DailyBonus.BackPackRewardHintView");
    Register<DailyBonusView>("Quillfen.Liftora.View.UI.DailyBonus.DailyBonusView");
    Register<DailyBonusViewItem>("Quillfen.Liftora.View.UI.DailyBonus.DailyBonusViewItem");
    Register<DayilyBonusDayViewItem>("Quillfen.Liftora.View.UI.Quests.DayilyBonusDayViewItem");
    Register<HintActivator>("Quillfen.Liftora.View.UI.DailyBonus.HintActivator");
}

void BindGym(Context& gym, GameMode) {
    // Bound under the class as well as the interface, because the presenter injects the class for
    // members such as Unlock that IDailyBonus lacks.
    gym.Bind<DailyBonusLogic, IDailyBonus>().To<DailyBonusLogic>();
    gym.Bind<INestedQuestPresenter>(NestedQuestView::DailyBonus).To<PresentationDailyBonus>();
}
}

extern const Feature dailyBonusFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
