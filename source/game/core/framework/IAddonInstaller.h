/*  An add-on is a feature that plugs itself in, so that the core need not know its classes:

        class WheelOfFortuneInstaller : public IAddonInstaller {
            std::string_view Name() const override { return "Liftora.WheelOfFortune"; }
            void InstallApplication(Context& app) override { RegisterObjectToConfigure<WheelOfFortuneConfig>(app); }
            void InstallSharedComponents(Context& gym) override { gym.Bind<LogicWheelOfFortune>(); }
        };

    It binds after the core, so it can use the core's services or replace them. The same object serves every gym. An
    error in it is a line in the log; the others, and the game, go on.  */
#pragma once

#include "engine/container/Context.h"
#include "game/core/config/ConfigurableProvider.h"
#include "game/core/util/Priority.h"

namespace Quillfen::Liftora {

class IAddonInstaller {
public:
    virtual ~IAddonInstaller() = default;

    /*  An add-on with a name may place objects in the gym, by the resource "Installers/" and that name: see
        SceneObjectInstaller.  */
    virtual std::string_view Name() const { return {}; }
    /*  The higher, the earlier it comes into the application. Into gyms all come in the order of their list.  */
    virtual Priority GetPriority() const { return Priority::Simple; }
    virtual std::string_view TutorialsFolder() const { return {}; }

    /*  Runs once, when the program starts.  */
    virtual void InstallApplication(Context&) {}
    /*  Runs in every gym, and is followed by one of the two others.  */
    virtual void InstallSharedComponents(Context&) {}
    virtual void InstallMainModeComponents(Context&) {}
    virtual void InstallDemoModeComponents(Context&) {}
    /*  Starts its logic, before the save is loaded.  */
    virtual void Prepare(Context&) {}

protected:
    template <class Config> static void RegisterObjectToConfigure(Context& app) {
        app.Bind<Config>().Shared();
        app.Get<IConfigurableProvider>().AddObjectToConfigure(&app.Get<Config>());
    }
};

}
