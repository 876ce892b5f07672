/*
 * Wires the career into the game in stages. The classes are registered first by name, the
 * application's context then gets the configuration and the creator of saved talents, and each
 * gym's context gets the center, the signals and the reporting. Prepare comes last, because it
 * fetches objects that the bindings must already describe.
 */
#include "engine/records/SavedTypes.h"
#include "game/core/framework/Feature.h"
#include "game/core/state/Game.h"
#include "game/features/career/CareerCenter.h"
#include "game/features/career/CareerEventsRouter.h"
#include "game/features/career/CareerExpReward.h"
#include "game/features/career/CareerInstaller.h"
#include "game/features/career/CareeristSerializedData.h"
#include "game/features/career/CareeristSpawner.h"
#include "game/features/career/race/MiniGameReward.h"
#include "game/features/career/race/PlayMiniGameCommand.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    // The types are registered under these strings, not under their C++ names, so renaming or
    // moving a class must leave the strings alone.
    SavedTypes::Add<CareeristSerializedData>("Quillfen.Liftora.Modules.Career.Persons.CareeristSerializedData",
                                             "Liftora.Career");
    SavedTypes::Add<CareerExpRewardData>("Quillfen.Liftora.Modules.Career.Persons.Reward.Data.CareerExpRewardData",
                                         "Liftora.Career");
    Register<CareeristSpawner>("Quillfen.Liftora.Modules.Career.Persons.CareeristSpawner");
    Register<CareeristOverheadView>("Quillfen.Liftora.Modules.Career.Persons.Views.CareeristOverheadView");
}
}

// A const at namespace scope is private to its source file by default; `extern` lets other files
// refer to it.
extern const Feature careerFeature{.registerClasses = RegisterClasses};

void CareerInstaller::InstallApplication(Context& app) {
    RegisterObjectToConfigure<CareerConfig>(app);
    // Both interfaces lead to the one CareerConfig registered above, so that line has to come
    // first.
    app.Bind<IExerciseEnergyCostGetter, ICareerEquipConfigGetter>().To(app.Get<CareerConfig>()).Shared();
    // Persona data of the careerist's type string is made by this creator.
    app.Get<PersonaSaveDataFactory>().RegisterCreator(std::string(Careerist::typeString),
                                                      CareeristSerializedData::CreateFrom);
}

void CareerInstaller::InstallSharedComponents(Context& gym) {
    using namespace Signals;
    gym.Bind<CareerCenter, ICareerCenter, ICareerEventProvider>();
    gym.BindEach<TrainingSequenceStarted, TrainingSequenceEnded, SingleExerciseStarted, CareeristStatsChanged,
                 CareeristLevelUp, CareeristUpdate, CareeristReadyToLevelUp, CareeristEnergyPurchased,
                 CareeristStatLevelUp, SingleExerciseSkipped, TrainingProgramSkipped, StartMiniGame, MiniGameStarted,
                 MiniGameComplete, MiniGameCompleteWithoutRewards, CareerEventsRouter, MiniGameRewards>();
    // Raising StartMiniGame runs the command that plays the game, beside the listeners that the
    // signal has.
    gym.Map<StartMiniGame>().EndsWithContext().InSequence<PlayMiniGameCommand>();
}

void CareerInstaller::Prepare(Context& gym) {
    gym.Get<CareerCenter>().Prepare();
    // The result is dropped on purpose: asking for the router is what brings it to life. In other
    // modes it is not asked for here.
    if (gym.Get<Game>().IsInMainMode()) gym.Get<CareerEventsRouter>(); // it reports the player's own talent from now on
}

}
