/*  The services that live as long as the program, and the sequences that start it. Nearly all of them are shared with
    the context of each gym, see GameModeContext.  */
#pragma once

#include "engine/container/Context.h"
#include "game/app/wiring/GameContextInstallersHolder.h"

namespace Quillfen::Liftora {

class AppRoot;

class AppContext : public Context {
public:
    AppContext(AppRoot& root, Addons addons);

private:
    void MapBindings() override;
    void Launch() override;

    void ConfigureModuleRouter();
    void InstallAddons();

    Handle<AppRoot> root_;
    Addons addons_;
};

}
