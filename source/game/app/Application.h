/*  The game with its engine and its data, whoever shows it: the program, a test or a benchmark.

        Application application({});
        application.Start();
        while (application.engine.IsRunning()) application.engine.RunFrame();

    Folders must have been told where it may write. What happens from the first scene on stands in AppContext.  */
#pragma once

#include "engine/Engine.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/files/Files.h"
#include "engine/interface/InterfaceLook.h"
#include "engine/templates/TemplateLoader.h"
#include "game/app/wiring/ShippedAddons.h"

namespace engine {
class People;
}

namespace Quillfen::Liftora {

class Application : public EnginePart<Application> {
public:
    struct Setup {
        std::shared_ptr<TimeSource> time = std::make_shared<SteppedTime>();
        FilePath home = {}; /* of "content" and "look"; without it they are looked for beside the program */
        Addons addons = ShippedAddons();
    };
    /*  This one and the two below throw where the data is not fit for it.  */
    explicit Application(Setup setup);
    ~Application();

    /*  Begins the game, once the size of the screen is known.  */
    void Start();
    /*  Shows a scene by itself in place of the game, to look at it.  */
    void Show(std::string_view scene);

    /*  No gym can be played yet.  */
    bool IsLoading() const;
    /*  The program's own message box waits for the player.  */
    bool IsMessageUp() const;
    /*  A save of this run could not be written.  */
    bool HasSavingFailed() const;
    People& GetPeople() const { return *people_; }
    const Addons& GetAddons() const { return addons_; }

    const FilePath look;
    InterfaceLook style; /* also where nothing is drawn: texts take the same room */
    Engine engine;
    ModelLibrary models;

private:
    std::unique_ptr<People> people_; /* also where nothing is drawn: their movements take the same time */
    Addons addons_;
    std::optional<TemplateLoader> templates_;
};

}
