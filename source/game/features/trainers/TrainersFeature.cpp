#include "game/core/framework/Feature.h"
#include "game/features/trainers/IOfflineTrainingProvider.h"
#include "game/features/trainers/TrainerSignals.h"
#include "game/features/trainers/TrainersStandIns.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() { Register<PresentationTrainers>("Quillfen.Liftora.Trainers.View.PresentationTrainers"); }

void BindGym(Context& gym, GameMode) {
    gym.Bind<LogicTrainers, ITrainers>();
    gym.Bind<TrainerChangedNameSignal>();
    gym.Bind<IOfflineTrainingProvider>().To<OfflineTrainerFactory>().PerRequest();
}
}

extern const Feature trainersFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
