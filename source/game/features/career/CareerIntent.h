/*  What a talent does in the gym: he waits in the lobby until the career opens; from then on he obeys the player's
    taps, follows his program from machine to machine, and shows an icon whenever there is something to collect. A tap
    on that icon is a tap on him. In a friend's gym he trains on, and takes no taps.  */
#pragma once

#include "game/features/career/CareerSignals.h"
#include "game/features/career/CareeristSerializedData.h"
#include "game/features/career/personas/Persona.h"
#include "game/ui/input/InteractionHub.h"

namespace Quillfen::Liftora {

class CareerConfig;
class CareeristOverheadView;
class Equipment;
class FloorClickedInteractionEvent;
class Game;
class IDateTime;
class IEquipmentInfo;
class IEquipmentInteractionProvider;
class IEquipmentManager;
class IEquipmentSubscription;
class ILogicTutorial;
class IModalDialog;
class IRewarder;
class UseEquipmentPersonTask;
struct ExerciseSelectorClickInteractionEvent;
struct OverheadIconPrefab;
namespace Signals {
class LevelUpSignal;
}

class CareeristIntentBase : public PersonIntent {
protected:
    const CareeristOverheadView& OverheadIcons() const;
    void QueueIcon(const OverheadIconPrefab& icon);
    void QueueWalkToLobby(const MovementSettings& settings);

    Inject<InteractionHub> interactionHub{this};
    Inject<Selector> selector{this};
    Inject<Game> game{this};

private:
    void OnIconClicked();
};

class WaitForCareerStartIntent : public CareeristIntentBase {
public:
    /*  Selects him.  */
    void ShowWaitingDialog(); /* Nothing shipped uses it yet. */

private:
    void Start() override;
    void CleanUp() override;
    bool OnPersonClicked(const ClickInteractionEvent<PersonView>& event);

    Inject<IModalDialog> modalDialog{this};
    Inject<Signals::LevelUpSignal> levelUpSignal{this};
};

class CareerIntent : public CareeristIntentBase {
public:
    explicit CareerIntent(Careerist& careerist);

    /*  Does nothing unless he and the piece are free, and the energy is paid.  */
    Task<> UseSingleEquipAsync(Handle<Equipment> piece, int exerciseTier);

    // Both are saved. Each is none unless he is at it, or has not been tapped since.
    const std::optional<SingleExerciseSerializedData>& SingleExercise() const { return singleExercise_; }
    std::optional<TrainingSequenceSerializedData> Program() const;
    void Continue(const std::optional<SingleExerciseSerializedData>& exercise,
                  const std::optional<TrainingSequenceSerializedData>& program);
    /*  How much of a saved training is behind him by now.  */
    TimeSpan TimeTrained(DateTime start, const std::optional<SingleExerciseSerializedData>& exercise,
                         const std::optional<TrainingSequenceSerializedData>& program) const;

private:
    void Start() override;
    void OnEnd() override { StopWaitingForEquipment(); }
    void SwitchClothes();

    bool TakesOrders() const;
    bool OnPersonClicked(const ClickInteractionEvent<PersonView>& event);
    bool ClickedOnFloor(const FloorClickedInteractionEvent& event);
    bool OnExerciseSelected(const ExerciseSelectorClickInteractionEvent& event);
    void SelectionChanged(Handle<ISelectable> selectable, bool isSelected);
    void OfferExercises();

    bool HasResultToCollect() const;
    /*  Shows the icon of what a tap would collect next, if there is anything.  */
    void QueueDueIcon();
    void InvokeOverheadAction();
    void ConfirmLevelUp();

    void BeginSingleExercise(Equipment& piece, const Exercise& exercise, DateTime startedAt);
    void OnSingleExerciseCompleted();
    void ContinueSingleExercise(SingleExerciseSerializedData saved);

    void OnTrainingSequenceStarted(Handle<TrainingSequence> program, Handle<Careerist> who);
    void OnSequencePartSwitched();
    void DoWhenExerciseBecomesAvailable(IEquipmentInfo& info);
    void StopWaitingForEquipment();
    void EndSequencePart();
    void OnSequenceComplete();
    /*  Leaves out exercises that the tables no longer have.  */
    Shared<TrainingSequence> ProgramOf(const TrainingSequenceSerializedData& saved) const;
    void ContinueTrainingSequence(const TrainingSequenceSerializedData& saved);

    Inject<CareerConfig> careerConfig{this};
    Inject<IDateTime> dateTime{this};
    Inject<IRewarder> rewarder{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<IEquipmentSubscription> equipmentSubscription{this};
    InjectLate<IEquipmentInteractionProvider> equipmentInteractionProvider{this};
    Inject<Context> binder{this};
    Inject<Signals::SelectableSelectionChanged> selectableSelectionChanged{this};
    Inject<Signals::TrainingSequenceStarted> trainingSequenceStarted{this};
    Inject<Signals::TrainingSequenceEnded> trainingSequenceEnded{this};
    Inject<Signals::CareeristReadyToLevelUp> readyToLevelUp{this};
    Inject<Signals::StartMiniGame> startMiniGame{this};

    Handle<Careerist> careerist_;
    Handle<UseEquipmentPersonTask> currentExerciseTask_;
    std::optional<SingleExerciseSerializedData> singleExercise_;
    Handle<const Exercise> awaitedExercise_; /* of the program, while no machine is free for it */
    std::optional<int> preferredEquipId_;
    bool shouldStartExerciseImmediately_ = false; /* after a load he is there without the walk */
};

}
