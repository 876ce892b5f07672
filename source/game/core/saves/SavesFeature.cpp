/*
 * Binds the classes of saving to the two contexts they live in. The app holds what is shared
 * across gyms: the formats, the local storage, the reading and the holder that hands a save from
 * one gym to the next. Each gym gets its own saver, scheduler and request signals, and the game
 * mode decides whether its scheduler does anything.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveHolder.h"
#include "game/core/saves/SaveInjector.h"
#include "game/core/saves/SavePipeline.h"
#include "game/core/saves/SaveReceipt.h"
#include "game/core/saves/SaveScheduler.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/Saver.h"
#include "game/core/saves/WriteFailureNotice.h"
#include "game/core/saves/WriteSaveCommand.h"
#include "game/core/saves/format/LegacyTypeNames.h"
#include "game/core/saves/format/SaveConverter.h"
#include "game/core/saves/format/SavePacker.h"
#include "game/core/saves/format/SaveParser.h"
#include "game/core/saves/storage/ConflictSolvers.h"
#include "game/core/saves/storage/ISaveIoWorker.h"
#include "game/core/saves/storage/LocalDataSavers.h"
#include "game/core/saves/storage/LocalSaveWorker.h"
#include "game/core/saves/storage/LocallySavedData.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void BindApp(Context& app) {
    // `WriteFailureNotice` must be shared, as its flag limits the message to one in a run.
    app.BindEachShared<LocallySavedData, SaveHolder, SavePipeline, WriteFailureNotice, ChangeSaveBehaviour>();
    app.Bind<ILocalDataSaver>().To<PersistentLocalDataSaver>().Shared();
    app.Bind<ISaveIoWorker>(SaveOrigin::Local).To<LocalSaveWorker>().Shared();
    app.Bind<ISavePacker>().To<SavePacker>().Shared();
    app.Bind<ISaveConverter>().To<SaveConverter>().Shared();
    app.Bind<ISaveParser>().To<SaveParser>().Shared();
    app.Bind<ISaveInjector>().To<SaveInjector>().Shared();
    // The solvers are made anew for each request, so none carries anything over from an earlier
    // conflict.
    app.Bind<IAutoConflictSolver>().To<AutoConflictSolver>().PerRequest();
    app.Bind<IManualConflictSolver>().To<ManualConflictSolver>().PerRequest();
}

void BindGym(Context& gym, GameMode mode) {
    gym.BindEach<SaveRequested, TransactionalSaveRequested, SaveReceipt>();
    gym.Bind<ISaver>().To<Saver>();
    // Each `SaveReady` runs the command, which takes the signal's save and transaction as its
    // payloads.
    gym.Map<SaveReady>().To<WriteSaveCommand>();
    if (mode == GameMode::MainGame) {
        gym.Bind<ISaveScheduler>().To<SaveScheduler>();
    } else {
        gym.Bind<ISaveScheduler>().To<DemoModeSaveScheduler>();
    }
}
}

// Without `extern` a constant at namespace scope would be visible in this source file only.
extern const Feature savesFeature{.registerClasses = RegisterLegacyTypeNames, .bindApp = BindApp, .bindGym = BindGym};

}
