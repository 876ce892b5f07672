/*  The steps that change the game, so that a tutorial can stage what it teaches.  */
#include "game/core/framework/Constants.h"
#include "game/features/tutorials/LogicTutorial.h"
#include "game/features/tutorials/TutorialStateProvider.h"
#include "game/features/tutorials/steps/SceneLookups.h"
#include "game/features/tutorials/steps/TutorialStep.h"
#include "game/features/visitors/ITutorialVisitors.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentActor.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/Person.h"
#include "game/gym/persons/tasks/TaskDelegate.h"
#include "game/gym/persons/tasks/TaskExercise.h"
#include "game/gym/persons/tasks/TaskGoto.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/player/economy/IWallet.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/rewards/Reward.h"
#include "game/ui/input/Selector.h"
#include "game/ui/overhead/ActionIcon.h"
#include "game/ui/overhead/OverheadUIData.h"
#include "game/ui/windows/PlayerActivity.h"

namespace Quillfen::Liftora {

namespace {
// Gives currency either as a fixed sum or as a top-up to a goal. The step hands out nothing when
// the sum is not positive or when LogicTutorial refuses to book it.
class AddCurrencyStep : public InstantStep {
    void Act() override {
        // With isGoalAmount, Amount is the balance to reach: an amount of 100 gives 30 to a wallet
        // that holds 70, and -20, so nothing, to one that holds 120. Otherwise Amount is the gift
        // itself.
        const int gift = amount() - (isGoalAmount() ? wallet->GetAmountOf(currency()) : 0);
        // The sum is tested first, so that an empty gift is never booked. The key joins state and
        // currency: two currencies in one state are booked apart, while two gifts of one currency
        // in the same state share a key.
        if (gift <= 0 ||
            !logicTutorial->TryBookGift(Machine().Name(), Format("{0}/{1}", Machine().StateName(), currency())))
            return;
        const auto reward =
            MakeShared<CurrencyReward>(Currency{currency(), gift}, SpendingInfo{"Tutorial", "Delivery skip"});
        rewarder->GiveReward(particles() ? RewardOptions{reward} : RewardOptions::AtOnce(reward));
    }

    Parameter<int> amount{this, "Amount"};
    Parameter<bool> isGoalAmount{this, "IsGoalAmount"}, particles{this, "Particles"};
    Parameter<CurrencyType> currency{this, "Currency"};
    Inject<IRewarder> rewarder{this};
    Inject<IWallet> wallet{this};
    Inject<LogicTutorial> logicTutorial{this};
};

class StartQueuesFillingStep : public InstantStep {
    void Act() override { roomManager->StartQueuesFilling(); }

    Inject<IRoomManager> roomManager{this};
};

/*  Saving comes back only with the end of the tutorial; files may still name this.  */
class UnblockSavesStep : public InstantStep {
    void Act() override {}
};

class RequestZidaGymTutorialStep : public InstantStep {
    // Only raises a flag in the shared state and finishes at once, without waiting for that
    // tutorial to begin.
    void Act() override { sharedState->zidaGymTutorialNeeded = true; }

    Inject<TutorialSharedState> sharedState{this};
};

class ResetTutorialSharedStateStep : public InstantStep {
    void Act() override { sharedState->Reset(); }

    Inject<TutorialSharedState> sharedState{this};
};

// ----------------------------------------------------------------------------------------------------------- selecting

class SelectionStep : public InstantStep {
protected:
    Inject<IPersonManager> personManager{this};
    Inject<IEquipmentManager> equipmentManager{this};
};

class ChangeCharacterSelectionModeStep : public SelectionStep {
    // Leaves canEditEquip and the choice of machines as they are. Nothing is put back on exit, so
    // the mode outlasts the state until something else sets it.
    void Act() override { personManager->SetCharactersSelectionMode(canSelectPersons(), deselectCurrent()); }

    Parameter<bool> canSelectPersons{this, "CanSelectPersons"}, deselectCurrent{this, "DeselectCurrent"};
};

class ChangeEquipmentSelectionModeStep : public SelectionStep {
    void Act() override {
        equipmentManager->SetEquipmentSelectionMode(canSelectEquips(), deselectCurrent());
        // This flag lies on the manager and stays after the state is left. CompleteTutorialStep
        // and PostponeTutorialStep set it to true again, and SpawnVisitorStep sets it to false.
        equipmentManager->canEditEquip = canEditEquips();
    }

    Parameter<bool> canSelectEquips{this, "CanSelectEquips"}, deselectCurrent{this, "DeselectCurrent"};
    Parameter<bool> canEditEquips{this, "CanEditEquips"};
};

// Sets persons and machines together and drops both selections whatever the parameters say; the
// two steps above leave that to DeselectCurrent.
class ChangeSelectionModesStep : public SelectionStep {
    void Act() override {
        personManager->SetCharactersSelectionMode(canSelectPersons(), /*deselectCurrent=*/true);
        equipmentManager->SetEquipmentSelectionMode(canSelectEquips(), /*deselectCurrent=*/true);
        equipmentManager->canEditEquip = canEditEquips();
    }

    Parameter<bool> canSelectPersons{this, "CanSelectPersons"}, canSelectEquips{this, "CanSelectEquips"};
    Parameter<bool> canEditEquips{this, "CanEditEquips"};
};

class DeselectCharacterStep : public SelectionStep {
    void Act() override {
        // InvalidId asks for nobody to be selected; KeepGuestSelectedStep tests for the same
        // value.
        personManager->SelectCharacterRequest(Constants::InvalidId);
        selector->DeselectAll(); // a talent's card would stand over the lesson too
    }

    Inject<Selector> selector{this};
};

/*  While nobody is selected, it selects a guest who wants the machine: its exercises can then be chosen.  */
class KeepGuestSelectedStep : public TutorialStep {
    void OnUpdate() override {
        // An unset variable, an object without an equipment actor and an unknown ID all end as a
        // null piece, and the step then tries again at the next update.
        const auto actor = equip() ? equip()->Get<IEquipmentActor>() : nullptr;
        const Equipment* const piece = actor ? equipmentManager->FindEquipmentById(actor->Id()) : nullptr;
        // An open window or an unusable machine only delays the step: neither ends it.
        if (!piece || !piece->IsUsable() || PlayerActivity::IsAnyWindowUp()) return;
        // The selection is read again after Select. If the request works at once, the event goes
        // out in this update, otherwise in a later one. A character who was selected already is
        // kept, even if he does not want this machine.
        if (personManager->SelectedCharacterId() == Constants::InvalidId) Select(*piece);
        if (personManager->SelectedCharacterId() != Constants::InvalidId) Send(finishEvent());
    }

    // Takes the first match in the order of Persons(). If nobody fits, nothing is requested and
    // the next update searches again, so a guest who becomes free later is still found.
    void Select(const Equipment& piece) const {
        for (const auto& [id, person] : personManager->Persons())
            if (person->CanBeTrainedByPlayer() && person->CanSetTask() && WantsToUse(*person, piece)) {
                personManager->SelectCharacterRequest(id);
                return;
            }
    }

    ObjectParameter equip{this, "equip"};
    Parameter<std::string> finishEvent{this, "FinishEvent"};
    // Injected here and not inherited from SelectionStep, because that is an InstantStep, which
    // finishes on entry, while this step has to look again at each update.
    Inject<IPersonManager> personManager{this};
    Inject<IEquipmentManager> equipmentManager{this};
};

class DeselectEquipmentStep : public SelectionStep {
    void Act() override { equipmentManager->DeselectEquipment(); }
};

// ----------------------------------------------------------------------------------------------------------- repairing

void RepairForFree(Equipment* equipment) {
    // The callers pass on the result of their lookup as it is, so a piece that was not found is
    // passed over here.
    if (!equipment) return;
    // No wrenches, no resources and no time are asked for, and the repair is to happen in this
    // frame. The result is dropped, so the calling step goes on whatever it says.
    std::ignore = equipment->RepairEquipmentRequest({CommodityType::Wrench, 0}, /*repairResourcesAvailable=*/0,
                                                    /*timeSeconds=*/0, /*repairInThisFrame=*/true);
}

class RepairEquipmentStep : public TutorialStep {
    void OnUpdate() override {
        // The variable has to hold an object with an equipment actor by the time the state is
        // entered, since the step does its work in a single update and then finishes.
        const int id = equip()->Get<IEquipmentActor>()->Id();
        RepairForFree(equipmentManager->FindEquipmentById(id));
        // The repair is requested before the selection, so that the piece is not selected while it
        // still waits to be repaired.
        if (selectAfterRepair()) equipmentManager->SelectEquipmentRequest(id);
        Finish();
    }

    ObjectParameter equip{this, "equip"};
    Parameter<bool> selectAfterRepair{this, "SelectAfterRepair"};
    Inject<IEquipmentManager> equipmentManager{this};
};

class RepairEquipmentByIdStep : public TutorialStep {
    void OnUpdate() override {
        // Id names a type of equipment and not a single piece, unlike the actor's ID in
        // RepairEquipmentStep. With several pieces of the type, only the one that FindEquipment
        // returns is repaired.
        RepairForFree(equipmentManager->FindEquipment({.estateTypeID = id()}));
        Finish();
    }

    Parameter<int> id{this, "Id"};
    Inject<IEquipmentManager> equipmentManager{this};
};

// -------------------------------------------------------------------------------------------------------------- guests

/*  The exercise has no end until the state is left.  */
class SlowDownExerciseStep : public InstantStep {
    void Act() override {
        // The person is looked up once and kept, so that Exit reaches the same one even if the
        // variable has changed meanwhile. Without a character both calls of SetDuration do
        // nothing.
        person_ = character() ? personManager->GetPerson(CharacterOf(*character()).Id()) : nullptr;
        SetDuration(0);
    }
    // Gives the exercise an end again: a DurationAfterFinish of 5 passes on five seconds. A value
    // of 0 would leave it as endless as Act has made it.
    void Exit() override { SetDuration(durationAfterFinish()); }

    void SetDuration(float seconds) const {
        // The task is looked up at each call and not kept, because the exercise may be gone by the
        // time the state is left; then nothing is changed.
        if (TaskExercise* const exercise = person_ ? person_->FindTask<TaskExercise>() : nullptr)
            exercise->UpdateDuration(TimeSpan::FromSeconds(seconds));
    }

    ObjectParameter character{this, "Person"};
    Parameter<float> durationAfterFinish{this, "DurationAfterFinish"};
    Inject<IPersonManager> personManager{this};
    Handle<Person> person_;
};

// Hangs a jumping timer over the guest while the state is active. No event is sent from here: a
// tap on the icon selects the guest, and other steps can react to that.
class SendSkipReadyEventStep : public InstantStep {
    void Act() override {
        if (!character()) return;
        ICharacterActor& actor = CharacterOf(*character());
        icon_ = AnimatedActionIcon::Holder({iconPrefab()});
        OverheadUIDataCharacter{OverheadUIDataCharacter::State::Timer}.ApplyData(*icon_.instance);
        icon_->animationType = AnimatedActionIcon::AnimationType::JumpingTimer;
        // Captures the ID and not the actor, so the handler does not depend on the actor's
        // lifetime.
        icon_->OnClick().Add(this, [this, id = actor.Id()] { personManager->SelectCharacterRequest(id); });
        icon_.icon->frontIcon = true;
        // Handed over last, when look, animation and click handler are all set.
        actor.SetOverheadUIIcon(icon_);
    }
    // The step finishes right after Act, but the icon stays until the state is left and goes here.
    void Exit() override { icon_.CleanUp(); }

    ObjectParameter character{this, "Person"};
    Parameter<std::string> iconPrefab{this, "characterOverheadFadingIconPrefab"};
    Inject<IPersonManager> personManager{this};
    AnimatedActionIcon::Holder icon_;
};

/*  Guests who stand about near the object walk elsewhere as long as the state lasts: they and their bubbles would take
    the tap that is meant for it.  */
class KeepGuestsAwayStep : public TutorialStep {
    // Never finishes, and looks at everybody again at each update, so guests who come to a halt
    // near the object later are sent off too.
    void OnUpdate() override {
        for (const auto& [id, person] : personManager->Persons()) {
            // A guest who already has a TaskGoto is left alone; otherwise he would get a new
            // destination at each update while he is on his way.
            const bool stands =
                person->State() == PersonState::Idle && person->GetActor() && !person->FindTask<TaskGoto>();
            // The limit itself is outside: with a Distance of 3, a guest at 2.5 is sent away and
            // one at exactly 3 may stay.
            if (stands && target() &&
                glm::distance(person->GetActor()->Position(), target()->transform.Position()) < distance())
                person->MoveRequest(Person::ZoneOf(person->Zones().idle, person->GetRoomType()));
        }
    }

    ObjectParameter target{this, "obj"};
    Parameter<float> distance{this, "Distance"};
    Inject<IPersonManager> personManager{this};
};

/*  Done when the visitor has come in and stands in the lobby.  */
class SpawnVisitorStep : public TutorialStep {
    void Enter() override {
        // Cleared before the new visitor is requested. If the state is entered a second time,
        // OnUpdate would otherwise find the earlier visitor and finish too soon.
        person_ = nullptr;
        Spawn().Detach();
    }

    void OnUpdate() override {
        // Waits for two things in turn: Spawn has to deliver the person, and he has to become idle
        // after his walk.
        if (!person_ || person_->State() != PersonState::Idle) return;
        // The added task reports Running at every update, so it never ends by itself and keeps him
        // occupied. It can be interrupted, so a real task can still take its place.
        if (forbidWandering())
            person_->AddTask(Make<TaskDelegate>(TaskDelegate::Settings{
                .onUpdate = [](TaskDelegate&, float) { return CharacterTask::UpdateResult::Running; },
                .isInterruptable = [](const TaskDelegate&) { return true; }}));
        Finish();
    }

    Task<> Spawn() {
        std::vector<ITutorialVisitors::Wish> wishes;
        // The two lists are matched by position: iterations {3, 5} with types {10, 20} become the
        // wishes {10, 3} and {20, 5}. A shorter list of types throws, and surplus types are
        // ignored.
        for (size_t at = 0; at < iterations().size(); ++at) wishes.push_back({equipTypes().at(at), iterations()[at]});
        person_ = co_await visitors->CreateTutorialVisitor("visitor_spawn_tutorial", wishes, showVisitorCard());
        // Everything from here on runs only once the visitor exists. The ban on editing is not
        // lifted by this step.
        equipmentManager->canEditEquip = false;
        // Redirects the walk he has come with, if there is one, instead of adding a second.
        if (TaskGoto* const walk = person_->FindTask<TaskGoto>())
            walk->UpdateDestination(Person::ZoneOf("visitor_lobby_tutorial"));
        // Writes his scene object into the machine's variable, from which later steps can take him
        // as their character.
        actor.Set(&Found(person_->GetActor())->GameObject());
    }

    Parameter<std::vector<int>> iterations{this, "ExercisesIterations"}, equipTypes{this, "ExercisesEquipTypes"};
    Parameter<bool> showVisitorCard{this, "ShowVisitorCard"}, forbidWandering{this, "ForbidWandering"};
    ObjectParameter actor{this, "actor"};
    Inject<ITutorialVisitors> visitors{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Handle<Person> person_;
};
}

// A step has to stand in this list to be registered, so a new class in this file needs an entry
// here. All of them go into the default space of RegisterSteps.
void RegisterGameActionSteps() {
    RegisterSteps<AddCurrencyStep, StartQueuesFillingStep, UnblockSavesStep, RequestZidaGymTutorialStep,
                  ResetTutorialSharedStateStep, ChangeCharacterSelectionModeStep, ChangeEquipmentSelectionModeStep,
                  ChangeSelectionModesStep, DeselectCharacterStep, KeepGuestSelectedStep, DeselectEquipmentStep,
                  RepairEquipmentStep, RepairEquipmentByIdStep, SlowDownExerciseStep, SendSkipReadyEventStep,
                  SpawnVisitorStep, KeepGuestsAwayStep>();
}

}
