/*  A talent whom the player develops: the role of a persona with four stats, energy that comes back with time, and a
    level that rises when the player confirms it. He does one thing at a time, a single exercise or a program; how he
    goes about it in the gym is the matter of his intent.  */
#pragma once

#include "engine/time/Routine.h"
#include "engine/time/Task.h"
#include "game/core/util/AutoRestoringValue.h"
#include "game/core/util/LeveledValue.h"
#include "game/features/career/CareerSignals.h"
#include "game/features/career/TrainingSequence.h"
#include "game/features/career/personas/Persona.h"
#include "game/player/profile/ExpLevel.h"

namespace Quillfen::Liftora {

class ICareerCenter;
class ICoroutineProvider;
class IModalDialog;
class IPlayerProfileManager;
class IRewarder;
struct LeveledValueData;
namespace Signals {
class SaveRequested;
class UsesExerciseSignal;
}

/*  Points beyond the threshold of a level are not carried over.  */
struct CareeristStat {
    CareeristStat(ExerciseType type, int value, std::vector<int> limits);

    ExerciseType type;
    LeveledValue leveledValue;

    int Level() const { return leveledValue.Level(); }
    /*  How much of its level is done, from 0 to 1.  */
    float Progress() const { return leveledValue.IsMax() ? 1 : leveledValue.ProgressToNextLevel(); }
    void Add(int points) { leveledValue.AddValue(points, /*sendLevelUpEvent=*/true); }
    void Subtract(int points) { leveledValue.SubtractValue(points); }
};

struct EnergyRequest {
    int amount = 0;
    std::string purpose;                 /* for reports */
    std::function<bool()> isStillWanted; /* asked at first, and again when the player has agreed to buy */
    Delegate<void(bool)> onShowingModalDialog = {};
};

class Careerist : public PersonaType {
public:
    static constexpr std::string_view typeString = "Careerist";
    static constexpr int programsFromLevel = 2;

    std::string_view TypeString() const override { return typeString; }
    Owned<PersonIntent> GenerateInitialIntent() override { return GetNextIntent(); }
    Owned<PersonIntent> GetNextIntent() override;

    const std::vector<CareeristStat>& Stats() const { return stats_; }
    /*  Throws for one that he does not have.  */
    CareeristStat& GetStat(ExerciseType type);
    /*  Sets all to 0, with these thresholds.  */
    void ResetStats(const Map<ExerciseType, std::vector<int>>& limits);
    ExpLevel& Exp() { return expLevel_.value(); }
    int Level() const { return expLevel_.value().Level(); }

    AutoRestoringValue& Energy() { return energy_.value(); }
    /*  It does not come back while he trains.  */
    void SetResting(bool isResting);
    /*  Offers what is missing for RavUrora. False, and nothing is spent, also while
        another request waits for its answer.  */
    Task<bool> TrySpendEnergy(EnergyRequest request);

    /*  A program counts until it has been collected.  */
    bool IsPerformingTrainingSequence() const { return trainingSequence_ != nullptr; }
    bool IsAvailable() const { return !trainingSequence_ && !currentExercise_; }
    const Shared<TrainingSequence>& GetTrainingSequence() const { return trainingSequence_; }
    /*  The time that is left of his program or his exercise; zero once it is over, and without one.  */
    TimeSpan TrainingTimeLeft() const;
    /*  What the work in progress will add.  */
    ExerciseEffects GetCurrentTrainingEffects() const;

    /*  The caller has spent the energy. Throws if he is not available.  */
    void StartTrainingSequence(Shared<TrainingSequence> program, std::optional<DateTime> startTime = {});
    /*  Collects a completed program; does nothing without one.  */
    void FinishCurrentTraining();
    void StartSingleExercise(const Exercise& exercise, DateTime startTime);
    void FinishSingleExercise(const Exercise& exercise);

    std::string paidRace; /* the id of the last race whose prize he has got */

    void RequestSave();
    /*  These two take what was saved. The first fills the energy of the restored level.  */
    void RestoreExperience(const LeveledValueData& saved);
    void RestoreEnergy(AutoRestoringValueSerialized saved);

private:
    void InitInternal() override;
    void OnEnd() override { training_.Stop(); }
    void OnLeveledUp(int level);
    Routine FollowProgram();
    void ApplyEffects(const ExerciseEffects& effects);
    void OnStatsChanged();

    Inject<CareerConfig> careerConfig{this};
    Inject<ICareerCenter> careerCenter{this};
    Inject<IDateTime> dateTime{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IRewarder> rewarder{this};
    Inject<IModalDialog> modalDialog{this};
    Inject<ICoroutineProvider> coroutineProvider{this};
    Inject<Signals::SaveRequested> saveRequested{this};
    Inject<Signals::UsesExerciseSignal> usesExercise{this};
    Inject<Signals::TrainingSequenceStarted> trainingSequenceStarted{this};
    Inject<Signals::TrainingSequenceEnded> trainingSequenceEnded{this};
    Inject<Signals::SingleExerciseStarted> singleExerciseStarted{this};
    Inject<Signals::CareeristStatsChanged> statsChanged{this};
    Inject<Signals::CareeristStatLevelUp> statLevelUp{this};
    Inject<Signals::CareeristLevelUp> levelUp{this};
    Inject<Signals::CareeristUpdate> update{this};
    Inject<Signals::CareeristReadyToLevelUp> readyToLevelUp{this};
    Inject<Signals::CareeristEnergyPurchased> energyPurchased{this};

    std::vector<CareeristStat> stats_;
    std::optional<ExpLevel> expLevel_;
    std::optional<AutoRestoringValue> energy_;
    Shared<TrainingSequence> trainingSequence_;
    Handle<const Exercise> currentExercise_;
    DateTime exerciseEndTime_;
    Routine training_;
    bool isAskingForEnergy_ = false;
};

}
