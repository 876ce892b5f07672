/*
 * Queues a guided lesson in four parts (press, serving, picking, collecting) and hands it to the
 * base class to run. Building a step runs none of its lambdas, so the guest and the tree are read
 * through person_ and fruitTreeActor_, which earlier steps fill. The drink ties the later parts
 * together: it is made endless once served, so that the tree can be picked meanwhile, and is cut
 * short before the pay is collected. What the steps lock on the way, such as the press window and
 * room activation, is released again in CompleteSequence.
 */
#include "game/features/juicebar/view/TutorSequenceJuiceBar.h"

#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/state/IDateTime.h"
#include "game/features/juicebar/JuiceQuestManager.h"
#include "game/features/juicebar/LogicJuiceBar.h"
#include "game/features/juicebar/PersonJuicer.h"
#include "game/features/juicebar/view/FruitTreeActor.h"
#include "game/features/juicebar/view/MakeJuiceView.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/features/tutorials/view/PresentationTutorial.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/tasks/TaskExercise.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/gym/rooms/Room.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/skip/SkipSettings.h"
#include "game/ui/overhead/OverheadUIIcon.h"
#include "game/ui/windows/GUIRoot.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
constexpr int giftedApples = 4;
// Comes to two and a half seconds: five seconds' worth of time units, halved.
constexpr TimeSpan lastSip{5 * TimeSpan::perSecond / 2};
/*  From this side the roof of the counter hides neither stools nor trees.  */
constexpr float lessonYaw = 45, lessonZoom = 0.7f;

MakeJuiceView& LessonPress() { return GUIRoot::View<MakeJuiceView>(); }
Found<SceneObject> PressCloseButton() { return LessonPress().GetObject().DeepChild("BtnClose"); }
// Handed to the steps as a function, not called while they are built, so the button is looked up
// when the step needs it.
SceneObject* FirstSkipButton() { return LessonPress().OrderView(0).GetGameObject("btnSkip"); }

// Blocks both ways out of the press, the general closing of windows and its own close button. Each
// call with true needs a later one with false; the skip step makes it, and CompleteSequence
// repeats it for a lesson that ends early.
void KeepPressOpen(bool keep) {
    GUIRoot::Windows().PreventWindowClose(keep);
    PressCloseButton()->SetActive(!keep);
}

// Drops the height, so that (3, 2, 5) becomes (3, 0, 5): the camera aims at the floor below the
// point. Rotation and zoom keep the defaults of CameraMovement unless the caller sets them.
CameraMovement MoveOver(const Vector3& point) {
    CameraMovement movement;
    movement.position = point * Vector3(1, 0, 1);
    return movement;
}
}

// Turns true once the bar can be used. Init therefore reads it the other way round: a bar that is
// usable at that moment gets no lesson.
bool TutorSequenceJuiceBar::IsNeeded() const { return logicJuiceBar->GetCanUseMyFeature().CanUse(); }

// Listens for the unlocking only if the base agrees, the room exists and the bar cannot be used
// yet. In the other cases it returns false and nothing is subscribed.
bool TutorSequenceJuiceBar::Init() {
    if (!TutorSequenceBase::Init() || !roomManager->Get(RoomType::JuiceBar).Exists() || IsNeeded()) return false;
    roomManager->onRoomUnlockComplete.Add(this, &TutorSequenceJuiceBar::OnRoomUnlock);
    return true;
}

// The signal comes with a room type, so other rooms are filtered out here. The start is left to
// logicTutorial, and a lesson that already runs is not started twice.
void TutorSequenceJuiceBar::OnRoomUnlock(RoomType type) {
    if (type == RoomType::JuiceBar && !IsRunning()) logicTutorial->StartNeededSequences();
}

// The order of the calls is the order of the lesson. Picking stands before collecting because it
// fills the time in which the guest drinks; all steps are queued before the base starts.
void TutorSequenceJuiceBar::Start() {
    TeachThePress();
    TeachServing();
    TeachPicking();
    TeachCollecting();
    TutorSequenceBase::Start();
}

void TutorSequenceJuiceBar::CompleteSequence() {
    // A lesson that is given up half way must not leave a window without a way out, nor a drink without an end.
    KeepPressOpen(false);
    // Does nothing if the guest is gone or is not drinking, so it can be called at whatever point
    // the lesson ends.
    SetDrinkDuration(lastSip);
    // Lifts the ban set in the step "Open Juice Bar"; no step lifts it earlier.
    roomManager->AllowRoomsActivation(true);
    Presenter().LockCamera(false);
    TutorSequenceBase::CompleteSequence();
}

// Takes a function instead of a finished movement, because a target such as the guest does not
// exist yet when the steps are built. It is called when the step begins.
TutorStepLogic& TutorSequenceJuiceBar::AddCameraStep(std::string name, std::function<CameraMovement()> movement) {
    const auto move = [this, movement] {
        CameraMovement way = movement();
        // The camera may arrive after the sequence is gone, hence the handle and its check. The
        // flag is ignored: the step ends whichever value comes.
        way.onComplete = [self = Handle(this)](bool) {
            if (self) self->cameraMovementComplete_();
        };
        IGameCamera::Instance()->Animate(std::move(way), /*forceInterrupt=*/true);
    };
    return AddStep()
        .DebugName(std::move(name))
        .ShowBlockRect(Shade::Invisible)
        .LockCameraForStep()
        .Until(cameraMovementComplete_)
        .Do(move);
}

// ----------------------------------------------------------------------------------------------------------- the press

void TutorSequenceJuiceBar::TeachThePress() {
    // Only this movement sets rotation and zoom; the later ones give a position alone.
    AddCameraStep("Move Camera", [this] {
        CameraMovement movement = MoveOver(roomManager->GetView(RoomType::JuiceBar)->HomeFocusPosition());
        movement.rotation = lessonYaw;
        movement.zoom = lessonZoom;
        return movement;
    });
    AddStep()
        .DebugName("Open Juice Bar")
        .ShowBlockRect(Shade::Invisible)
        .Do([this] {
            rewarder->GiveReward(RewardOptions::AtOnce(MakeShared<CommodityReward>(
                CommodityType::Apple, giftedApples, SpendingInfo{"Fruit_01", "JuiceBarTutorial"}, /*force=*/true)));
            // Kept for TeachPicking. It may stay null, and IsTreeMissingOrNotFull then makes the
            // lesson pass over the tree.
            fruitTreeActor_ = Presenter().GetFruitTreeActor<FruitTreeActor>(0);
            // Activation comes before the ban on it, which holds until the sequence completes.
            // Likewise the windows are hidden before the press is shown, or the press would be
            // hidden with them.
            roomManager->ActivateRoom(RoomType::JuiceBar);
            roomManager->AllowRoomsActivation(false);
            GUIRoot::HideWindows();
            logicJuiceBar->ShowMakeJuiceUI();
        })
        .Until([] { return LessonPress().IsVisible(); });
    AddStep()
        .DebugName("make juice message")
        .ShowTutorialMessage(Loc::Get("makeAppleJuiceMessage"), TutorStepLogic::WhereLinesEnd())
        .Do([this] {
            KeepPressOpen(true);
            ShowMakeJuiceArrow();
            // Drag handler 0 is also the one the arrow points at. The two subscriptions last for
            // this step only: DoAtFinish removes them, so a later drag cannot bring back the arrow
            // or the hints.
            LessonPress().GetDragHandler(0).onDragBegin.Add(this, &TutorSequenceJuiceBar::OnJuiceDragBegin);
            LessonPress().GetDragHandler(0).onDragEnd.Add(this, &TutorSequenceJuiceBar::OnJuiceDragEnd);
        })
        .Until(logicJuiceBar->onJuiceAddInOrder)
        .DoAtFinish([this] {
            LessonPress().GetDragHandler(0).onDragBegin.Remove(this, &TutorSequenceJuiceBar::OnJuiceDragBegin);
            LessonPress().GetDragHandler(0).onDragEnd.Remove(this, &TutorSequenceJuiceBar::OnJuiceDragEnd);
            Presenter().HideArrow(*this);
        });
    AddStep() // the bar's orders are skipped for nothing while this lesson runs
        .DebugName("skip juice")
        .ShowTutorialMessage(Loc::Get("let'sSkipMessage"), TutorStepLogic::WhereLinesEnd())
        .ShowOverheadArrowAt(FirstSkipButton, {}, {0, 0, 180})
        .ShowRect(FirstSkipButton, Shade::Invisible)
        .Until(logicJuiceBar->onJuiceOrderClaim)
        .DoAtFinish([] { KeepPressOpen(false); });
    // Can end only because the step before it gave the close button back when it finished.
    AddStep()
        .DebugName("let's Feast Someone")
        .ShowTutorialMessage(Loc::Get("let'sFeastMessage"), Side::Left)
        .ShowOverheadArrowAt(PressCloseButton, {}, {0, 0, 90})
        .ShowRect(PressCloseButton, Shade::Invisible)
        .Until([] { return !LessonPress().IsVisible(); });
}

// The arrow is registered under this sequence, which is how HideArrow finds it again without a
// stored reference.
void TutorSequenceJuiceBar::ShowMakeJuiceArrow() {
    Presenter().ShowArrow(*this, &LessonPress().GetDragHandler(0).GetObject(), {}, {0, 0, 90});
}

// While the juice is held, the arrow at its source would mislead, so the hint about the slot takes
// its place. The comparison turns the side into the flag that ShowTextHintMessage expects.
void TutorSequenceJuiceBar::OnJuiceDragBegin() {
    Presenter().HideArrow(*this);
    Presenter().ShowTextHintMessage(Loc::Get("dradToEmptySlotMessage"), TutorStepLogic::WhereLinesEnd() == Side::Left,
                                    {});
}

// Puts back the arrow and the first hint, so a juice dropped beside the slot leaves the player
// where the step began.
void TutorSequenceJuiceBar::OnJuiceDragEnd() {
    ShowMakeJuiceArrow();
    Presenter().ShowTextHintMessage(Loc::Get("makeAppleJuiceMessage"), TutorStepLogic::WhereLinesEnd() == Side::Left,
                                    {});
}

// ----------------------------------------------------------------------------------------------------------- the guest

SceneObject* TutorSequenceJuiceBar::GuestObject() const { return &person_->GetActor()->GameObject(); }

// The guest is checked once, as the step starts: if he is gone or no longer in Workout, this step
// is passed over and the following ones still run. The text is fetched while building, so
// messageKey need not outlive the call. The caller adds the condition that ends the step.
TutorStepLogic& TutorSequenceJuiceBar::AddGuestStep(std::string name, std::string_view messageKey) {
    const auto head = [this] { return Presenter().GetWorldPositionProvider(*person_); };
    return AddStep()
        .DebugName(std::move(name))
        .LockCameraForStep()
        .BreakAtStartIf([this] { return !person_ || person_->State() != PersonState::Workout; },
                        /*cancelAllSteps=*/false)
        .ShowTutorialMessage(Loc::Get(messageKey), Side::Left)
        .ShowOverheadArrowAt(head, {0, 92, 0})
        .ShowRect([this] { return GuestObject(); }, {60, 100}, {0, 4}, Shade::Visible);
}

void TutorSequenceJuiceBar::TeachServing() {
    const auto head = [this] { return Presenter().GetWorldPositionProvider(*person_); };
    AddStep()
        .DebugName("Spawn & wait for client")
        .LockCameraForStep()
        .ShowBlockRect(Shade::Invisible)
        .Subscribe(
            [this] {
                // Subscribed for the length of this step only, as the handler does nothing but
                // report.
                CharacterStartExerciseEvent::Event.Add(this, &TutorSequenceJuiceBar::OnCharacterStartExerciseEvent);
            },
            [this] {
                CharacterStartExerciseEvent::Event.Remove(this, &TutorSequenceJuiceBar::OnCharacterStartExerciseEvent);
            })
        .DoAwait([this] { return SpawnJuicer(); })
        .ShowOverheadArrowAt(head, {0, 20, 0})
        .Until([this] { return person_->State() == PersonState::Workout; });
    AddCameraStep("Move camera to client", [this] { return MoveOver(person_->GetActor()->Position()); });
    AddGuestStep("Click on client", "dragJuiceMessage").Until([this] { return person_->IsSelected(); });
    AddStep()
        .DebugName("Drag juice")
        .LockCameraForStep()
        .ShowTutorialMessage(Loc::Get("dragJuiceMessage"), Side::Right)
        .ShowRect([this] { return GuestObject(); }, {130, 190}, {0, 60}, Shade::Visible)
        .Until([this] {
            personManager->SelectCharacterRequest(person_->Id()); // a tap beside his order must not put it away
            return person_->DrinkStarted();
        })
        .DoAtFinish([this] {
            // The guest may have left by now, so the handle is checked before his id is read.
            if (person_) personManager->DeselectCharacterIfSelectedRequest(person_->Id());
            // Zero makes the drink endless, so the guest is still drinking however long the player
            // takes at the tree. TeachCollecting sets a finite time again.
            SetDrinkDuration(TimeSpan::zero);
        });
}

// person_ is assigned only after the creation has finished; until then it is null for whoever
// reads it.
Task<> TutorSequenceJuiceBar::SpawnJuicer() {
    person_ = co_await JuicerFactory::CreateJuicer(personManager.Get(), dateTime->UtcNow(),
                                                   EntranceMode::ImmediateEntranceFast, "juicer_spawn_tutorial");
}

/*  Reports who else begins an exercise while the lesson waits for its guest to sit down.  */
void TutorSequenceJuiceBar::OnCharacterStartExerciseEvent(Person& person, Equipment& equipment,
                                                          const Exercise& exercise, ExerciseInitiator initiator,
                                                          TimeSpan duration, ExerciseFlags flags, float speed) {
    if (person_.Get() == &person) return;
    // "Comparison" can be a fixed "False", since the expected guest has already returned above.
    const std::pair<const char*, std::string> details[] = {{"Person", Format("{0}", person.Id())},
                                                           {"Equipment", Format("{0}", equipment.Id())},
                                                           {"Comparison", "False"},
                                                           {"Exercise", Format("{0}", exercise.id)},
                                                           {"Initiator", std::string(NameOf(initiator))},
                                                           {"Duration", Format("{0}", duration.Seconds())},
                                                           {"Flags", Format("{0}", static_cast<int>(flags))},
                                                           {"Speed", Format("{0}", speed)}};
    std::string told;
    // Each detail goes out twice: joined to the log text, as in ", Person: 12, Equipment: 3", and
    // as an analytics event of its own. One foreign exercise thus sends eight events.
    for (const auto& [name, value] : details) {
        told += Format(", {0}: {1}", name, value);
        analytics->GameEvent("JuiceBarTutor", {{name, value}});
    }
    Debug::Log("[OnCharacterStartExerciseEvent] Invocation skipped. Details: Expected Person ID: {0}{1}",
               person_ ? Format("{0}", person_->Id()) : "null", told);
}

// Looks for the running drink first and changes nothing without a guest, while he is not drinking,
// or if he has no TaskExercise.
void TutorSequenceJuiceBar::SetDrinkDuration(TimeSpan duration) const {
    if (TaskExercise* const drink = person_ && person_->IsDrinking() ? person_->FindTask<TaskExercise>() : nullptr)
        drink->UpdateDuration(duration);
}

void TutorSequenceJuiceBar::TeachCollecting() {
    AddCameraStep("Move back to person", [this] { return MoveOver(person_->GetActor()->Position()); });
    AddStep()
        .DebugName("Wait for consume end")
        .LockCameraForStep()
        .ShowBlockRect(Shade::Invisible)
        .Do([this] {
            // Ends the endless drink; without this the condition below would never come true. The
            // guest is selected again because the serving step deselected him.
            SetDrinkDuration(lastSip);
            personManager->SelectCharacterRequest(person_->Id());
        })
        .ShowTutorialMessage(Loc::Get("collectJuicerRewardMessage"), Side::Left)
        .Until([this] { return !person_->IsDrinking(); });
    AddGuestStep("Collect Reward", "collectJuicerRewardMessage").Until(juiceQuestManager->onQuestClaimed);
}

// ------------------------------------------------------------------------------------------------------------ the tree

void TutorSequenceJuiceBar::TeachPicking() {
    const auto icon = [this] { return &fruitTreeActor_->GetOverheadUIIcon()->GetObject(); };
    // Filling comes first, as the target depends on its result: with a full tree the camera goes
    // there, otherwise to the guest, and the next step is passed over.
    AddCameraStep("Move to Tree", [this] {
        FillFruitTree();
        return MoveOver(IsTreeMissingOrNotFull() ? person_->GetActor()->Position() : fruitTreeActor_->Position());
    });
    // Asks again whether the tree is full, and if not goes on to collecting. Tree 0 is selected
    // for this step, and index -1 clears the selection at its end.
    AddStep()
        .DebugName("Collect from tree")
        .LockCameraForStep()
        .BreakAtStartIf([this] { return IsTreeMissingOrNotFull(); }, /*cancelAllSteps=*/false)
        .ShowRect(icon, Shade::Visible)
        .ShowTutorialMessage(Loc::Get("let'sCollectApplesMessage"), Side::Left)
        .ShowOverheadArrowAt([this] { return fruitTreeActor_->GetOverheadUIIcon()->WorldPositionProvider(); },
                             {0, 92, 0})
        .Do([this] { logicJuiceBar->SelectFruitTreeByIndex(0); })
        .Until(logicJuiceBar->onFruitCollected)
        .DoAtFinish([this] { logicJuiceBar->SelectFruitTreeByIndex(-1); });
}

// Spends one free skip per missing fruit: with 1 of 3 on the tree, two skips. The number is fixed
// before the loop, so fruits that ripen meanwhile do not change it. Without a tree it is 0 and the
// null pointer is not touched. The skips are detached, so nothing waits for them.
void TutorSequenceJuiceBar::FillFruitTree() const {
    const Owned<FruitTreeLogic>* const tree =
        fruitTreeActor_ ? logicJuiceBar->FruitTrees().Find(fruitTreeActor_->Id()) : nullptr;
    for (int missing = tree ? (*tree)->Definition().maxFruits - (*tree)->NumFruits() : 0; missing > 0; --missing)
        (*tree)->TrySkipAsync(FreeSkipSettings::Instance()).Detach();
}

// The order matters: actor and icon are tested before anything is read through them. 2 of 3 fruits
// count as not full.
bool TutorSequenceJuiceBar::IsTreeMissingOrNotFull() const {
    return !fruitTreeActor_ || !fruitTreeActor_->GetOverheadUIIcon() ||
           fruitTreeActor_->Info().numFruits < fruitTreeActor_->Info().maxFruits;
}

}
