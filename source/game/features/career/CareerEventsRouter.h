/*  Reports what talents do.  */
#pragma once

#include "game/features/career/CareerSignals.h"
#include "game/services/analytics/AnalyticEventsRouters.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

/* The wallet is named here just as a type for Inject; the source file includes its interface. */
class IWallet;

/* It has no public members of its own. Other code works with it through the signals, which it
   hears once it has been created and has subscribed. */
class CareerEventsRouter : public AnalyticEventsRouter {
    void Subscribe() override;
    void OnExerciseStarted(Handle<Careerist> careerist, Handle<const Exercise> exercise);
    void OnProgramStarted(Handle<TrainingSequence> program, Handle<Careerist> careerist);
    void OnLevelUp(Handle<Careerist> careerist);
    void OnStatLevelUp(ExerciseType stat, Handle<Careerist> careerist);
    void OnEventStarted(const MiniGameOptions& options);
    void OnEventFinished(const MiniGameResults& results);
    void OnEnergyPurchased(const CareeristEnergyPurchasedArgs& purchase);
    /* Takes the event's name, since it serves two signals. */
    void ReportSkip(std::string_view name, SkipPerformedData skip);
    GameEventParam PlayerLevel() const;
    GameEventParam Balance() const;

    /* The profile and the wallet are asked at each report, so the figures are current. */
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IWallet> wallet{this};
    /* One field for each signal that Subscribe listens to; CareerInstaller binds their types in
       the gym's context. */
    Inject<Signals::SingleExerciseStarted> singleExerciseStarted{this};
    Inject<Signals::TrainingSequenceStarted> trainingSequenceStarted{this};
    Inject<Signals::CareeristLevelUp> careeristLevelUp{this};
    Inject<Signals::CareeristStatLevelUp> careeristStatLevelUp{this};
    Inject<Signals::StartMiniGame> startMiniGame{this};
    Inject<Signals::MiniGameComplete> miniGameComplete{this};
    Inject<Signals::SingleExerciseSkipped> singleExerciseSkipped{this};
    Inject<Signals::TrainingProgramSkipped> trainingProgramSkipped{this};
    Inject<Signals::CareeristEnergyPurchased> careeristEnergyPurchased{this};
};

}
