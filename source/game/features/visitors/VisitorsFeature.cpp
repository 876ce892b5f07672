#include "game/core/framework/Feature.h"
#include "game/features/quests/BindQuestSignals.h"
#include "game/features/visitors/SkipAllFeature.h"
#include "game/features/visitors/SkipAllSignals.h"
#include "game/features/visitors/VisitorQuestsManager.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void BindApp(Context& app) {
    app.BindEachShared<SkipAllIAutoCollectFeature, AddOverheadButtonToSkipAll, RemoveOverheadButtonFromSkipAll>();
}

void BindGym(Context& gym, GameMode) {
    gym.Bind<VisitorQuestsManager>();
    BindQuestSignals<VisitorQuestLogic, VisitorQuestData>(gym);
    gym.Bind<ISkipAllFeature>().To<SkipAllFeature>();
}
}

extern const Feature visitorsFeature{.bindApp = BindApp, .bindGym = BindGym};

}
