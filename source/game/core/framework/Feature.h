/*  How a feature plugs into the game. Its folder has one file without a header, "CatalogFeature.cpp", which says what
    the feature registers and binds, and app/wiring/Features.cpp lists it:

        namespace {
        void BindGym(Context& gym, GameMode) {
            gym.Bind<Cashier, ICashier>();
            gym.Map<Signals::TryToBuyDecorOrEquipSignal>().EndsWithContext().InSequence<TryToBuyItemCommand>();
        }
        void PrepareLogic(Context& gym, GameMode mode) {
            if (mode == GameMode::MainGame) gym.Get<Cashier>().Prepare();
        }
        }
        extern const Feature catalogFeature{.bindGym = BindGym, .prepareLogic = PrepareLogic};

    Until PrepareLogic, features only bind and map. They ask for no service, because the others may not have bound
    theirs yet.  */
#pragma once

#include "engine/container/Context.h"
#include "game/core/state/Game.h"

namespace Quillfen::Liftora {

struct Feature {
    /*  Classes and saved types that files name, and implicit signals. It must be harmless to call this twice.  */
    void (*registerClasses)() = nullptr;
    /*  What lives as long as the program.  */
    void (*bindApp)(Context& app) = nullptr;
    /*  What lives as long as one gym: the player's own or a friend's.  */
    void (*bindGym)(Context& gym, GameMode mode) = nullptr;
    /*  Starts the logic that has no presenter to start it, before the save is loaded; the add-ons and the components of
        InitStandaloneLogicComponentsCommand run by then. An error in it is a line in the log, and the game goes on.
        Nothing shipped uses it yet.  */
    void (*prepareLogic)(Context& gym, GameMode mode) = nullptr;
};

}
