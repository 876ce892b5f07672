/*
 * Plugs trainers into the game through one Feature record with two hooks. RegisterClasses makes
 * the kinds of persons, the arrival scene and the views known, and BindGym puts the logic, the
 * hiring, the signal of a new name and the offline training into a gym's context. Both are local
 * to this file and are reached through trainersFeature.
 */
#include "game/core/framework/Feature.h"
#include "game/features/trainers/OfflineTrainer.h"
#include "game/features/trainers/PersonTrainer.h"
#include "game/features/trainers/PersonTrainerClient.h"
#include "game/features/trainers/TrainerHiring.h"
#include "game/features/trainers/TrainerSignals.h"
#include "game/features/trainers/TutorSequenceNewTrainer.h"
#include "game/features/trainers/view/IdleTrainerWindow.h"
#include "game/features/trainers/view/PresentationTrainers.h"
#include "game/features/trainers/view/TrainerInfoWindow.h"
#include "game/features/trainers/view/TrainerParticlesXP.h"
#include "game/features/trainers/view/TrainersView.h"
#include "game/gym/persons/PersonFactory.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    // Pairs each class of person with the class of the record that it is made from.
    PersonFactory::AddKind<PersonTrainer, PersonTrainerData>();
    PersonFactory::AddKind<PersonTrainerClient, PersonTrainerClientData>();

    // The names are plain strings that do not follow the C++ types, so they stay the same when a
    // class is renamed or moved.
    Register<TutorSequenceNewTrainer>("Quillfen.Liftora.Tutorial.Sequences.TutorSequenceNewTrainer");
    Register<PresentationTrainers>("Quillfen.Liftora.Trainers.View.PresentationTrainers");
    Register<TrainersView>("Quillfen.Liftora.View.UI.Trainers.TrainersView");
    Register<TrainersViewList>("Quillfen.Liftora.View.UI.Trainers.TrainersViewList");
    Register<TrainersViewItem>("Quillfen.Liftora.View.UI.Trainers.TrainersViewItem");
    Register<TrainerClientInfoView>("Quillfen.Liftora.View.UI.Trainers.TrainerClientInfoView");
    Register<TrainerParticlesXP>("Quillfen.Liftora.View.UI.Trainers.TrainerParticlesXP");
    Register<HUDTrainerPanel>("Quillfen.Liftora.View.UI.HUD.PersonPanel.HUDTrainerPanel");
    Register<TrainerInfoWindow>("Quillfen.Liftora.Trainers.Windows.TrainerInfoWindow");
    Register<TrainerInfoWindowViewModel>("Quillfen.Liftora.Trainers.Windows.TrainerInfoWindowViewModel");
    Register<IdleTrainerWindow>("Quillfen.Liftora.Trainers.Idle.Windows.IdleTrainerWindow");
    Register<IdleTrainerWindowViewModel>("Quillfen.Liftora.Trainers.Idle.Windows.IdleTrainerWindowViewModel");
    Register<IdleTrainerItem3dViewModel>("Quillfen.Liftora.Trainers.Idle.Windows.IdleTrainerItem3dViewModel");
}

void BindGym(Context& gym, GameMode) {
    // Bound under both types, because TrainerHiring asks for LogicTrainers itself and not for the
    // interface.
    gym.Bind<LogicTrainers, ITrainers>();
    gym.Bind<TrainerHiring>();
    gym.Bind<TrainerChangedNameSignal>();
    gym.Bind<IOfflineTrainingProvider>().To<OfflineTrainerFactory>().PerRequest();
}
}

// A const at namespace scope is visible only in its own file unless it is declared extern.
extern const Feature trainersFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
