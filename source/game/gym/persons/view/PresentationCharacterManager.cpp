/*
 * Carries out on screen what the logic of the people asks for. Creation finds the room, the setup
 * and a spawn pose, copies the prefab and enters the actor in a map by person id; later requests
 * look him up there and do without him if he is gone. Walks, exercises and emotes are handed to
 * the actor, who works through his queue in his own time, while events such as onStartExercise go
 * out at once. Quest stages and the selection are read from the logic whenever they are needed, so
 * nothing here has to be kept in step with it.
 */
#include "game/gym/persons/view/PresentationCharacterManager.h"

#include "engine/files/Resources.h"
#include "engine/objects/World.h"
#include "game/core/audio/Sound.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/util/RandomChoice.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/navigation/Destination.h"
#include "game/gym/persons/Selections.h"
#include "game/gym/persons/body/CharacterPortrait.h"
#include "game/gym/persons/view/DestinationConverters.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/shop/proteinbank/InteractableOfferSignals.h"
#include "game/ui/overhead/SmallIcons.h"

namespace Quillfen::Liftora {

namespace {
constexpr float distantRoomVolume = 0.25f;

// Trims quotes, braces and brackets from both ends but not from the middle: id 7 with the name
// {Ann} gives "C:7 Ann". A name of such characters alone becomes empty, because the second search
// then returns npos, and npos + 1 wraps round to 0.
std::string ObjectNameOf(const IPersonInfo& person) {
    constexpr std::string_view trimmed = "\"'{}()";
    std::string name = person.Name();
    name.erase(0, name.find_first_not_of(trimmed));
    name.erase(name.find_last_not_of(trimmed) + 1);
    return Format("C:{0} {1}", person.Id(), name);
}
}

void PresentationCharacterManagerBase::OnWake() {
    // Creation and portraits both look into these setups, so they have to be loaded before either
    // is asked for.
    setups_ = CharactersSetupDataSet::Load();
    binder->Bind<ICharacterInteractionProvider, IActorsProvider, IExerciseSpeededUpReceiver>().To(*this);
}

void PresentationCharacterManagerBase::Subscribe(ILogicPersonManager&) {
    // Opening and closing share one handler, since it asks the room for its present mode and need
    // not know which of the two happened.
    club->onRoomActivatedEvent.Add(this, &PresentationCharacterManagerBase::UpdateActorsDisplayMode);
    club->onRoomDeactivatedEvent.Add(this, &PresentationCharacterManagerBase::UpdateActorsDisplayMode);
}

bool PresentationCharacterManagerBase::OnBackKey() { return selections->EndLast(); }

void PresentationCharacterManagerBase::UpdateActorsDisplayMode(IRoomView& room) {
    // Actors are matched by the room type of their person, not by where they stand in the scene.
    for (const auto& [id, actor] : actors)
        if (actor->PersonInfo().GetRoomType() == room.GetRoomType()) actor->SetDisplayMode(room.ActorsDisplayMode());
}

Task<Handle<ICharacterActor>>
PresentationCharacterManagerBase::CreateCharacterRequest(IPersonInfo& person,
                                                         Shared<const Destination> spawnDestination) {
    // An id has at most one actor. A second request leaves the first actor untouched and gives
    // null.
    if (actors.Has(person.Id())) co_return nullptr;
    const IRoomView* const room = club->GetRoom(person.RoomName());
    const auto setup = setups_.Find(person.Appearance(), person.KindName());
    const Shared<SceneObject> prefab = setup ? Resources::Load<SceneObject>(setup->csd.characterPrefab) : nullptr;
    // Without a room there is no parent or grid for him, and without a prefab nothing to copy.
    // Both are checked before anything is made, so a failure leaves no half-built object behind.
    if (!room || !prefab) {
        Debug::LogError("[Persons] Person {0} cannot be shown: there is no room '{1}', or no character for his kind.",
                        person.Id(), person.RoomName());
        co_return nullptr;
    }
    std::optional<ZonePose> pose = destinations->GetSpawnPositionFor(*spawnDestination, *room);
    // A missing spawn place is not fatal: he is put on cell zero of the room with the default
    // rotation, so that the logic still gets its actor.
    if (!pose) {
        Debug::LogError("Failed to create character at specified destination. Exception: {0}",
                        spawnDestination->ToString());
        pose = {room->GetRoomConductor().CellToWorld(RoomCoordinates::Zero)};
    }

    SceneObject& object = World::Copy(*prefab, &room->RoomObject());
    object.SetName(ObjectNameOf(person));
    const Handle<ICharacterActor> actor = object.Get<ICharacterActor>();
    // Both handlers are attached before Init, so a position reported during it would already reach
    // the logic.
    actor->onCharacterActorPositionUpdated.Add(logic.Get(), &ILogicPersonManager::OnCharacterPositionUpdated);
    actor->pointerClickEvent.Add(this, &PresentationCharacterManagerBase::OnCharacterClick);
    actor->Init(*this, person, room->GetRoomConductor(), room->ActorsDisplayMode(), setup, pose->position,
                pose->rotation);
    // He must be in the map before onCharacterCreated goes out, so that a listener can find him by
    // id.
    actors.Set(person.Id(), actor);

    // A person may be created with his quest already completed. No state change follows to start
    // his jumping, so it is started here.
    if (person.State() == PersonState::ExerciseComplete && logic->GetQuestStage(person.Id()) == QuestStage::Completed)
        Celebrate(*actor);
    UpdateOverheadUi(*actor);
    onCharacterCreated(person);
    co_return actor;
}

void PresentationCharacterManagerBase::DestroyCharacterRequest(int id) {
    ICharacterActor* const actor = GetCharacterActorBy(id);
    if (!actor) return;
    // The entry goes before the actor does: whoever asks for this id while he is being destroyed,
    // or from onCharacterRemoved, gets null and not a dying actor.
    actors.Remove(id);
    actor->Destroy();
    onCharacterRemoved(id);
}

Task<Handle<CharacterPortrait>> PresentationCharacterManagerBase::GetPortrait(PersonAppearance appearance,
                                                                              std::string typeName) {
    // Works from the appearance and kind name alone, so the person needs no actor. Without a setup
    // for that pair the result is null.
    const auto setup = setups_.Find(appearance, typeName);
    co_return setup ? CharacterPortrait::Create(setup, GetObject(), appearance) : nullptr;
}

std::optional<Vector3>
PresentationCharacterManagerBase::GetWorldPositionForDestination(const IPersonView& forPerson,
                                                                 const Destination& destination) const {
    // An empty result means that the destination has no such point for this person; callers then
    // leave him where he is.
    return destinations->GetWorldPositionOf(destination, forPerson);
}

std::optional<Vector3>
PresentationCharacterManagerBase::GetLookAtPositionForDestination(const ICharacterActor& forActor,
                                                                  const Destination& destination) const {
    return destinations->GetLookAtPositionFor(destination, forActor);
}

bool PresentationCharacterManagerBase::IsInZoneOf(const Destination& destination, const IPersonView& person) const {
    return destinations->IsInZoneOf(destination, person);
}

// Logs the missing actor but still returns null, so callers have to test the result.
ICharacterActor* PresentationCharacterManagerBase::ActorForWalk(int id) const {
    ICharacterActor* const actor = GetCharacterActorBy(id);
    if (!actor) Debug::LogError("Character actor with id {0} not found! Cannot move to destination.", id);
    return actor;
}

void PresentationCharacterManagerBase::MoveCharacterRequest(int id, Shared<const Destination> destination,
                                                            const MovementSettings& settings,
                                                            MovementCallback onComplete) {
    // Without an actor the callback is called at once, inside this request, so that logic waiting
    // for the end of the walk is not left hanging.
    if (ICharacterActor* const actor = ActorForWalk(id))
        actor->Move(std::move(destination), settings, std::move(onComplete));
    else if (onComplete)
        onComplete(id, MovementResult::WrongDestination);
}

void PresentationCharacterManagerBase::StopCharacterRequest(int id) {
    if (ICharacterActor* const actor = GetCharacterActorBy(id)) actor->StopMovement();
}

void PresentationCharacterManagerBase::TeleportCharacterRequest(int id, const Destination& destination) {
    ICharacterActor* const actor = ActorForWalk(id);
    // The point is only looked up for an existing actor, so inside the branch he is known not to
    // be null.
    if (const auto point = actor ? GetWorldPositionForDestination(*actor, destination) : std::nullopt)
        actor->TeleportTo(*point);
}

void PresentationCharacterManagerBase::ChangeCharacterMovementModeRequest(int id, MovementMode mode) {
    if (ICharacterActor* const actor = GetCharacterActorBy(id)) actor->ChangeMovementMode(mode);
}

void PresentationCharacterManagerBase::TransferCharacterRequest(int id, RoomType newRoomName) {
    ICharacterActor* const actor = GetCharacterActorBy(id);
    const IRoomView* const room = club->GetRoomOfType(newRoomName);
    if (!actor || !room) return;
    actor->TransferToRoom(room->GetRoomConductor());
    // Room events set the mode only when a room opens or closes. Somebody who changes rooms in
    // between has to be given the mode of the new one here.
    actor->SetDisplayMode(room->ActorsDisplayMode());
    UpdateOverheadUi(*actor);
}

void PresentationCharacterManagerBase::StartExerciseRequest(int id, int equipmentId, int exerciseTier,
                                                            int exerciseAnimation, ExerciseInitiator initiator,
                                                            TimeSpan duration, ExerciseFlags flags, float speed) {
    ICharacterActor* const actor = GetCharacterActorBy(id);
    if (!actor) return;
    // The exercise may still wait behind earlier actions in his queue, yet onStartExercise below
    // goes out right away. Its listeners must not take it as a sign that he has reached the
    // equipment.
    actor->QueueEquipmentExercise(equipmentId, *equipment, exerciseTier, exerciseAnimation, flags, speed);
    UpdateOverheadUi(*actor);
    onStartExercise(actor->PersonInfo(), equipmentId, exerciseAnimation, initiator, duration, flags, speed);
}

void PresentationCharacterManagerBase::SwitchExerciseRequest(int id, int tier, int characterAnimation, float speed) {
    ICharacterActor* const actor = GetCharacterActorBy(id);
    if (!actor) return;
    actor->QueueSwitchEquipmentExercise(*equipment, tier, characterAnimation, speed);
    actor->RemoveOverheadUIIcon();
    // The old icon goes at once, while the new one is put off with a delay of zero, so that it is
    // not built in the middle of this request.
    DelayedInvoke({actor, [this, actor] { UpdateOverheadUi(*actor); }}, 0);
    onSwitchExercise(actor->PersonInfo(), characterAnimation, speed);
}

void PresentationCharacterManagerBase::EndExerciseRequest(int id, int equipmentId, const Exercise& exercise,
                                                          ExerciseInitiator initiator, ExerciseFlags flags) {
    ICharacterActor* const actor = GetCharacterActorBy(id);
    if (!actor) return;
    IPersonInfo& person = actor->PersonInfo();
    // Queued before Celebrate, so that he leaves the equipment first and cheers afterwards.
    actor->QueueEquipmentExerciseEnd(equipmentId, *equipment, flags);
    // Only a skipped exercise selects him, and only while his quest goes on; one that ran its
    // time, or ended a quest, leaves the selection alone.
    if (HasFlag(flags, ExerciseFlags::Skipped) && logic->GetQuestStage(id) == QuestStage::InProgress)
        logic->SelectCharacterRequest(id);
    Celebrate(*actor);
    UpdateOverheadUi(*actor);
    onEndExercise(person, equipmentId, exercise, initiator, flags);
    playerDidSomethingForOffer->Dispatch(InteractableOfferActionType::FinishedExercise, {Handle(&person), initiator});
}

/*  Who has finished everything jumps until he is paid attention to.  */
void PresentationCharacterManagerBase::Celebrate(ICharacterActor& actor) {
    // With no quest, or at another stage, neither test holds and he does nothing. One finished
    // exercise of a running quest earns a single cheer; a completed quest starts a jump with no
    // end of its own, which a walk or a stop cuts short.
    const std::optional<QuestStage> stage = logic->GetQuestStage(actor.Id());
    if (stage == QuestStage::InProgress)
        actor.QueuePlayEmoteAnimation(AnimationSocial::Victory, 1, /*rotateTowardsCamera=*/false);
    if (stage == QuestStage::Completed)
        actor.QueuePlayEmoteAnimation(AnimationSocial::VictoryJump, endlessEmote, /*rotateTowardsCamera=*/true);
}

void PresentationCharacterManagerBase::PlayEmoteAnimationRequest(int id, AnimationSocial animationId, int loopCount,
                                                                 bool rotateTowardsCamera,
                                                                 Delegate<void()> onComplete) {
    if (ICharacterActor* const actor = GetCharacterActorBy(id))
        actor->QueuePlayEmoteAnimation(animationId, loopCount, rotateTowardsCamera, std::move(onComplete));
}

void PresentationCharacterManagerBase::PersonLookAtRequest(int id, const Destination& lookAtDestination,
                                                           Delegate<void()> onComplete) {
    ICharacterActor* const actor = GetCharacterActorBy(id);
    if (!actor) Debug::LogError("Character actor with id {0} not found! Cannot look at destination.", id);
    // A missing actor and a destination without a look-at point end alike: the callback runs at
    // once, so the chain that waits for it goes on.
    if (const auto point = actor ? GetLookAtPositionForDestination(*actor, lookAtDestination) : std::nullopt)
        actor->QueueLookAt(*point, std::move(onComplete));
    else if (onComplete)
        onComplete();
}

void PresentationCharacterManagerBase::OnCharacterStateChangedEvent(int id, PersonState oldState,
                                                                    PersonState newState) {
    ICharacterActor* const actor = GetCharacterActorBy(id);
    if (!actor) return;
    actor->SetDisplayMode(actor->GetDisplayMode()); // his state decides whether he is seen in a closed room
    // For trainers only Refused matters: the icon goes when they leave that state and is worked
    // out anew when they enter it. For the others, Idle to ExerciseComplete cheers here, Workout
    // to ExerciseComplete is left alone, and Workout to Idle takes them off the equipment.
    if (Is<IPersonTrainerInfo>(*actor)) {
        if (oldState == PersonState::Refused) actor->RemoveOverheadUIIcon();
        if (newState == PersonState::Refused) UpdateOverheadUi(*actor);
    } else if (newState == PersonState::ExerciseComplete && oldState != PersonState::Workout) {
        Celebrate(*actor); // EndExerciseRequest does this after a workout
        UpdateOverheadUi(*actor);
    } else if (newState == PersonState::Idle && oldState == PersonState::Workout) {
        // The event does not say which equipment he was on, hence InvalidId.
        actor->QueueEquipmentExerciseEnd(Constants::InvalidId, *equipment, ExerciseFlags::None); // it was aborted
        UpdateOverheadUi(*actor);
    }
}

void PresentationCharacterManagerBase::OnCharacterEnteredRoomEvent(int id) {
    ICharacterActor* const actor = GetCharacterActorBy(id);
    if (!actor) return;
    const IRoomView* const activeRoom = club->ActiveRoom();
    // Full volume is for a person whose room type is that of the active room; with another room
    // open, or none, he is heard at 0.25.
    Sound::NewVisitor(activeRoom && activeRoom->GetRoomType() == actor->PersonInfo().GetRoomType() ? 1
                                                                                                   : distantRoomVolume);
    actor->QueuePlayEmoteAnimation(AnimationSocial::Greeting, 1, /*rotateTowardsCamera=*/true);
    UpdateOverheadUi(*actor);
    // A trainer is selected as soon as he comes in; a visitor waits to be chosen.
    if (Is<IPersonTrainerInfo>(*actor)) SelectCharacter(id);
}

void PresentationCharacterManagerBase::OnCharacterLeavingRoomEvent(int id, bool kicked) {
    ICharacterActor* const actor = GetCharacterActorBy(id);
    if (!actor) return;
    // Must come before the farewell, which is itself an overhead icon and would otherwise be
    // removed again.
    actor->RemoveOverheadUIIcon();
    if (Is<IPersonVisitorInfo>(*actor) && !kicked) SayFarewell(*actor);
}

void PresentationCharacterManagerBase::SayFarewell(ICharacterActor& actor) {
    const std::vector<PersonPhrase>& phrases = DataTables::Instance().personsPhrases;
    // RandomElement below needs at least one phrase to pick from.
    if (phrases.empty()) return;
    const HintTextIcon::Holder holder(hintTextIconPrefab());
    holder.icon->autoHideDelay.Set(farewellDisplayTime());
    holder->TxtHint().SetText(RandomElement(phrases).Text());
    ShowIcon(actor, holder);
}

void PresentationCharacterManagerBase::ShowIcon(ICharacterActor& actor, const OverheadIconHolderBase& holder) const {
    // Worked out only at this moment. When the selection changes, the icon has to be shown again
    // to move in front or back.
    holder.icon->frontIcon = actor.Id() == SelectedCharacterId();
    actor.SetOverheadUIIcon(holder, /*useActorWorldPositionProvider=*/true);
}

void PresentationCharacterManagerBase::OnCharacterTypeChangedEvent(int id, IPersonInfo& personInfo) {
    ICharacterActor* const actor = GetCharacterActorBy(id);
    if (!actor) return;
    // Comes before the icon update, because which icon fits depends on the kind of person.
    actor->UpdateCharacterType(personInfo);
    UpdateOverheadUi(*actor);
}

void PresentationCharacterManagerBase::OnCharacterAppearanceChangedEvent(int id) {
    if (ICharacterActor* const actor = GetCharacterActorBy(id)) actor->UpdateAppearance();
}

void PresentationCharacterManagerBase::UpdateOverheadUi(int id) {
    // Finds the actor and leaves the work to the overload that takes one, which subclasses
    // override.
    if (ICharacterActor* const actor = GetCharacterActorBy(id))
        UpdateOverheadUi(*actor);
    else
        Debug::LogWarning("there is no such actor {0}", id);
}

}
