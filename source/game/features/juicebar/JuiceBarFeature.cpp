/*
 * Brings the juice bar into the game: first its save components and its kind of person are
 * registered, then each gym's context gets the logic and the quests.
 */
#include "engine/records/SavedTypes.h"
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/features/juicebar/JuiceQuestManager.h"
#include "game/features/juicebar/LogicJuiceBar.h"
#include "game/features/juicebar/PersonJuicer.h"
#include "game/features/quests/BindQuestSignals.h"
#include "game/gym/persons/PersonFactory.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    SaveInjector::Register<JuiceBarSaveModel>();
    SaveInjector::Register<JuiceQuestsSaveModel>();
    SavedTypes::Add<PersonJuicerData>("Quillfen.Liftora.JuiceBar.PersonJuicerData");
    PersonFactory::AddKind<PersonJuicer, PersonJuicerData>();
}

void BindGym(Context& gym, GameMode) {
    // Bound under both types: the trees inject the class itself, other features the interface.
    gym.Bind<LogicJuiceBar, ILogicJuiceBar>();
    gym.Bind<JuiceQuestManager>();
    BindQuestSignals<JuiceQuestLogic, JuiceQuestData>(gym);
}
}

extern const Feature juiceBarFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
