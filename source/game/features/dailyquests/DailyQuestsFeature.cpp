#include "game/core/framework/Feature.h"
#include "game/features/dailyquests/DailyQuestSignals.h"
#include "game/features/dailyquests/DailyQuestsStandIns.h"
#include "game/features/quests/BindQuestSignals.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() { RegisterImplicit<DailyQuestsCountUpdated>("Quillfen.Liftora.Signals"); }

void BindGym(Context& gym, GameMode) {
    gym.BindEach<DailyQuestManager, DailyQuestReplaced>();
    gym.Bind<IDailyQuestGenerator>().To<DailyQuestGenerator>().PerRequest();
    gym.Bind<IDailyQuestsTimeOutProvider>().To<DailyQuestsTimeOutProvider>().PerRequest();
    BindQuestSignals<DailyQuest, DailyQuestData>(gym);
}
}

extern const Feature dailyQuestsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
