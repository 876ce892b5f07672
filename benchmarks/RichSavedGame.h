/*  The running game without a window, with the gym of a player who has reached the last level.  */
#pragma once

#include "engine/LogLines.h"
#include "engine/files/Folders.h"
#include "engine/files/TestFolder.h"
#include "game/app/Application.h"
#include "game/app/wiring/AppRoot.h"
#include "game/app/wiring/GameModeRoot.h"
#include "game/core/saves/SaveFiles.h"
#include "game/core/saves/SavePipeline.h"
#include "game/core/saves/Saver.h"
#include "game/core/saves/storage/LocalSaveWorker.h"
#include "game/core/state/Game.h"
#include "game/features/visitors/IClubVisitors.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/rooms/IQueueMember.h"

namespace Quillfen::Liftora {

class RichSavedGame {
public:
    /* A save is packed, so it has to go through UnpackSave before it is a document that can be
       read or altered; a benchmark can change that document and hand it to the constructor. */
    static Json Save() { return UnpackSave(ReadBytes("tests/saves/level-60.save").value()); }

    explicit RichSavedGame(const Json& save = Save(), TimeSpan away = {}) {
        /* The folder is chosen first, then the save is written, and the application comes last, so
           that it finds this save when it starts. */
        Folders::Use(folder_.Path());
        WriteSafely(LocalSaveWorker::SaveFullPath(), PackSave(save));
        /* The clock begins at the moment of the save plus the time away, so with the default the
           player returns at the very moment he left. */
        application_.emplace(Application::Setup{.time = std::make_shared<SteppedTime>(SavedAt(save) + away)}).Start();
        /* Start alone does not bring the gym up: the rest happens in frames, which are run until
           the game says that it has started. */
        const Game& game = World::FindFirst<AppRoot>()->GetContext()->Get<Game>();
        while (!game.HasStarted()) RunFrame();
    }
    /* The application ends first, while its folder is still set. Folders and resources are shared
       by the whole process, so they are reset for whoever comes next. */
    ~RichSavedGame() {
        application_.reset();
        Folders::Forget();
        Resources::SetFolders({});
    }

    void RunFrame() { application_->engine.RunFrame(); }
    /*  Guests come in one by one until there are so many people, and have the time to spread.  */
    void Crowd(size_t count) {
        const IPersonManager& persons = Gym().Get<IPersonManager>();
        /* Persons who came with the save count as well, so a number already reached adds nobody. */
        while (persons.Persons().Size() < count) {
            /* The arrival is not waited for here; the ten frames after it let it go on before the
               next guest is called. */
            Gym().Get<IClubVisitors>().CreateClubVisitor(EntranceMode::ImmediateEntranceFast).Detach();
            for (int frame = 0; frame < 10; ++frame) RunFrame();
        }
        for (int frame = 0; frame < 60 * 60; ++frame) RunFrame();
    }
    Application& App() { return *application_; }
    static Context& Gym() { return *World::FindFirst<GameModeRoot>()->GetContext(); }
    static Json Document() {
        return Gym().Get<ISaveParser>().ToJson(Gym().Get<ISaver>().CreateSave().Result().value());
    }

private:
    LogLines log_;
    TestFolder folder_;
    std::optional<Application> application_;
};

}
