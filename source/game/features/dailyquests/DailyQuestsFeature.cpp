/*
 * Hooks the daily quests into the game through one Feature object with two callbacks.
 * RegisterClasses makes the save model, a signal and the view classes known, most of them under a
 * string name. BindGym fills a gym's context with the manager, the generator, the time-out
 * provider and the quest signals that those views and their models ask for.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/features/dailyquests/DailyQuestGenerator.h"
#include "game/features/dailyquests/DailyQuestManager.h"
#include "game/features/dailyquests/DailyQuestSignals.h"
#include "game/features/dailyquests/view/DailyQuestBackpack.h"
#include "game/features/dailyquests/view/DailyQuestPanels.h"
#include "game/features/dailyquests/view/DailyQuestsWindow.h"
#include "game/features/quests/BindQuestSignals.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

// The names are written by hand and need not follow the C++ namespace: BackPackSmartHint is
// registered under Lootboxes.UI.
void RegisterClasses() {
    SaveInjector::Register<DailyQuestsSaveModel>();
    RegisterImplicit<DailyQuestsCountUpdated>("Quillfen.Liftora.Signals");
    Register<DailyQuestsWindow>("Quillfen.Liftora.DailyQuests.DailyQuestsWindow");
    Register<DailyQuestsWindowViewModel>("Quillfen.Liftora.DailyQuests.DailyQuestsWindowViewModel");
    Register<DailyQuestViewModel>("Quillfen.Liftora.DailyQuests.DailyQuestViewModel");
    Register<LockedDailyQuestViewModel>("Quillfen.Liftora.DailyQuests.LockedDailyQuestViewModel");
    Register<FlippingPanel>("Quillfen.Liftora.DailyQuests.FlippingPanel");
    Register<QuickMessagePanel>("Quillfen.Liftora.DailyQuests.QuickMessagePanel");
    Register<DailyQuestLootboxView>("Quillfen.Liftora.DailyQuests.DailyQuestLootboxView");
    Register<DailyQuestsHudButton>("Quillfen.Liftora.DailyQuests.DailyQuestsHudButton");
    Register<BackPackSmartHint>("Quillfen.Liftora.Lootboxes.UI.BackPackSmartHint");
}

// The mode is ignored, so each gym gets the same bindings.
void BindGym(Context& gym, GameMode) {
    gym.Bind<DailyQuestManager, IDailyQuestManager>();
    gym.BindEach<DailyQuestReplaced, RewardModifiersFactory<DailyQuest>>();
    gym.Bind<IDailyQuestGenerator>().To<DailyQuestGenerator>().PerRequest();
    gym.Bind<IDailyQuestsTimeOutProvider>().To<DailyQuestsTimeOutProvider>().PerRequest();
    BindQuestSignals<DailyQuest, DailyQuestData>(gym);
}
}

// Without extern, a const at namespace scope would be visible in this source file alone.
extern const Feature dailyQuestsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
