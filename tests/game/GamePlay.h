/*  The state of the game and an update host in one small context; tests bind what else they need.  */
#pragma once

#include "engine/Play.h"

#include "game/core/framework/CoroutinerContextView.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"

namespace Quillfen::Liftora {

class GamePlayTest : public PlayTest {
    class Root : public CoroutinerContextView {
        void OnWake() override {
            using namespace Signals;
            Context& context = SetContext(Make<Context>());
            context.BindEach<SwitchGameState, ReloadGym, ReloadGameCompletely, ApplicationPausedSignal, Game>();
            context.Bind<ICoroutineProvider>().To(*this);
            context.Bind<ICoroutineProvider>("Global").To(*this);
            context.Start();
        }
    };

protected:
    SceneObject& root = World::Create("Game Context");
    Context& context = *root.Add<Root>().GetContext();
    Game& game = context.Get<Game>();
};

}
