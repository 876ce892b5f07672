#include "game/core/framework/Feature.h"
#include "game/features/juicebar/ILogicJuiceBar.h"
#include "game/features/juicebar/JuiceBarStandIns.h"
#include "game/features/quests/BindQuestSignals.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<PresentationJuiceBarGame>("Quillfen.Liftora.JuiceBar.PresentationJuiceBarGame");
    Register<PresentationJuiceBarDemo>("Quillfen.Liftora.JuiceBar.PresentationJuiceBarDemo");
}

void BindGym(Context& gym, GameMode) {
    gym.Bind<LogicJuiceBar, ILogicJuiceBar>();
    gym.Bind<JuiceQuestManager>();
    BindQuestSignals<JuiceQuestLogic, JuiceQuestData>(gym);
}
}

extern const Feature juiceBarFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
