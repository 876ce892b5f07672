/*
 * Wires the piggy bank into the game: its classes, its bindings, and the signals that start its
 * commands. The shared components are bound first; the Prepare methods then create the objects
 * that must already be listening. From there the signals drive everything: the starting sequence
 * and the level-up command end in success or failure, and each of these is mapped to what shows or
 * hides the offer.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/shop/proteinbank/InteractableOfferInstaller.h"
#include "game/shop/proteinbank/OfferActionHandlers.h"
#include "game/shop/proteinbank/ProteinBankCommands.h"
#include "game/shop/proteinbank/ProteinBankEventRouter.h"
#include "game/shop/proteinbank/ProteinBankHud.h"
#include "game/shop/proteinbank/ProteinBankOfferInstaller.h"
#include "game/shop/proteinbank/ProteinBankOfferWindow.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    SaveInjector::Register<ProteinBankOfferSaveModel>();
    Register<ProteinBankOfferHudButton>("Quillfen.Liftora.Modules.ProteinBankOffer.ProteinBankOfferHudButton");
    Register<ProteinBankOfferFlyingReward>("Quillfen.Liftora.Modules.ProteinBankOffer.ProteinBankOfferFlyingReward");
    Register<VisualRewardGiver>("Quillfen.Liftora.Modules.ProteinBankOffer.VisualRewardGiver");
    Register<ProteinBankOfferWindowView>("Quillfen.Liftora.Modules.ProteinBankOffer.ProteinBankOfferWindowView");
    Register<ProteinBankOfferWindowViewModel>(
        "Quillfen.Liftora.Modules.ProteinBankOffer.ProteinBankOfferWindowViewModel");
}
}

// A const at namespace level is private to its source file by default; extern makes this one
// visible to others.
extern const Feature proteinBankFeature{.registerClasses = RegisterClasses};

void ProteinBankOfferInstaller::InstallSharedComponents(Context& gym) {
    using namespace Signals;
    gym.BindEach<LogicProteinBankOffer, ProteinBankOffer, ProteinBankEventRouter>();
    gym.BindEach<ForceEnableOffer, ForceDisableOffer, DisableWarningBadge, RewardIsReadyForCollection>();
    gym.BindEach<OnEventStarted, OnEventProgress, OnEventMilestoneReached, OnEventFinished>();

    // Order matters: SetActualOfferState takes a cooldown entry that is still present as a running
    // one, and the last step judges the state that it has set.
    gym.Map<InitializeProteinBankOffer>()
        .InSequence<RemoveCooldownFinishedOffers, SetActualOfferState, CanOfferBeEnabledOnStartUpCommand>();
    gym.Map<TryGetNewOffer>().To<CanOfferBeEnabledOnLvlUp>();
    // A step that calls Disable stops the rest, so EnableOffer is reached with a valid template
    // and a deadline in place.
    gym.Map<OnOfferSuccessfullyInitialized>()
        .InSequence<GetCurrentOfferTemplate, ConfigureVariables, EnableOffer, AddOfferToShufflableList>();
    // Also sent from inside the sequences, whenever a step calls Disable.
    gym.Map<OnOfferFailedToInitialize>().To<DisableOffer>();
}

void ProteinBankOfferInstaller::Prepare(Context& gym) {
    gym.Get<ProteinBankEventRouter>(); // it listens from now on
    // The router comes before the other two, so that the events they cause find a listener.
    gym.Get<LogicProteinBankOffer>().Prepare();
    gym.Get<ProteinBankOffer>().Prepare();
}

void InteractableOfferInstaller::InstallSharedComponents(Context& gym) {
    using Action = InteractableOfferActionType;
    // ProceedAction looks handlers up by these keys, so a new kind of action needs its binding
    // here to count.
    gym.Bind<IOfferActionHandler>(Action::FinishedExercise).To<VisitorFinishedExerciseOfferHandler>();
    gym.Bind<IOfferActionHandler>(Action::RavUrora).To<OnUserSpentRavUroraOfferHandler>();
    gym.Bind<IOfferActionHandler>(Action::RewardedVideo).To<OnRewardedAdWatchedOfferHandler>();
    gym.Map<Signals::PlayerDidSomethingForOffer>().To<ProceedAction>();
}

void InteractableOfferInstaller::Prepare(Context& gym) {
    // The other two handlers have no listener of their own, so they can wait until ProceedAction
    // looks them up.
    gym.Get<IOfferActionHandler>(InteractableOfferActionType::RewardedVideo); // it listens from now on
}

}
