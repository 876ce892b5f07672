/*
 * Turns a talent's training into tasks in his queue and keeps the icon over his head in step with
 * what is due. Signals and taps come in through the listeners that Start adds. The Careerist holds
 * the program, the stats and the energy, while the intent holds the single exercise and the task
 * he is busy with. A single exercise ends when its task does, but a program runs on its own clock,
 * and its events move him from part to part. After a load, Continue must come after Start, because
 * a restored program reaches him through one of those listeners.
 */
#include "game/features/career/CareerIntent.h"

#include "game/core/audio/Sound.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/Game.h"
#include "game/features/career/CareerExpReward.h"
#include "game/features/career/CareerSkips.h"
#include "game/features/career/Careerist.h"
#include "game/features/career/CareeristSpawner.h"
#include "game/features/career/personas/EquipmentPersonTasks.h"
#include "game/features/career/personas/GoToPersonTask.h"
#include "game/features/career/personas/ImmediatePersonTasks.h"
#include "game/features/career/personas/PersonView.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/EquipmentDestination.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/equipment/IEquipmentSubscription.h"
#include "game/gym/equipment/view/EquipmentInteractions.h"
#include "game/gym/equipment/view/ExerciseSelectorPanel.h"
#include "game/gym/persons/CostumeChanger.h"
#include "game/gym/persons/IPersonInfo.h"
#include "game/gym/rooms/view/FloorClickedInteractionEvent.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/player/rewards/IRewarder.h"
#include "game/ui/dialogs/IModalDialog.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
constexpr MovementSettings walkToMachine{.priorityDelta = 10};
/*  A program that has run for longer when the gym is loaded finds him on his machine already.  */
constexpr double secondsOfFirstWalk = 15;
}

const CareeristOverheadView& CareeristIntentBase::OverheadIcons() const {
    return *view->GetObject().GetBelow<CareeristOverheadView>(Among::All);
}

// Outside the main mode nothing is queued, so callers need not check the mode themselves.
void CareeristIntentBase::QueueIcon(const OverheadIconPrefab& icon) {
    if (!game->IsInMainMode()) return;
    queue->AddTasksAndStartNext(
        Make<ShowOverheadIconTask>(icon, Delegate<void()>(this, &CareeristIntentBase::OnIconClicked)));
}

void CareeristIntentBase::OnIconClicked() { interactionHub->ReceiveEvent(ClickInteractionEvent<PersonView>(view)); }

void CareeristIntentBase::QueueWalkToLobby(const MovementSettings& settings) {
    queue->AddTasksAndStartNext(
        Make<GoToPersonTask>(std::make_shared<ZoneDestination>(ZoneSpawnOptions::lobby, std::nullopt, 1), settings));
}

// Before the career opens.

void WaitForCareerStartIntent::Start() {
    QueueWalkToLobby(Persona::running);
    QueueIcon(OverheadIcons().exclamation());
    if (!game->IsInMainMode()) return;
    // Any new level of the player ends the wait, whether or not it opens the career; GetNextIntent
    // of the Careerist makes this intent again as long as the career is not available.
    levelUpSignal->AddListener(this, [this](int) { FireIntentComplete(); });
    interactionHub->AddHandler(this, &WaitForCareerStartIntent::OnPersonClicked);
}

/*  The icon may not have had its turn yet.  */
void WaitForCareerStartIntent::CleanUp() { queue->AddTasksAndStartNext(Make<RemoveAnyOverheadTask>()); }

void WaitForCareerStartIntent::ShowWaitingDialog() { selector->Select(view->Person()); }

bool WaitForCareerStartIntent::OnPersonClicked(const ClickInteractionEvent<PersonView>& event) {
    if (event.view != view) return true;
    if (!selector->IsSelected(view->Person())) modalDialog->AskAsGymPerson("CareeristIllWaitHere", view).Detach();
    return false;
}

// Taps.

CareerIntent::CareerIntent(Careerist& careerist)
    : careerist_(&careerist) {}

void CareerIntent::Start() {
    SwitchClothes();
    // Added before the mode is checked, since programs run in a friend's gym too, and
    // OnTrainingSequenceStarted is what ties their parts to his queue.
    trainingSequenceStarted->AddListener(this, &CareerIntent::OnTrainingSequenceStarted);
    if (!game->IsInMainMode()) return;

    // The signal is shared by all talents, hence the comparison. FinishCurrentTraining has already
    // let go of the program when it arrives, so QueueDueIcon finds only what is due beyond it.
    trainingSequenceEnded->AddListener(this, [this](Handle<TrainingSequence>, Handle<Careerist> who) {
        if (who == careerist_) QueueDueIcon();
    });
    readyToLevelUp->AddListener(this, [this](Handle<Careerist> who) {
        if (who == careerist_) QueueDueIcon();
    });
    // The options are not looked at: the start of any race collects what this talent has due, even
    // if another one runs it.
    startMiniGame->AddListener(this, [this](const MiniGameOptions&) { InvokeOverheadAction(); });
    selectableSelectionChanged->AddListener(this, &CareerIntent::SelectionChanged);
    equipmentInteractionProvider->onEquipmentSelected.Add(this, [this](int, IEquipmentInfo&) { OfferExercises(); });

    // Taps on the floor and on exercises count only while he is selected and no training is under
    // way.
    const InteractionRules forOrders{.whenSelected = Handle<ISelectable>(&view->Person()),
                                     .when = {[this] { return TakesOrders(); }}};
    interactionHub->AddHandler(this, &CareerIntent::OnPersonClicked);
    interactionHub->AddHandler(this, &CareerIntent::ClickedOnFloor, forOrders);
    interactionHub->AddHandler(this, &CareerIntent::OnExerciseSelected, forOrders);
    QueueDueIcon();
}

// A saved single exercise goes before a saved program if both are given. The icon is settled
// first, so a pending level shows even when there is nothing to resume.
void CareerIntent::Continue(const std::optional<SingleExerciseSerializedData>& exercise,
                            const std::optional<TrainingSequenceSerializedData>& program) {
    QueueDueIcon();
    if (exercise)
        ContinueSingleExercise(*exercise);
    else if (program)
        ContinueTrainingSequence(*program);
}

// The time since the start, held between zero and the length of the training. With an exercise of
// 60 seconds, a start 90 seconds ago gives 60, and a start that lies 5 seconds ahead, after the
// clock was set back, gives zero. Ids missing from the tables add no length.
TimeSpan CareerIntent::TimeTrained(DateTime start, const std::optional<SingleExerciseSerializedData>& exercise,
                                   const std::optional<TrainingSequenceSerializedData>& program) const {
    const Handle<const Exercise> single =
        exercise ? DataTables::Instance().GetExercise(exercise->exerciseId) : Handle<const Exercise>();
    const TimeSpan whole = single ? single->duration : program ? ProgramOf(*program)->Duration() : TimeSpan::zero;
    return std::clamp(dateTime->UtcNow() - start, TimeSpan::zero, whole);
}

void CareerIntent::SwitchClothes() {
    PersonAppearance& appearance = view->Person().appearance;
    appearance.bodyType = PersonAppearance::BodyType::Strong;
    appearance.viewType = PersonAppearance::ViewType::SportClub;
    CostumeChanger::UpdateToClubCostume(appearance, SportsmanType::Sportsman_0);
    view->RebuildAppearance();
}

// A completed program no longer holds him back, even before it is collected; one still running
// does.
bool CareerIntent::TakesOrders() const {
    const Shared<TrainingSequence>& program = careerist_->GetTrainingSequence();
    return program ? program->IsCompleted() : careerist_->IsAvailable();
}

bool CareerIntent::OnPersonClicked(const ClickInteractionEvent<PersonView>& event) {
    if (event.view != view) return true;
    selector->Select(view->Person());
    InvokeOverheadAction();
    return true;
}

bool CareerIntent::ClickedOnFloor(const FloorClickedInteractionEvent& event) {
    if (event.view == RoomType::Club)
        view->Person().TryToGoTo(std::make_shared<CoordinatesDestination>(event.destination));
    return true;
}

bool CareerIntent::OnExerciseSelected(const ExerciseSelectorClickInteractionEvent& event) {
    // A completed program stays with the Careerist until it is collected, so that comes before the
    // new exercise. The check keeps this tap from confirming a level instead, which
    // InvokeOverheadAction would do if no result were waiting.
    if (HasResultToCollect()) InvokeOverheadAction();
    UseSingleEquipAsync(equipmentManager->FindEquipmentById(event.view->Id()), event.tier).Detach();
    return false;
}

void CareerIntent::SelectionChanged(Handle<ISelectable> selectable, bool isSelected) {
    if (selectable != &view->Person()) return;
    if (isSelected)
        OfferExercises();
    else
        GUIRoot::View<ExerciseSelectorPanel>().SetActiveMode(false);
}

void CareerIntent::OfferExercises() {
    // Picking a machine leads here whoever is selected, so an unselected talent must leave the
    // panel alone.
    if (!selector->IsSelected(view->Person())) return;
    const Equipment* const piece = equipmentManager->FindEquipmentById(equipmentManager->SelectedEquipmentId());
    GUIRoot::View<ExerciseSelectorPanel>().SetActiveMode(
        TakesOrders(), piece ? careerConfig->GetEnergyCostOfSingle(piece->GetEstateType()) : 0);
}

// The icon over his head.

bool CareerIntent::HasResultToCollect() const {
    // A program hides any single exercise. The two results differ: a program's effects are given
    // when it is collected, while those of a single exercise were given on completion, and the tap
    // only clears its record.
    const Shared<TrainingSequence>& program = careerist_->GetTrainingSequence();
    return program ? program->IsCompleted() : singleExercise_ && singleExercise_->IsApplied();
}

void CareerIntent::QueueDueIcon() {
    view->RemoveAnyOverheadIcon();
    if (HasResultToCollect())
        QueueIcon(OverheadIcons().trainingComplete());
    else if (careerist_->Exp().CanLevelUp())
        QueueIcon(OverheadIcons().levelUp());
    else
        queue->AddTasksAndStartNext(Make<RemoveAnyOverheadTask>()); // one may still wait in the queue
}

void CareerIntent::InvokeOverheadAction() {
    // One call settles one thing, a result before a level; if both wait, QueueDueIcon then puts up
    // the icon for the second.
    if (HasResultToCollect()) {
        singleExercise_.reset();
        // Does nothing after a single exercise, as there is no completed program then; the save
        // below is what records that its result was collected.
        careerist_->FinishCurrentTraining();
        careerist_->RequestSave();
    } else if (careerist_->Exp().CanLevelUp()) {
        ConfirmLevelUp();
    } else {
        return;
    }
    QueueDueIcon();
    // In the next frame it is known whether this was the way into a race, after which the lesson then comes.
    CallAfter(this, 0.1f, [this] { logicTutorial->StartNeededSequences(); });
}

void CareerIntent::ConfirmLevelUp() {
    // The Careerist set his levels to wait for confirmation, so the level rises here, and
    // OnLeveledUp then fills his energy.
    careerist_->Exp().LevelUpManually();
    Sound::Play("medal");
    rewarder->GiveReward(
        {MakeShared<CareerExpReward>(), OptionalPosition::Empty(), OptionalPosition::MouseWorldPosition()});
}

// Single exercises.

Task<> CareerIntent::UseSingleEquipAsync(Handle<Equipment> piece, int exerciseTier) {
    // The tier is an index into the exercises of this type of machine, and at() throws if it lies
    // outside them.
    const Handle<const Exercise> exercise = piece->GetEstateType().exercises.at(static_cast<size_t>(exerciseTier));
    // TrySpendEnergy asks this again after its dialog, because the machine may be taken or he may
    // get busy while the player decides. If the answer is no, nothing is paid.
    const auto isPossible = [who = careerist_, piece, exercise] {
        return exercise && who->IsAvailable() && piece && piece->IsUsable();
    };
    const int cost = careerConfig->GetEnergyCostOfSingle(piece->GetEstateType());
    if (!co_await careerist_->TrySpendEnergy({cost, "Exercise", isPossible})) co_return;

    selector->Deselect(view->Person());
    equipmentManager->DeselectEquipment();
    Sound::Play("begin");
    view->Person().TryToGoTo(std::make_shared<EquipmentDestination>(*piece, exercise->tier));
    // The clock starts now, not on arrival, so the walk counts towards the exercise.
    BeginSingleExercise(*piece, *exercise, dateTime->UtcNow());
}

void CareerIntent::BeginSingleExercise(Equipment& piece, const Exercise& exercise, DateTime startedAt) {
    // Set before StartSingleExercise, which asks for a save: the record has to be there when the
    // save is written.
    singleExercise_ = {piece.Id(), exercise.id, startedAt};
    piece.SchedulePendingExercise(/*ignoreState=*/false);
    careerist_->SetResting(false);
    careerist_->StartSingleExercise(exercise, startedAt);

    auto task = Make<UseEquipmentPersonTask>(piece, exercise, exercise.duration, startedAt);
    auto skip = binder->Create<GymExerciseManualTrainingSkip>(*task);
    currentExerciseTask_ = task.get();
    skip->skipped.Add(this, [this] {
        // By now the skip has moved the end of the task. The start is moved to match, so that a
        // load finds the same end: if an exercise of 10 minutes now ends at 12:00:02, it is
        // recorded as started at 11:50:02.
        singleExercise_->startedAt = currentExerciseTask_->EndTime() - currentExerciseTask_->duration;
        careerist_->RequestSave();
    });
    task->skippable = std::move(skip);
    // The callback stands right behind the exercise, so that the result is settled before anything
    // else he does. The last task sends him to the same machine rather than back to the lobby.
    queue->AddTasksAndStartNext(std::move(task),
                                Make<CallbackTask>(Delegate<void()>(this, &CareerIntent::OnSingleExerciseCompleted)),
                                Make<GoToPersonTask>(std::make_shared<EquipmentDestination>(piece, exercise.tier),
                                                     MovementSettings::Default()));
}

void CareerIntent::OnSingleExerciseCompleted() {
    // Marked before FinishSingleExercise asks for a save, so that a later load only shows the icon
    // and does not give the effects twice.
    singleExercise_->MarkAsApplied();
    careerist_->SetResting(true);
    if (!game->IsInMainMode()) return;
    careerist_->FinishSingleExercise(*DataTables::Instance().GetExercise(singleExercise_->exerciseId));
    if (game->HasStarted()) Sound::Play("done");
    QueueDueIcon();
}

void CareerIntent::ContinueSingleExercise(SingleExerciseSerializedData saved) {
    const Handle<const Exercise> exercise = DataTables::Instance().GetExercise(saved.exerciseId);
    if (!exercise) return;
    const DateTime now = dateTime->UtcNow();
    // An exercise of 300 seconds that began 400 seconds ago has ended meanwhile and gets its
    // effects now; one that began 100 seconds ago goes on below with 200 seconds left. An applied
    // one needs only its icon.
    if (saved.IsApplied() || now - saved.startedAt > exercise->duration) {
        singleExercise_ = saved;
        return saved.IsApplied() ? QueueDueIcon() : OnSingleExerciseCompleted();
    }
    const std::string& name = view->Person().Name();
    if (!saved.equipId)
        return Debug::LogError("Exercise should still be executing, but the equip id wasn't saved for careerist {0}",
                               name);
    Equipment* const piece = equipmentManager->FindEquipmentById(*saved.equipId);
    if (!piece)
        return Debug::LogError(
            "Well, I didn't found equipment with id {0} when deserializing single exercise of Careerist {1}",
            *saved.equipId, name);
    // A start in the future, left by a clock that was set back, is pulled to now, so he never
    // needs longer than one full exercise.
    if (piece->IsUsable()) return BeginSingleExercise(*piece, *exercise, std::min(saved.startedAt, now));
    singleExercise_ = saved; // a trainer's client has taken it meanwhile; what was paid for is not lost
    OnSingleExerciseCompleted();
}

// Programs.

void CareerIntent::OnTrainingSequenceStarted(Handle<TrainingSequence> program, Handle<Careerist> who) {
    if (who != careerist_) return;
    // The effects of an earlier single exercise are already in his stats, so dropping its record
    // loses nothing.
    singleExercise_.reset();
    QueueDueIcon();
    careerist_->SetResting(false);
    // Both listeners are in place before the first part, because StartTrainingSequence calls Start
    // on the program only after this signal.
    program->complete.Add(this, &CareerIntent::OnSequenceComplete);
    program->partSwitched.Add(this, &CareerIntent::OnSequencePartSwitched);
}

void CareerIntent::OnSequencePartSwitched() {
    EndSequencePart();
    // Has to be set before subscribing: if a machine is free, the callback runs within the call
    // below, and it returns early when nothing is awaited.
    awaitedExercise_ = careerist_->GetTrainingSequence()->CurrentSlot()->exercise;
    // The machine from the save is wanted for the first part only, so the exchange forgets it
    // here.
    equipmentSubscription->SubscribeToExercise(*awaitedExercise_, {this, &CareerIntent::DoWhenExerciseBecomesAvailable},
                                               /*fireNowIfFree=*/true, std::exchange(preferredEquipId_, std::nullopt));
    // Cleared after the subscription, whose immediate callback still reads it. If no machine was
    // free, he walks to the one he gets later.
    shouldStartExerciseImmediately_ = false;
}

void CareerIntent::DoWhenExerciseBecomesAvailable(IEquipmentInfo& info) {
    Equipment* const piece = equipmentManager->FindEquipmentById(info.Id());
    // If the machine is not usable after all, he stays subscribed and waits for the next call.
    if (!awaitedExercise_ || !piece || !piece->IsUsable()) return;
    // Taken before StopWaitingForEquipment empties the handle.
    const Exercise& exercise = *awaitedExercise_;
    StopWaitingForEquipment();
    piece->SchedulePendingExercise(/*ignoreState=*/false);

    if (!shouldStartExerciseImmediately_)
        queue->AddTasks(
            Make<GoToPersonTask>(std::make_shared<EquipmentDestination>(*piece, exercise.tier), walkToMachine));
    // The task has no end of its own: the program decides when the part is over, and
    // EndSequencePart then forces the task to stop.
    auto task = Make<UseEquipmentPersonTask>(*piece, exercise, TimeSpan::longest);
    auto skip = binder->Create<TrainingSequenceSkip>(*task, careerist_->GetTrainingSequence());
    skip->skipped.Add(careerist_.Get(), &Careerist::RequestSave);
    task->skippable = std::move(skip);
    currentExerciseTask_ = task.get();
    queue->AddTasks(std::move(task));
}

void CareerIntent::StopWaitingForEquipment() {
    // The handle is emptied first, so a second call does nothing. The delegate must name the same
    // object and method as the one that was subscribed.
    if (const Handle<const Exercise> exercise = std::exchange(awaitedExercise_, nullptr);
        exercise && equipmentSubscription)
        equipmentSubscription->UnsubscribeFromExercise(*exercise,
                                                       {this, &CareerIntent::DoWhenExerciseBecomesAvailable});
}

void CareerIntent::EndSequencePart() {
    StopWaitingForEquipment();
    if (const auto task = std::exchange(currentExerciseTask_, nullptr)) task->forceOver = true;
}

void CareerIntent::OnSequenceComplete() {
    EndSequencePart();
    // A part switch clears this too, but a restored program that completes without one would leave
    // it set for the next program.
    shouldStartExerciseImmediately_ = false;
    QueueDueIcon();
    // A program that turns out to be over before the game has started brings neither sound nor
    // walk. Its effects wait for the tap in either case.
    if (game->HasStarted()) {
        Sound::Play("done");
        QueueWalkToLobby(MovementSettings::Default());
    }
    careerist_->SetResting(true);
    careerist_->RequestSave();
}

std::optional<TrainingSequenceSerializedData> CareerIntent::Program() const {
    const Shared<TrainingSequence>& program = careerist_->GetTrainingSequence();
    if (!program) return std::nullopt;
    TrainingSequenceSerializedData saved{.startedAt = program->StartTime()};
    // Empty slots are not saved, so the others close up: A, nothing, B comes back as A, B.
    for (const auto* slot : program->NonEmptySlots()) saved.exercisesIds.push_back(slot->exercise->id);
    // After a load this becomes preferredEquipId_, with which he asks for the same machine again.
    if (currentExerciseTask_ && currentExerciseTask_->equipment) saved.equipId = currentExerciseTask_->equipment->Id();
    return saved;
}

Shared<TrainingSequence> CareerIntent::ProgramOf(const TrainingSequenceSerializedData& saved) const {
    const auto program = MakeShared<TrainingSequence>(*dateTime);
    // Each id goes to the slot of its own index. One that is left out leaves a gap there, and ids
    // beyond the number of places are ignored.
    for (size_t place = 0; place < std::min(saved.exercisesIds.size(), TrainingSequence::places); ++place) {
        const Handle<const Exercise> exercise = DataTables::Instance().GetExercise(saved.exercisesIds[place]);
        if (exercise && careerConfig->GetEquipConfigFor(*exercise))
            program->FillSlot(GymExerciseTrainingSlot(*exercise, *careerConfig), place);
    }
    return program;
}

void CareerIntent::ContinueTrainingSequence(const TrainingSequenceSerializedData& saved) {
    const Shared<TrainingSequence> program = ProgramOf(saved);
    if (program->IsEmpty()) return;
    const DateTime now = dateTime->UtcNow();
    // This and the flag below are set before StartTrainingSequence, as the first part reads them.
    preferredEquipId_ = saved.equipId;
    // If the program began 10 seconds ago, he still walks to his first machine; if it began 40
    // seconds ago, he is put on it without the walk.
    shouldStartExerciseImmediately_ = (now - saved.startedAt).Seconds() > secondsOfFirstWalk;
    careerist_->StartTrainingSequence(program, std::min(saved.startedAt, now));
}

}
