/*
 * Leads a guest from arrival to departure by reacting to his own changes of state. Each change
 * ends in GoOn, which sends an idle guest to a stool and makes one whose exercise is complete
 * leave. His quest exists as a record in his saved data and as a logic object that he shares with
 * JuiceQuestManager; SetupJuiceQuest ties the two together once he is in the room. Drinking and
 * cheering are switched within the running exercise task and told apart by the ids that the quest
 * gives. PayAndLeave ends it all: it claims what is due, drops the quest and sends him out.
 */
#include "game/features/juicebar/PersonJuicer.h"

#include "game/core/config/DataTables.h"
#include "game/core/state/Game.h"
#include "game/features/juicebar/JuiceQuestManager.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/CostumeChanger.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/tasks/TaskExercise.h"
#include "game/gym/persons/tasks/TaskGoto.h"
#include "game/gym/persons/tasks/TaskIdle.h"
#include "game/gym/rooms/RoomZone.h"
#include "game/player/storage/StorageDataConfig.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

PersonZones PersonJuicer::Zones() const {
    return {"juicer_spawn", "juicer_despawn", "juicer_lobby", RoomZone::wholeRoom};
}

bool PersonJuicer::CanUseEquipment(const Equipment& equipment) const { return equipment.MeetsLevelRequirement(); }

// ----------------------------------------------------------------------------------------------------------- his quest

void PersonJuicer::SetupJuiceQuest() {
    // A reference, so that the assignment at the end replaces the record in his saved data and not
    // a copy of the pointer.
    Shared<JuiceQuestData>& record = JuicerData().juiceQuestData;
    // A second call changes nothing, as the first quest stays. Without a record he gets none, and
    // TryToSitOnStool then makes him leave.
    if (juiceQuest_ || !record) return;
    record->juicerId = Id();
    // The manager is asked first: a quest that it already holds for this id wins over the record.
    juiceQuest_ = juiceQuestManager->GetQuest(Id());
    if (!juiceQuest_) juiceQuest_ = juiceQuestManager->NewQuest(record);
    record = juiceQuest_->Serialize(); // a save may have held two copies
}

std::optional<QuestStage> PersonJuicer::GetQuestStage() const {
    return juiceQuest_ ? std::optional(juiceQuest_->GetQuestStage()) : std::nullopt;
}

// Forgets the quest on his side only; DropQuest tells the manager as well. The record must go
// together with the logic, or the next SetupJuiceQuest would build a quest from it again.
void PersonJuicer::RemoveQuest() {
    juiceQuest_ = nullptr;
    JuicerData().juiceQuestData = nullptr;
}

void PersonJuicer::DropQuest() {
    if (juiceQuest_) juiceQuestManager->RemoveQuest(*juiceQuest_);
    RemoveQuest();
}

// -------------------------------------------------------------------------------------------------------------- coming

void PersonJuicer::OnPostCreate(EntranceMode entranceMode) {
    SetTask(Make<TaskIdle>());
    Person::OnPostCreate(entranceMode);
}

void PersonJuicer::OnLoaded() {
    // One who is still in the queue gets his quest later, from EnterRoomImpl.
    if (!IsInQueue()) SetupJuiceQuest();
    SetTask(Make<TaskIdle>());
}

void PersonJuicer::OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) {
    Person::OnPostLoad(timePassedSinceSave, loadTimeUtc);
    GoOn();
}

void PersonJuicer::EnterRoomImpl(std::optional<EntranceMode>, std::optional<MovementSettings> movementSettings) {
    Person::EnterRoomImpl(EntranceMode::ImmediateEntrance, movementSettings);
    SetupJuiceQuest();
}

void PersonJuicer::EnterRoomQueue(std::string_view queueZoneName, bool) {
    Person::EnterRoomQueue(queueZoneName, /*run=*/false);
}

void PersonJuicer::OnStateChanged(PersonState oldState, PersonState newState, bool noSave) {
    Person::OnStateChanged(oldState, newState, noSave);
    if (!IsPlayerControllable()) personManager->DeselectCharacterIfSelectedRequest(Id());
    GoOn();
    RequestSave();
}

void PersonJuicer::GoOn() {
    if (State() == PersonState::ExerciseComplete) Quit();
    // Put off, so that he does not take a seat in the middle of the state change that led here.
    // Until then his state may change, or a second call may be waiting, so TryToSitOnStool checks
    // it again.
    if (State() == PersonState::Idle) coroutiner->DelayedInvoke({this, &PersonJuicer::TryToSitOnStool}, 0);
}

void PersonJuicer::TryToSitOnStool() {
    if (State() != PersonState::Idle) return;
    if (!juiceQuest_ || juiceQuest_->Completed()) return Quit(); // there is nothing that he could wait for
    for (const auto& [id, seat] : equipmentManager->Equipments()) {
        if (seat->RoomName() != GetRoomType() || !seat->IsUsable() || !seat->MeetsLevelRequirement()) continue;
        const Handle<const Exercise> sitting = seat->GetEstateType().exercises[0];
        // A refused request is no failure yet: the loop tries the next seat, and he leaves only
        // when none has taken him.
        if (sitting && personManager->UseEquipmentRequest(*this, *seat, *sitting, ExerciseInitiator::Auto)) return;
    }
    Debug::LogWarning("Logic warning: Juicer cannot find usable and free equipment upon reaching room. Will quit now!");
    Quit();
}

bool PersonJuicer::SelectRequest() {
    if (TaskGoto* const walk = State() == PersonState::Entering ? FindTask<TaskGoto>() : nullptr)
        walk->ChangeMovementMode(MovementMode::Running, MovementBalance().temporarySpeedUpDuration);
    // A tap that makes him run still returns false, because Entering is not among these states.
    return State() == PersonState::Workout || State() == PersonState::ExerciseComplete;
}

void PersonJuicer::OnSelected() {
    Person::OnSelected();
    if (juiceQuest_) juiceQuest_->WasSeen();
}

// ------------------------------------------------------------------------------------------------------------ drinking

bool PersonJuicer::SitsAt(int exerciseId) const {
    // Workout covers sitting, drinking and cheering alike; only the id of the exercise tells them
    // apart.
    return State() == PersonState::Workout && WorkoutExercise() && WorkoutExercise()->id == exerciseId;
}

bool PersonJuicer::IsDrinking() const { return juiceQuest_ && SitsAt(juiceQuest_->GetExerciseId()); }
bool PersonJuicer::HasDrunk() const { return juiceQuest_ && SitsAt(juiceQuest_->GetExerciseCompleteId()); }

bool PersonJuicer::Drink(const Exercise& exercise, TimeSpan duration) {
    TaskExercise* const sitting = State() == PersonState::Workout ? FindTask<TaskExercise>() : nullptr;
    return sitting && sitting->SwitchExercise(exercise, duration);
}

// Needs a quest, which it reads without a check. Both callers ask IsDrinking first, and that is
// false without one. On false they let the exercise end or be skipped in the ordinary way.
bool PersonJuicer::SwitchToDrinkCompleteExercise() {
    const int id = juiceQuest_->GetExerciseCompleteId();
    const Shared<Exercise>* const cheering = DataTables::Instance().exercises.Find(id);
    TaskExercise* const drinking = FindTask<TaskExercise>();
    if (cheering && drinking && drinking->SwitchExercise(**cheering)) return true;
    Debug::LogError("Failed to switch to 'Drink complete exercise'. Not running TaskExercise task or juiceQuest is "
                    "null, or required exercise in exercises table. Person id: {0}, Complete exercise id: {1}.",
                    Id(), id);
    return false;
}

void PersonJuicer::DoSkipExercise() {
    if (!IsDrinking() || !SwitchToDrinkCompleteExercise()) Person::DoSkipExercise();
}

// ------------------------------------------------------------------------------------------------------------- leaving

bool PersonJuicer::ClaimQuestRequest(bool) {
    const Shared<JuiceQuestLogic> quest = juiceQuest_; // he lets go of it while it pays
    // The force flag is not looked at, so even a forced claim needs a completed quest that is not
    // yet claimed. Claim comes last, as it is the one step here that pays.
    if (!quest || !quest->Completed() || quest->Claimed() || !quest->Claim()) return false;
    // If he is still drinking, this takes him to the cheering; if he is cheering already,
    // IsDrinking is false and the skip of Person runs.
    if (State() == PersonState::Workout) DoSkipExercise();
    RequestSave();
    return true;
}

bool PersonJuicer::KickRequest() {
    if (State() != PersonState::Workout || DrinkStarted()) return false;
    // Dropped before the skip: PayAndLeave then finds no quest to claim, and DoSkipExercise goes
    // straight to Person.
    DropQuest();
    DoSkipExercise();
    analytics->GameEvent("Kick Juicer", {{"Level", PlayerLevel()}});
    return true;
}

void PersonJuicer::Quit() { coroutiner->DelayedInvoke({this, &PersonJuicer::PayAndLeave}, 0); }

void PersonJuicer::PayAndLeave() {
    // A quest without objectives does not count as served, whatever Completed says of it. This is
    // read before DropQuest, which clears the pointer.
    const bool wasServed = juiceQuest_ && juiceQuest_->ObjectivesCount() > 0 && juiceQuest_->Completed();
    if (wasServed && game->IsInMainMode()) ClaimQuestRequest(/*forceClaim=*/true);
    // Happens whether or not the claim went through, so neither the manager nor his saved data
    // keeps a quest for a guest who has left.
    DropQuest();
    LeaveRoomAndGoAway(/*kicked=*/false);
}

// --------------------------------------------------------------------------------------------------------- the factory

Task<Handle<PersonJuicer>> JuicerFactory::CreateJuicer(Handle<IPersonManager> personManager, DateTime now,
                                                       EntranceMode entranceMode, std::string spawnZoneName) {
    constexpr int level = 100;
    const auto isJuice = [](const auto& resource) { return resource.second.category == "Juice"; };
    if (std::ranges::none_of(StorageDataConfig::Instance().storageBalance.resources, isJuice)) co_return nullptr;

    // The id is invalid for now. The maker below reads it from the data only when it is called, so
    // the quest record gets the id that the data has by then.
    const auto data = std::make_shared<PersonJuicerData>(Constants::InvalidId, level, RoomType::JuiceBar, now);
    data->position = {-1, -1}; // outside the room, also for a save that is made before his first step
    CostumeChanger::RandomizeAppearance(data->appearance, PersonAppearance::ViewType::Gym, /*generateHead=*/true,
                                        /*strictViewType=*/false);
    data->name = personManager->GenerateRandomName(data->appearance.gender);
    const IPersonManager::PersonMaker make = [data] {
        data->juiceQuestData = std::make_shared<JuiceQuestData>(data->id);
        return Make<PersonJuicer>(data);
    };
    const Handle<Person> person = co_await personManager->Create(data, make, spawnZoneName, entranceMode);
    co_return static_cast<PersonJuicer*>(person.Get());
}

void JuicerFactory::Convert(IPersonManager& personManager, Person& visitor, EntranceMode entranceMode) {
    const auto data = std::make_shared<PersonJuicerData>();
    // The quest record takes the visitor's id, since the juicer carries on under it.
    data->juiceQuestData = std::make_shared<JuiceQuestData>(visitor.Id());
    personManager.ConvertAndReplacePerson(
        visitor, data, [&] { return Make<PersonJuicer>(data, visitor); }, RoomType::JuiceBar, entranceMode);
}

}
