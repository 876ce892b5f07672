/*
 * Builds a trainer's arrival as a chain of steps, from showing the club to the offer of a new
 * name. GetOutOfCar fills trainer_, which the later steps need, and gathers those who stand in the
 * queue in inQueuePersons_; Applaud thins that list out and GetIntoGym empties it.
 * CompleteSequence goes through CommonFinalizer, which gives the screen back to the player and
 * calls GetIntoGym once more, so that a scene cut short still brings the trainer in.
 */
#include "game/features/trainers/TutorSequenceNewTrainer.h"

#include "engine/values/Random.h"
#include "game/core/localization/Loc.h"
#include "game/features/trainers/TrainerHiring.h"
#include "game/features/trainers/TrainerInfoWindowOptions.h"
#include "game/features/tutorials/ICutScenesDirector.h"
#include "game/features/tutorials/view/PresentationTutorial.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/navigation/Destination.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/Person.h"
#include "game/gym/persons/Selections.h"
#include "game/gym/persons/tasks/TaskDelegate.h"
#include "game/gym/persons/tasks/TaskGoto.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
/*  He does that once, after so many seconds, and then stands still until he is given something else to do.  */
Owned<CharacterTask> StandAnd(std::function<void(Person&)> act, float delay = 0) {
    return Make<TaskDelegate>(TaskDelegate::Settings{.onUpdate =
                                                         [act](TaskDelegate& task, float) mutable {
                                                             // The action is emptied as it is called, which is
                                                             // why it happens only once. With none given, as for
                                                             // the trainer, the person just stands.
                                                             if (act) std::exchange(act, nullptr)(task.GetPerson());
                                                             // The task never finishes by itself, and that is
                                                             // what keeps the person in place.
                                                             return CharacterTask::UpdateResult::Running;
                                                         },
                                                     .isInterruptable = [](const TaskDelegate&) { return true; },
                                                     .updateDelay = delay});
}
}

void TutorSequenceNewTrainer::Start() {
    // From the end of this step no room may be activated, until CommonFinalizer allows it again.
    AddStep()
        .DebugName("Activate Room")
        .Do([this] { ShowClub(); })
        .Until([this] { return IsClubActive(); })
        .DoAtFinish([this] { roomManager->AllowRoomsActivation(false); })
        .GiveUpAfter(10);
    AddStep().DebugName("Trainer's car arrives to gym").Do([this] { cutScenesDirector->Run("Car"); });
    // Awaited, because Greet in the next step uses trainer_, which is set only when he has been
    // made.
    AddStep().DebugName("Trainer gets out of car").Delay(7).DoAwait([this] { return GetOutOfCar(); });
    AddStep().DebugName("Trainers greeting").Delay(1).Do([this] { Greet(); });
    AddStep().DebugName("Crowd applauds").Delay(1).Do([this] { Applaud(); });
    AddStep()
        .DebugName("Trainer gets into gym")
        .Delay(1.75f)
        .Do([this] { GetIntoGym(); })
        .Do([this] {
            IGameCamera::Instance()->CenterCameraOn(roomManager->GetView(RoomType::Club)->HomeFocusPosition());
        })
        .Until([this] { return trainer_->State() != PersonState::Entering; });
    AddStep().DebugName("Set name for trainer").Delay(2).Do([this] { OfferRenaming(); });
    // Comes last, when the whole chain has been added.
    TutorSequenceBase::Start();
}

void TutorSequenceNewTrainer::CompleteSequence() {
    CommonFinalizer();
    TutorSequenceBase::CompleteSequence();
}

bool TutorSequenceNewTrainer::IsClubActive() const {
    return roomManager->ActiveRoom() == &roomManager->Get(RoomType::Club);
}

void TutorSequenceNewTrainer::ShowClub() {
    selections->EndAll();
    Presenter().ShowBlockRect(/*isShadowVisible=*/false);
    Presenter().SetHudState(false);
    CameraController& camera = *CameraController::Instance();
    const float nearEnough = camera.Settings().startZoom; // on the map nobody would see him
    // If startZoom is 1, a zoom of 0.6 is raised to 1. A zoom of 1.4 is kept, and the camera then
    // moves only if another room is active.
    if (camera.CurrentZoomValue() < nearEnough || !IsClubActive())
        camera.Animate({.position = roomManager->GetView(RoomType::Club)->HomeFocusPosition(),
                        .zoom = std::max(camera.CurrentZoomValue(), nearEnough)});
}

Task<> TutorSequenceNewTrainer::GetOutOfCar() {
    trainer_ = co_await hiring->MakeTrainer();
    // The scene may have ended during the wait. CommonFinalizer has then called LetIn already, and
    // a standing task must not hold him up.
    if (!IsRunning()) co_return;
    // This is no TaskGoto, so LetIn will still send him in.
    trainer_->SetTask(StandAnd(nullptr));
    // Runs later, in the fan's own update, and so keeps a copy of the id.
    const auto watch = [id = trainer_->Id()](Person& fan) {
        CharacterLookAtEvent::Send(fan, PersonDestination(id, 1), {});
    };
    for (const auto& [id, person] : personManager->Persons()) {
        // Takes only those who stand in the club's queue; who is still walking to his place goes
        // on.
        if (!person->IsInQueue() || person->GetRoomType() != RoomType::Club || person->FindTask<TaskGoto>()) continue;
        // Handles are kept, since a fan may be gone by the time of the applause.
        inQueuePersons_.emplace_back(person.get());
        person->SetTask(StandAnd(watch));
    }
}

void TutorSequenceNewTrainer::Greet() {
    PlayEmoteAnimationEvent::Send(*trainer_, AnimationSocial::Greeting, 1, /*rotateTowardsCamera=*/false, {});
}

void TutorSequenceNewTrainer::Applaud() {
    const auto clap = [](Person& fan) {
        PlayEmoteAnimationEvent::Send(fan, AnimationSocial::Applaud_1, endlessEmote, /*rotateTowardsCamera=*/false, {});
    };
    // The queue may have moved on meanwhile, and who walks must not be stopped.
    std::erase_if(inQueuePersons_,
                  [](const Handle<Person>& fan) { return !fan || !fan->IsInQueue() || fan->FindTask<TaskGoto>(); });
    // Random delays of up to 0.33 keep the fans from clapping in step. The clapping is endless and
    // goes on until GetIntoGym stops it.
    for (const Handle<Person>& fan : inQueuePersons_) fan->SetTask(StandAnd(clap, Random::Shared().Between(0, 0.33f)));
}

void TutorSequenceNewTrainer::GetIntoGym() {
    // Emptying the list first means that a second call, from CommonFinalizer, leaves the fans
    // alone.
    for (const Handle<Person>& fan : std::exchange(inQueuePersons_, {})) {
        // Tested again, because the queue may have moved since the applause.
        if (!fan || !fan->IsInQueue() || fan->FindTask<TaskGoto>()) continue;
        StopCharacterEvent::Send(*fan);
        // Takes away the standing task, which would not end by itself.
        fan->ResetTasks();
    }
    hiring->LetIn().Detach();
}

void TutorSequenceNewTrainer::OfferRenaming() {
    // Only asks the question. The callback holds the trainer and not this scene, so it does not
    // need the scene to be running.
    ConfirmWnd& confirm = GUIRoot::View<ConfirmWnd>();
    confirm.OnCustom({.header = Loc::Get("idNewTrainer"),
                      .text = Loc::Get("idTrainerRenameRequest"),
                      .cancelOn = true,
                      .person = dynamic_cast<Object*>(trainer_->GetActor())});
    // The answer comes when this chain has ended.
    confirm.onConfirm = {trainer_.Get(), [trainer = dynamic_cast<IPersonTrainerInfo*>(trainer_.Get())] {
                             GUIRoot::Instance()->ShowWindowWithOptions(
                                 WindowTypes::TrainerInfoWindowType(),
                                 std::make_shared<TrainerInfoWindowOptions>(trainer));
                         }};
}

/*  However the scene has ended, the trainer has been paid for and must come in.  */
void TutorSequenceNewTrainer::CommonFinalizer() {
    // Undone without asking which steps have run, as the scene may end at any of them.
    Presenter().HideRect();
    Presenter().SetHudState(true);
    Presenter().LockCamera(false);
    roomManager->AllowRoomsActivation(true);
    // If the scene ended before he was made, LetIn makes him now. If he is on his way in or inside
    // already, it leaves him alone.
    GetIntoGym();
}

}
