/*  The services and sequences of one gym, the player's own or a friend's. A new one comes with each load of the gym's
    scene and ends with it; nothing that is bound here is seen outside.  */
#pragma once

#include "engine/container/Context.h"
#include "game/Common.h"
#include "platform/reports/IUserReporting.h"

namespace Quillfen::Liftora {

class GameModeRoot;

class GameModeContext : public Context {
public:
    explicit GameModeContext(GameModeRoot& root);

private:
    void MapBindings() override;
    void OnEnd() override;

    void Configure();

    void MapStart();
    void MapTransitions();
    void MapLevelUp();
    void OnStartError(StepError error);

    Handle<GameModeRoot> root_;
    Handle<IUserReporting> reporting_;
    std::function<Bytes()> saveProviderBefore_;
};

}
