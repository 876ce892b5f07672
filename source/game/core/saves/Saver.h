/*  Loads a save into the gym's persistent components, and makes one of them. IPersistent tells the steps of a load.
    What a save holds for components that don't run here goes into the next one as it came.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "game/core/saves/ComponentSaves.h"
#include "game/core/saves/SaveData.h"

namespace Quillfen::Liftora {

class IDateTime;
class ISaveInjector;
class ISaveParser;
class SaveHolder;
class Game;
class LogicGuard;

class ISaver {
public:
    virtual ~ISaver() = default;

    virtual Task<> LoadFromSave(SaveData saveData) = 0;
    virtual SaveData CreateSave() = 0;
};

class Saver : public Object, public ISaver {
public:
    Task<> LoadFromSave(SaveData saveData) override;
    SaveData CreateSave() override;

private:
    void OnLoaded();
    void InjectComponents(const Json& components);

    Inject<Game> game{this};
    Inject<SaveHolder> saveHolder{this};
    Inject<LogicGuard> logicGuard{this};
    Inject<IDateTime> dateTime{this};
    Inject<ISaveInjector> saveInjector{this};
    Inject<ISaveParser> saveParser{this};

    /*  A component of the loaded save that nothing here runs, and those that do run and stood behind it.  */
    struct KeptComponent {
        ComponentSave save;
        std::vector<std::string> followers;
    };
    std::vector<KeptComponent> kept_;
};

}
