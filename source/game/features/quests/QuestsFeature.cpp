/*
 * Offers the framework two hooks for quests: one registers the view class under its full dotted
 * name, the other binds the quest logic and two reward modifier factories into a gym's context.
 */
#include "game/core/framework/Feature.h"
#include "game/features/quests/PresentationQuests.h"
#include "game/features/quests/QuestRewards.h"
#include "game/features/quests/QuestSignals.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() { Register<PresentationQuests>("Quillfen.Liftora.Quests.View.PresentationQuests"); }

void BindGym(Context& gym, GameMode) {
    gym.Bind<LogicQuests>();
    gym.BindEach<RewardModifiersFactory<VisitorQuestLogic>, RewardModifiersFactory<JuiceQuestLogic>>();
}
}

extern const Feature questsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
