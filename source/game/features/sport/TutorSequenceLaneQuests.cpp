/*
 * Leads the player through the sport club's first lesson: the quest board, a training on one
 * machine, a free skip, the reward at the board and a gift of beginners. Start queues only the
 * parts that his progress still calls for, and the base sequence runs them. The steps share
 * targetSportsman_, which either Start or ProvideAllForTraining sets before any later step
 * dereferences it. Windows and the machine are looked up anew whenever a step needs them.
 * CompleteSequence takes back the free skip and the ban on selecting characters.
 */
#include "game/features/sport/TutorSequenceLaneQuests.h"

#include "engine/objects/World.h"
#include "game/core/localization/Loc.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/util/RandomChoice.h"
#include "game/features/sport/LogicSportsmen.h"
#include "game/features/sport/PersonSportsman.h"
#include "game/features/sport/lanequests/SportLaneQuestPresenter.h"
#include "game/features/sport/lanequests/SportLaneQuestWindow.h"
#include "game/features/sport/view/SportsmanTrainingPresenter.h"
#include "game/features/sport/view/SportsmanTrainingWindow.h"
#include "game/features/tutorials/view/PresentationTutorial.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/tasks/TaskExercise.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/gym/world/TutorialPointer.h"
#include "game/player/skip/SkipPanel.h"
#include "game/player/skip/SkipSettings.h"
#include "game/player/storage/IStorage.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
// The lesson's machine is given as an estate type, not as the id of a piece; Machine() finds the
// piece.
constexpr int lessonMachineId = 185, giftedBeginners = 4;
constexpr double lessonTrainingSeconds = 30;

Found<SceneObject> Board() { return World::Find("QuestBoard"); }
// The handle is empty while the window isn't open, and the steps use that to tell when it opens
// and closes.
const Handle<SportLaneQuestWindow>& BoardWindow() {
    return World::FindFirst<SportLaneQuestPresenter>()->OpenedWindow();
}
// Only for use while the board's window is open. The button is found by its object's name, so a
// renamed one gives null.
SceneObject* BoardCloseButton() {
    for (Button* const button : BoardWindow()->GetObject().GetAllBelow<Button>())
        if (button->GetObject().Name() == "BtnClose") return &button->GetObject();
    return nullptr;
}

const Handle<SportsmanTrainingWindow>& TrainingWindow() {
    return World::FindFirst<SportsmanTrainingPresenter>()->OpenedWindow();
}
// Needs an open window with at least one card; the lesson points at the first, whatever it trains.
SportsmanTrainingExerciceView& FirstCard() { return *TrainingWindow()->ExerciceViews().at(0); }

SceneObject* SkipPanelObject() { return &GUIRoot::View<SkipPanel>().GetObject(); }
}

bool TutorSequenceLaneQuests::IsNeeded() const { return roomManager->Get(RoomType::SportClub).ExpandLevel() != 1; }

bool TutorSequenceLaneQuests::Init() {
    const Room& club = roomManager->Get(RoomType::SportClub);
    return TutorSequenceBase::Init() && club.Exists() && club.ExpandLevel() < 2;
}

Equipment& TutorSequenceLaneQuests::Machine() const {
    return *Found(equipmentManager->FindEquipment({.estateTypeID = lessonMachineId}));
}

void TutorSequenceLaneQuests::Start() {
    // The gift doubles as the mark of a first run: if it can't be booked, the lesson counts as
    // begun before, and the tutor quest isn't started again.
    isResumed_ = !logicTutorial->TryBookGift("SportClubTutorialSequence", "Quest");
    if (!isResumed_) sportLaneQuestLogic->StartTutorQuest();
    // Read after StartTutorQuest, as a first run without its quest could otherwise pass for one
    // already won.
    const bool hasWon = !sportLaneQuestLogic->IsTutorialQuest();
    // An available Sportsman_1 proves the training only on a resumed run; on a first one he may
    // have come from elsewhere.
    const bool hasTrained = isResumed_ && logicSportsmen->CountAvailable(SportsmanType::Sportsman_1) > 0;
    // A first run gets all the steps. A resumed one with a Sportsman_1 available goes straight to
    // the closing steps, and one whose quest is won gets just the beginners.
    if (!hasWon && !hasTrained) {
        // Whoever was on his way to the machine before a long pause is at work there after it.
        targetSportsman_ = logicSportsmen->GetSportsman({SportsmanType::Sportsman_0, {PersonState::Workout}});
        // With somebody at work already, the lesson picks up at the skip.
        if (!targetSportsman_) {
            AddBoardSteps();
            AddTrainingSteps();
        }
        AddSkipSteps();
    }
    if (!hasWon) AddClosingSteps();
    AddStep().DebugName("Some cookies on finish (+4 sportsman)").DoAwait([this] { return GiveBeginners(); });
    TutorSequenceBase::Start();
}

void TutorSequenceLaneQuests::CompleteSequence() {
    // Null when this run had no training part. Otherwise the free skip from ShortenTraining must
    // not stay with him for later trainings.
    if (targetSportsman_) targetSportsman_->SetSkipSettings(nullptr);
    // The board steps forbid selection, and the lesson may end before a later step allows it
    // again.
    personManager->SetCharactersSelectionMode(/*allowSelection=*/true, /*deselectCurrent=*/true);
    TutorSequenceBase::CompleteSequence();
}

// Serves both the first visit to the board and the one for the reward. It ends when the window is
// there, but the ban on selecting characters outlasts it.
TutorStepLogic& TutorSequenceLaneQuests::AddStepAtBoard(const char* messageKey) {
    const TutorStepLogic::WorldPoint top = [] { return Board()->Get<TutorialPointer>(); };
    return AddStep()
        .DebugName("Show board")
        .MoveCamera(top, Lock::ForStep)
        .ShowRect(&Board, {170, 170}, {0, -60}, Shade::Visible)
        .ShowTutorialMessage(Loc::Get(messageKey), Side::Right)
        .ShowOverheadArrowAt(top, {0, 85, 0})
        .Do([this] { personManager->SetCharactersSelectionMode(/*allowSelection=*/false, /*deselectCurrent=*/true); })
        .Until([] { return bool(BoardWindow()); });
}

// Sets no end of its own, so each caller has to add an Until. The message key also serves as the
// step's debug name.
TutorStepLogic& TutorSequenceLaneQuests::AddStepAtMachine(const char* messageKey) {
    const TutorStepLogic::WorldPoint machine = [this] { return Presenter().GetWorldPositionProvider(Machine()); };
    return AddStep()
        .DebugName(messageKey)
        .MoveCamera(machine, Lock::ForStep)
        .ShowRect([this] { return Presenter().ActorObjectOf(Machine()); }, {100, 130}, {0, -40}, Shade::Invisible)
        .ShowTutorialMessage(Loc::Get(messageKey), Side::Left);
}

// ----------------------------------------------------------------------------------------------------------- the board

void TutorSequenceLaneQuests::AddBoardSteps() {
    constexpr float hallAdmiredSeconds = 1.5f, boardRotation = 25, boardZoom = 0.8f;
    AddStep().DebugName("The new hall").ShowBlockRect(Shade::Invisible).Wait(hallAdmiredSeconds);
    // The wait of 0.6 seconds outlasts the camera's turn of 0.5, so the next step takes over a
    // camera at rest.
    AddStep()
        .DebugName("Turn to the board")
        .ShowBlockRect(Shade::Invisible)
        .Do([=] { IGameCamera::Instance()->Animate({.rotation = boardRotation, .zoom = boardZoom, .duration = 0.5f}); })
        .Wait(0.6f);
    AddStepAtBoard("sportClubTutorialShowBoard");
    // A window that is closed already skips only this step, and the training still follows.
    AddStep()
        .DebugName("Wait for close")
        .BreakAtStartIf([] { return !BoardWindow(); }, /*cancelAllSteps=*/false)
        .Do([] {
            // The quest can't be claimed yet, which leaves closing the window as the way on.
            BoardWindow()->ClaimButton().button.Set(false);
            BoardWindow()->GetObject().DeepChild("Zida")->SetActive(false); // she speaks beside the window
        })
        .ShowRect(&BoardCloseButton, Shade::Invisible)
        .ShowTutorialMessage(Loc::Get("sportClubTutorialWaitForClose"), TutorStepLogic::WhereLinesEnd())
        .ShowOverheadArrowAt(&BoardCloseButton, {}, {0, 0, 90})
        .Until([] { return !BoardWindow(); });
}

// -------------------------------------------------------------------------------------------------------- the training

void TutorSequenceLaneQuests::ProvideAllForTraining() {
    // Brings the machine from locked to ready in one go: it is unlocked, then its delivery is
    // skipped for free, then the assembly is confirmed. The order matters, as each request builds
    // on the state that the one before it leaves.
    Equipment& machine = Machine();
    equipmentManager->UnlockEquipmentRequest(machine.Id());
    if (ISkippable* const delivery = machine.Skippable()) delivery->TrySkipAsync(FreeSkipSettings::Instance()).Detach();
    if (machine.IsInDelivery()) equipmentManager->ConfirmAssemblyCompleteRequest(machine.Id());

    const CommodityType water = CommodityType::BottleOfWater;
    // A first run gets a bottle even if he owns some. A resumed one gets it only with none left,
    // so restarting the lesson doesn't pile up bottles.
    if (!isResumed_ || storage->GetCommodityCount(water) == 0)
        storage->AddCommodities(water, 1, /*force=*/true, {"Tutorial", std::string(water.Id())});
    // Makes sure that the search below has a beginner to find, as the steps after this one use
    // targetSportsman_ without testing it.
    if (logicSportsmen->CountAvailable(SportsmanType::Sportsman_0) == 0) logicSportsmen->WelcomeBeginner();
    targetSportsman_ = logicSportsmen->GetSportsman(SportsmanFilter::Available(SportsmanType::Sportsman_0));
}

bool TutorSequenceLaneQuests::InsistOnTraining() {
    // Asked again and again until he trains. If the player closes the window, selecting the
    // machine brings it back; the test for an opening window keeps that from being asked twice.
    if (targetSportsman_->IsTraining()) return true;
    if (!TrainingWindow() && !GUIRoot::Windows().IsOpening()) equipmentManager->SelectEquipmentRequest(Machine().Id());
    return false;
}

void TutorSequenceLaneQuests::AddTrainingSteps() {
    const TutorStepLogic::WorldPoint athlete = [this] {
        return Presenter().GetWorldPositionProvider(*targetSportsman_);
    };
    const TutorStepLogic::WorldPoint machine = [this] { return Presenter().GetWorldPositionProvider(Machine()); };
    // An occupied or broken machine cancels all the steps here, before a bottle or a beginner is
    // given.
    AddStep()
        .DebugName("Add bottle")
        .BreakAtStartIf([this] { return Machine().IsOccupied() || Machine().IsBroken(); }, /*cancelAllSteps=*/true)
        .Do([this] { ProvideAllForTraining(); });
    // A beginner who has just been welcomed may still be on his way in, and the lesson waits until
    // he has arrived.
    AddStep()
        .DebugName("Wait for char")
        .LockCameraForStep()
        .ShowBlockRect(Shade::Invisible)
        .ShowOverheadArrowAt(athlete, {0, 0, 0})
        .Until([this] { return targetSportsman_->State() != PersonState::Entering; });
    AddStepAtMachine("sportClubTutorialSelectEquip").ShowOverheadArrowAt(machine, {0, 10, 0}).Until([] {
        return bool(TrainingWindow());
    });
    // Without the window there is no card to point at, so the test stands before the first lookup
    // of one.
    AddStep()
        .DebugName("Select exercise")
        .BreakAtStartIf([] { return !TrainingWindow(); }, /*cancelAllSteps=*/true)
        .ShowRect([] { return &FirstCard().GetObject(); }, Shade::Visible)
        .ShowTutorialMessage(Loc::Get("sportClubTutorialSelectExerciseOpenShop"), TutorStepLogic::WhereLinesEnd())
        .ShowOverheadArrowAt([] { return &FirstCard().TrainButton(); }, {}, {0, 0, 90})
        .Until([this] { return InsistOnTraining(); });
    // The step before ends as soon as he counts as training; this one waits until he is really at
    // work. Selecting characters is allowed again from here on.
    AddStepAtMachine("sportClubTutorialMarathonCyclerTraining")
        .Do([this] { personManager->SetCharactersSelectionMode(/*allowSelection=*/true, /*deselectCurrent=*/true); })
        .Until([this] { return targetSportsman_->State() == PersonState::Workout; });
}

void TutorSequenceLaneQuests::ShortenTraining() {
    targetSportsman_->SetSkipSettings(FreeSkipSettings::Instance());
    // The lesson's training is set to 30 seconds. Without a running exercise task the error is
    // logged and the lesson goes on, with the free skip already in place.
    if (auto* const training = targetSportsman_->FindTask<TaskExercise>())
        training->UpdateDuration(TimeSpan::FromSeconds(lessonTrainingSeconds));
    else
        Debug::LogError("Very sad....");
}

/*  A second tap on the machine puts the panel away, and there is nothing else to do.  */
bool TutorSequenceLaneQuests::InsistOnSkip() {
    // True once the training is over, whether it was skipped or ran out by itself.
    if (!targetSportsman_->IsTraining()) return true;
    if (!SkipPanelObject()->IsActive()) equipmentManager->SelectEquipmentRequest(Machine().Id());
    return false;
}

void TutorSequenceLaneQuests::AddSkipSteps() {
    const TutorStepLogic::WorldPoint athlete = [this] {
        return Presenter().GetWorldPositionProvider(*targetSportsman_);
    };
    const auto isTrained = [this] { return !targetSportsman_->IsTraining(); };
    // Opening the panel is one way out; the shortened training may also end before he taps
    // anything.
    AddStepAtMachine("sportClubTutorialSkipMassage")
        .Do([this] { ShortenTraining(); })
        .ShowOverheadArrowAt(athlete, {0, 10, 0})
        .Until([isTrained] { return isTrained() || SkipPanelObject()->IsActive(); });
    // If it did end by itself there is nothing left to skip, so this step alone is dropped and the
    // reward still follows.
    AddStep()
        .DebugName("Select skip")
        .BreakAtStartIf(isTrained, /*cancelAllSteps=*/false)
        .LockCameraForStep()
        .ShowRect(&SkipPanelObject, Shade::Invisible)
        .ShowTutorialMessage(Loc::Get("sportClubTutorialBoostForFree"), Side::Left)
        .ShowOverheadArrowAt(&SkipPanelObject, {110, 0, 0})
        .Until([this] { return InsistOnSkip(); });
}

// ---------------------------------------------------------------------------------------------------------- the reward

void TutorSequenceLaneQuests::AddClosingSteps() {
    constexpr float lingeringSeconds = 25; // who stays at the board gets his beginners all the same
    AddStepAtBoard("sportClubTutorialEarnReward");
    // Passed over when the board is closed already. Otherwise it ends once he closes the window or
    // claims the quest, after which IsTutorialQuest no longer holds.
    AddStep()
        .DebugName("Send him")
        .BreakAtStartIf([] { return !BoardWindow(); }, /*cancelAllSteps=*/false)
        .ShowOverheadArrowAt([] { return &BoardWindow()->ClaimButton().GetObject(); }, {})
        .Until([this] { return !BoardWindow() || !sportLaneQuestLogic->IsTutorialQuest(); })
        .Wait(lingeringSeconds);
    AddStep().DebugName("Wait for windows will be closed").Until([] { return !BoardWindow(); }).Wait(lingeringSeconds);
}

Task<> TutorSequenceLaneQuests::GiveBeginners() {
    // Each beginner is awaited before the next, so the save below is asked for only when all four
    // have been through CreateSportsman.
    for (int given = 0; given < giftedBeginners; ++given)
        co_await logicSportsmen->CreateSportsman(SportsmanType::Sportsman_0,
                                                 RandomEnumValue<PersonAppearance::Gender>(), {});
    saveRequested->Dispatch(SaveType::OnThisFrame);
    Presenter().SetHudState(true);
}

}
