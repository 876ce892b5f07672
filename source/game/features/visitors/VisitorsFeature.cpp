/*
 * Hands the game two functions for the visitors: one registers their save model and their kind of
 * person, the other binds the manager, the generator, the factory and the quest signals into the
 * context of a gym.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/features/quests/BindQuestSignals.h"
#include "game/features/visitors/PersonVisitor.h"
#include "game/features/visitors/SkipAllFeature.h"
#include "game/features/visitors/VisitorFactory.h"
#include "game/features/visitors/VisitorQuestGenerator.h"
#include "game/features/visitors/VisitorQuestsManager.h"
#include "game/gym/persons/PersonFactory.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    SaveInjector::Register<VisitorQuestsSaveModel>();
    PersonFactory::AddKind<PersonVisitor, PersonVisitorData>();
}

void BindGym(Context& gym, GameMode) {
    gym.BindEach<VisitorQuestsManager, VisitorQuestGenerator>();
    gym.Bind<IClubVisitors, ITutorialVisitors>().To<VisitorFactory>();
    BindQuestSignals<VisitorQuestLogic, VisitorQuestData>(gym);
    gym.Bind<ISkipAllFeature>().To<SkipAllFeature>();
}
}

// Without extern a const object at namespace scope could not be seen from other files.
extern const Feature visitorsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
