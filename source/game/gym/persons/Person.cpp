#include "game/gym/persons/Person.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/saves/SaveSignals.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/EquipmentDestination.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/IPresentationCharacterManager.h"
#include "game/gym/persons/tasks/TaskDelegate.h"
#include "game/gym/persons/tasks/TaskGoto.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/player/profile/IPlayerProfileManager.h"

namespace Quillfen::Liftora {

Person::Person(Shared<PersonData> personData, Person& convertFrom)
    : data(std::move(personData))
    , task_(std::move(convertFrom.task_))
    , view_(convertFrom.view_) {
    if (task_) task_->AssignPerson(*this);
}

std::string_view Person::RoomName() const { return NameOf(data->roomType); }
bool Person::IsSelected() const { return personManager->SelectedCharacterId() == Id(); }
int Person::PlayerLevel() const { return playerProfile->Level(); }
void Person::RequestSave() const { saveRequested->Dispatch(SaveType::OnThisFrame); }

const MovementBalanceData& Person::MovementBalance() {
    return DataTables::Instance().charactersBalanceData.movementBalanceData;
}

const IdleSettingsBalanceData* Person::IdleSettings() const {
    for (const std::string_view kind : {KindName(), BaseKindName(), Person::BaseKindName()})
        if (const auto* const row = DataTables::Instance().charactersBalanceData.idleSettingsBalanceData.Find(kind))
            return row;
    return nullptr;
}

Shared<const Destination> Person::ZoneOf(std::string_view zoneName, std::optional<RoomType> room) {
    return std::make_shared<ZoneDestination>(std::string(zoneName), room, 1.0f);
}

Shared<const Destination> Person::DestinationOf(Equipment& equipment) {
    return std::make_shared<EquipmentDestination>(equipment, /*exerciseTier=*/-1);
}

bool Person::CanSetTask() const { return data->IsPlayerControllable() && IsTaskInterruptable(); }

bool Person::CanLeaveRoom() const {
    return !IsTraining() && State() != PersonState::Leaving && State() != PersonState::Sentenced;
}

void Person::ChangeState(PersonState newState, bool noSave) {
    const PersonState oldState = State();
    if (newState == oldState || oldState == PersonState::Sentenced) return;
    data->state = newState;
    OnStateChanged(oldState, newState, noSave);
    if (State() == newState) CharacterStateChangedEvent::Send(*this, oldState, newState);
    if (State() == PersonState::Sentenced) CharacterSentencedEvent::Send(*this);
}

Task<> Person::OnCreated(IPresentationCharacterManager& presenter, std::string spawnZoneName) {
    return Appear(presenter, ZoneOf(spawnZoneName.empty() ? Zones().spawn : spawnZoneName), /*isRestored=*/false);
}

Task<> Person::OnRestored(IPresentationCharacterManager& presenter) {
    return Appear(presenter, GetRestoreDestination(), /*isRestored=*/true);
}

Task<> Person::Appear(IPresentationCharacterManager& presenter, Shared<const Destination> destination,
                      bool isRestored) {
    view_ = co_await presenter.CreateCharacterRequest(*this, destination);
    CharacterBirthEvent::Send(*this, isRestored, *destination);
}

Shared<const Destination> Person::GetRestoreDestination() const {
    if (IsInQueue()) return GetFallbackDestination();
    const RoomCoordinates size = roomManager->Get(GetRoomType()).CurrentSize(), at = Position();
    if (CanSpawnOutsideOfRoom() || at.IsInConstraints(size + RoomCoordinates::One)) // he stands at the corner of a cell
        return std::make_shared<CoordinatesDestination>(at, Heading(), 0.0f);

    // Who is on his way in has every reason to be outside, and others may have made way for him in the door.
    if (State() != PersonState::Entering)
        Debug::Log("Spawn coordinates ({0}) are outside of room '{1}' (Room size: {2}, State: {3}), trying fallback "
                   "destination.",
                   at.ToString(), RoomName(), size.ToString(), NameOf(State()));
    return GetFallbackDestination();
}

Shared<const Destination> Person::GetFallbackDestination() const {
    if (!IsInQueue()) return ZoneOf(Zones().lobby);
    const int index = roomManager->GetQueueIndex(*this);
    const auto spot = index >= 0 ? roomManager->GetPersonQueueCandidateZoneName(*this, index) : std::nullopt;
    return spot ? ZoneOf(spot->zoneName, GetRoomType()) : ZoneOf(Zones().spawn);
}

void Person::OnPostCreate(EntranceMode entranceMode) {
    if (entranceMode != EntranceMode::NoMove) EnterOrQueue(entranceMode);
}

void Person::OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) {
    if (IsTraining())
        RestoreExercise(loadTimeUtc);
    else if (State() == PersonState::Leaving)
        ChangeState(PersonState::Sentenced, /*noSave=*/true);
    else if (State() == PersonState::Entering)
        EnterRoom(EntranceMode::ImmediateEntranceFast);
    if (task_) task_->PostLoad(static_cast<float>(timePassedSinceSave.Seconds()));
}

void Person::OnConverted(RoomType newRoomName, EntranceMode entranceMode) {
    if (newRoomName == GetRoomType()) return;
    ChangeState(PersonState::Entering);
    data->roomType = newRoomName;
    CharacterTransferEvent::Send(*this, newRoomName);
    EnterOrQueue(entranceMode);
}

void Person::Destroy(bool gameEnd) {
    if (task_ && !gameEnd) {
        task_->Abort();
        task_.reset();
    }
    CharacterDeathEvent::Send(Id());
}

void Person::EnterOrQueue(EntranceMode entranceMode) {
    if (entranceMode != EntranceMode::GoToQueue) return EnterRoom(entranceMode);
    const auto spot =
        roomManager->GetPersonQueueCandidateZoneName(*this, roomManager->GetNumberOfPersonsInQueue(RoomName()));
    if (spot)
        EnterRoomQueue(spot->zoneName, spot->run);
    else
        EnterRoom(EntranceMode::ImmediateEntranceFast);
}

void Person::EnterRoomImpl(std::optional<EntranceMode> entranceMode, std::optional<MovementSettings> movementSettings) {
    ChangeState(PersonState::Entering);
    const auto arrive = [](TaskDelegate& task, float) {
        Person& person = task.GetPerson();
        person.ChangeState(PersonState::Idle);
        CharacterEnteredRoomEvent::Send(person);
        return CharacterTask::UpdateResult::Complete;
    };
    SetTask(
        Make<TaskDelegate>(TaskDelegate::Settings{.onUpdate = arrive}, WalkToLobby(entranceMode, movementSettings)));
}

Owned<CharacterTask> Person::WalkToLobby(std::optional<EntranceMode> entranceMode,
                                         std::optional<MovementSettings> movementSettings) const {
    std::optional<MovementMode> mode;
    if (entranceMode)
        mode = entranceMode == EntranceMode::ImmediateEntranceFast ? MovementMode::Running : MovementMode::WalkingFast;
    return Make<TaskGoto>(ZoneOf(Zones().lobby), movementSettings.value_or(MovementBalance().enteringRoom),
                          Interruption::Forbidden, mode);
}

void Person::EnterRoomQueue(std::string_view queueZoneName, bool run) {
    ChangeState(PersonState::InQueue);
    SetTask(Make<TaskGoto>(ZoneOf(queueZoneName, GetRoomType()), MovementBalance().moveInQueue, Interruption::Allowed,
                           run ? MovementMode::Running : MovementMode::WalkingFast));
}

void Person::MoveInQueue(std::string_view queueZoneName) {
    if (IsInQueue()) WalkTo(ZoneOf(queueZoneName, GetRoomType()), MovementBalance().moveInQueue);
}

bool Person::MoveRequest(Shared<const Destination> destination) {
    if (!CanSetTask()) return false;
    WalkTo(std::move(destination), MovementBalance().move);
    return true;
}

void Person::WalkTo(Shared<const Destination> destination, const MovementSettings& settings) {
    if (TaskGoto* const walk = FindTask<TaskGoto>())
        walk->UpdateDestination(std::move(destination));
    else
        SetTask(Make<TaskGoto>(std::move(destination), settings, Interruption::Allowed));
}

bool Person::StartLeavingRoom(bool kicked) {
    if (!CanLeaveRoom()) return false;
    ResetTasks(); // he does not finish his stroll or his chat first
    ChangeState(PersonState::Leaving);
    CharacterLeavingRoomEvent::Send(*this, kicked);
    return true;
}

void Person::LeaveRoomAndGoAway(bool kicked) {
    if (!StartLeavingRoom(kicked)) return;
    AddTask(
        Make<TaskGoto>(ZoneOf(Zones().despawn, GetRoomType()), MovementBalance().leavingRoom, Interruption::Forbidden));
    AddTask(Make<TaskKill>());
}

void Person::OnSelected() {
    if (CanSetTask()) ResetTasks();
}

void Person::SetName(std::string name) {
    data->name = std::move(name);
    RequestSave();
}

void Person::UpdatePosition(RoomCoordinates position, float heading) {
    data->position = position;
    data->heading = heading;
}

void Person::NoNavMeshCondition() {
    const Shared<const Destination> destination = GetFallbackDestination();
    Debug::LogWarning("Character stuck without NavMesh, teleporting to fallback destination. Room: '{0}', State: {1}, "
                      "New destination: {2}.",
                      RoomName(), NameOf(State()), destination->ToString());
    TeleportCharacterEvent::Send(*this, *destination);
}

void Person::Follow(int id, std::optional<MovementSettings> movementSettings) {
    followingPersonId_ = id;
    followMovementSettings_ = movementSettings;
}

bool Person::SetTask(Owned<CharacterTask> newTask) {
    if (task_) return task_->SetTask(*this, std::move(newTask));
    newTask->AssignPerson(*this);
    if (newTask->Start()) task_ = std::move(newTask);
    return task_ != nullptr;
}

void Person::AddTask(Owned<CharacterTask> newTask) {
    if (task_) return task_->AddTask(*this, std::move(newTask));
    task_ = std::move(newTask);
    task_->AssignPerson(*this);
    task_->Start();
}

void Person::ResetTasks() {
    if (task_) task_->Abort();
    if (task_) task_->Start(); // a listener may have converted him
}

void Person::UpdateTask(float dt) {
    if (task_) task_->Update(dt);
}

}
