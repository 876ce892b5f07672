/*
 * Runs a trainer's working life: he keeps clients in slots, picks one after another to train, and
 * gains experience and levels. TryToStartWork is the hub; arrival, loading, a new client, a
 * departure and a new level all lead to it, and it starts a TaskTrainerWork once he is Idle and
 * somebody can be chosen. If nobody can be trained he becomes Refused and listens to the machines
 * until one may serve a client again. The slots are built from the saved client ids and must stand
 * before any work is sought.
 */
#include "game/features/trainers/PersonTrainer.h"

#include "engine/motion/Tween.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/state/Game.h"
#include "game/features/trainers/PersonTrainerClient.h"
#include "game/features/trainers/TaskTrainerWork.h"
#include "game/features/visitors/VisitorQuestLogic.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/EquipmentEvents.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/CostumeChanger.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/tasks/TaskIdle.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/RoomZone.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
const std::vector<TrainerLevels>& LevelRows() { return DataTables::Instance().trainerLevels; }

std::vector<int> ExperienceTable() {
    std::vector<int> totals;
    for (const TrainerLevels& row : LevelRows()) totals.push_back(row.exp);
    return totals;
}

/*  The last row is only the ceiling of experience, and no level that could be reached.  */
int LevelThatOpensSlot(int idx) {
    // With 1, 1, 2 and 3 clients in four rows, slot 1 opens at level 3, the first row with more
    // than one client. Slot 2 would need the last row, which is not looked at, so it gets 0: no
    // level opens it.
    for (int level = 1; level < std::ssize(LevelRows()); ++level)
        if (LevelRows()[level - 1].clients > idx) return level;
    return 0;
}
}

// The base class is built before the members, so it gets its pointer before personData is moved
// away.
PersonTrainer::PersonTrainer(Shared<PersonTrainerData> personData)
    : Person(personData)
    , trainerData_(std::move(personData))
    , expLevel_(trainerData_->experience, trainerData_->expFract, trainerData_->level, ExperienceTable(),
                ExpLevel::LevelUp::OnConfirmation, trainerData_->manualLevel) {
    // Writes back the level that the constructor has settled on, so that record and object agree
    // before the first update comes.
    trainerData_->manualLevel = Level();
    expLevel_.leveledUp.Add(this, &PersonTrainer::ExpLevelOnLeveledUp);
    expLevel_.updated.Add(this, &PersonTrainer::ExpLevelOnUpdated);
    CharacterEnteredRoomEvent::Event.Add(this, &PersonTrainer::OnEnteredRoom);
}

PersonZones PersonTrainer::Zones() const {
    return {"trainer_spawn", "trainer_despawn", "trainer_lobby", RoomZone::wholeRoom};
}

// Refused counts as ready here, or TryToRecover could never bring him back to work.
bool PersonTrainer::CanSetTask() const {
    return (data->IsPlayerControllable() || State() == PersonState::Refused) && IsTaskInterruptable();
}

bool PersonTrainer::CanPerformIdleRoutines() const {
    // While a client is chosen he leaves the idle routines alone, also between two exercises.
    return Person::CanPerformIdleRoutines() && !currentTrainingClientIdx_;
}

int PersonTrainer::StoppedAvoidanceDelta() const { return CurrentTrainingClient() ? 15 : 11; }

void PersonTrainer::OnPostCreate(EntranceMode entranceMode) {
    // The slots come first, because a change of state can lead to TryToStartWork, which looks
    // through them.
    SetupClients();
    SetTask(Make<TaskIdle>());
    Person::OnPostCreate(entranceMode);
}

void PersonTrainer::OnLoaded() {
    SetupClients();
    // A refusal does not outlast a load. He begins as Idle and finds out anew whether the machines
    // suffice.
    if (State() == PersonState::Refused) ChangeState(PersonState::Idle);
    SetTask(Make<TaskIdle>());
}

void PersonTrainer::OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) {
    Person::OnPostLoad(timePassedSinceSave, loadTimeUtc);
    // Has to come before the work starts, or he might choose a client who is about to be sent
    // away.
    KickDemandingClients();
    TryToStartWork();
}

void PersonTrainer::OnStateChanged(PersonState oldState, PersonState newState, bool) {
    Person::OnStateChanged(oldState, newState, /*noSave=*/false);
    // Machines are listened to only while he is Refused. Removing comes before adding, so that a
    // change from Refused to Refused still leaves one subscription.
    if (oldState == PersonState::Refused) {
        EquipmentStateChangedEvent::Event.Remove(this, &PersonTrainer::OnEquipmentStateChangedEvent);
        EquipmentUpgradedEvent::Event.Remove(this, &PersonTrainer::OnEquipmentUpgradedEvent);
    }
    if (newState == PersonState::Refused) {
        EquipmentStateChangedEvent::Event.Add(this, &PersonTrainer::OnEquipmentStateChangedEvent);
        EquipmentUpgradedEvent::Event.Add(this, &PersonTrainer::OnEquipmentUpgradedEvent);
    }

    // Whoever is not Idle loses the selection. Back in Idle he looks for work at once, but not
    // before the game has started; during a load OnPostLoad sees to that.
    if (newState != PersonState::Idle)
        personManager->DeselectCharacterIfSelectedRequest(Id());
    else if (game->HasStarted())
        TryToStartWork();
}

/*  He may have been given a guest on his way in. The walk that tells of his arrival is still his task.  */
void PersonTrainer::OnEnteredRoom(Person& person) {
    if (&person == this) CallAfter(this, 0, [this] { TryToStartWork(); });
}

/*  A machine may serve somebody now, and whoever has just left it may want another. He
    will be ready in the next frame.  */
void PersonTrainer::OnEquipmentStateChangedEvent(Equipment&, EquipmentState, EquipmentState newState) {
    if (newState != EquipmentState::WorkPending && newState != EquipmentState::Working) TryToRecover();
}

void PersonTrainer::OnEquipmentUpgradedEvent(Equipment&, int) { TryToRecover(); }

void PersonTrainer::TryToRecover() {
    // The tests stand inside the delayed call, so they judge him as he is then. If several
    // machines change in one frame, a call that finds him no longer Refused does nothing.
    CallAfter(this, 0, [this] {
        if (State() == PersonState::Refused && CanSetTask() && CanTrainSomebody()) ChangeState(PersonState::Idle);
    });
}

// Asks each client to choose from all equipment, just as for a real exercise. Without this he
// would leave Refused at every change of a machine, only to fall back into it.
bool PersonTrainer::CanTrainSomebody() const {
    return std::ranges::any_of(clients_, [](const TrainingClientLogic& slot) {
        const PersonTrainerClient* const client = slot.Client();
        return client && client->CanSetTask() &&
               client->SelectTrainingEquipmentCandidateAndExercise(client->AllEquipment());
    });
}

std::string PersonTrainer::ExpTxt() const {
    const ExperienceLevels& levels = expLevel_.Levels();
    const int width = levels.GetExpThreshold(Level());
    // While a level waits for confirmation the experience may lie beyond the threshold, so a full
    // bar is shown: for a width of 200, 200 out of 200.
    return CanLevelUp() ? PrintHelper::OutOf(width, width) : levels.GetExpRatioStr(expLevel_.Experience(), Level());
}

float PersonTrainer::ExpProgress() const {
    return CanLevelUp() ? 1 : expLevel_.Levels().GetExpRatio(expLevel_.Experience(), Level()).Float();
}

int PersonTrainer::CoinsBonus() const {
    // Levels count from 1 and rows from 0. A level outside the table is logged and earns no bonus.
    const int row = Level() - 1;
    if (row >= 0 && row < std::ssize(LevelRows())) return LevelRows()[row].coinsBonus;
    Debug::LogError("GetCoinsBonus wrong level index {0}", row);
    return 0;
}

void PersonTrainer::AddExp(int exp) {
    if (exp > 0) expLevel_.AddExp(exp);
}

// Copies the whole state into the record before the save is requested and the event goes out. Two
// levels are kept: realLevel goes to level, and the one that waits for confirmation goes to
// manualLevel, which the constructor hands back after a load.
void PersonTrainer::ExpLevelOnUpdated() {
    const ExpLevel::State state = expLevel_.GetAll();
    trainerData_->experience = state.experience;
    trainerData_->expFract = state.expFract;
    trainerData_->level = state.realLevel;
    trainerData_->manualLevel = state.level;
    RequestSave();
    CharacterExperienceUpdatedEvent::Send(*this, state.experience);
}

void PersonTrainer::ExpLevelOnLeveledUp(int newLevel) {
    // Ends the present task so that the jump can be seen, but only where he may be interrupted.
    // This can drop his work, so TryToStartWork at the end takes it up again.
    if (CanSetTask()) ResetTasks();
    PlayEmoteAnimationEvent::Send(*this, AnimationSocial::VictoryJump, 1, /*rotateTowardsCamera=*/true, {});
    CharacterLevelUpEvent::Send(*this, newLevel);
    analytics->GameEvent("Trainer_level_up",
                         {{"TrainerId", Id()}, {"TrainerLevel", newLevel}, {"PlayerLevel", PlayerLevel()}});
    TryToStartWork();
}

int PersonTrainer::ClientsMax() const {
    // Any level is brought into the table: 0 reads the first row, and one beyond the end reads the
    // last.
    return LevelRows()[std::clamp(Level(), 1, static_cast<int>(LevelRows().size())) - 1].clients;
}

void PersonTrainer::SetupClients() {
    clients_.clear();
    // Makes one slot for each saved id, also where FindClient gives none, so a slot's index is
    // also its place in clientIds.
    for (int idx = 0; idx < std::ssize(trainerData_->clientIds); ++idx)
        clients_.emplace_back(trainerData_, idx, FindClient(trainerData_->clientIds[idx]),
                              TrainingClientLogic::LockTest(this, &PersonTrainer::IsObjectiveLocked),
                              LevelThatOpensSlot(idx));
}

PersonTrainerClient* PersonTrainer::FindClient(int id) const {
    auto* const client = dynamic_cast<PersonTrainerClient*>(personManager->GetPerson(id));
    // A client who is leaving, dead or in another room counts as gone.
    return client && client->IsNotLeavingOrDead() && client->GetRoomType() == GetRoomType() ? client : nullptr;
}

/*  New tables may ask more of him than those under which he took them.  */
void PersonTrainer::KickDemandingClients() {
    for (const int id : std::vector(trainerData_->clientIds)) { // who leaves lets the others move up
        PersonTrainerClient* const client = FindClient(id);
        const VisitorQuestLogic* const quest = client ? client->VisitorQuest() : nullptr;
        // Only an unclaimed quest above his level costs a client his place: a quest of level 4
        // with a trainer of level 3. A claimed one needs no more training.
        if (!quest || quest->Claimed() || quest->TrainerLevel() <= Level()) continue;
        Debug::LogWarning(
            "Assigned client ({0}) has level requirement ({1}) higher than our level ({2}), trying to kick it!", id,
            quest->TrainerLevel(), Level());
        client->KickRequest();
    }
}

std::optional<size_t> PersonTrainer::GetFirstFreeSlot() const {
    for (size_t idx = 0; idx < clients_.size(); ++idx)
        if (clients_[idx].State() == TrainerClientType::Empty) return idx;
    return std::nullopt;
}

bool PersonTrainer::IsTrainingClient(int id) const {
    // Without the first test, a place that holds InvalidId would make nobody look like a client.
    return id != Constants::InvalidId && std::ranges::count(trainerData_->clientIds, id) > 0;
}

bool PersonTrainer::CanAssignVisitor(const PersonVisitor* visitor) const {
    // The type must be exactly PersonVisitor; an object of a derived class passes the cast in
    // AssignClient but is turned away here.
    return visitor && typeid(*visitor) == typeid(PersonVisitor) && visitor->CanSetTask() && visitor->VisitorQuest() &&
           Level() >= visitor->VisitorQuest()->TrainerLevel();
}

// Both refusals come before anything is changed, so after null the visitor is still what he was.
// Otherwise he is replaced by a new PersonTrainerClient, and the reference to him must not be used
// after the call.
PersonTrainerClient* PersonTrainer::AssignClient(Person& person) {
    auto* const visitor = dynamic_cast<PersonVisitor*>(&person);
    if (!CanAssignVisitor(visitor)) {
        Debug::LogWarning("Client is not a visitor or in wrong state. Type: {0}, state: {1}.", person.KindName(),
                          NameOf(person.State()));
        return nullptr;
    }
    const std::optional<size_t> slot = GetFirstFreeSlot();
    if (!slot) {
        Debug::LogError("Cannot assign client: no free slots.");
        return nullptr;
    }
    const auto record = std::make_shared<PersonTrainerClientData>();
    // Runs inside ConvertAndReplacePerson, and its references point to locals of this method. It
    // dresses the record first, since the client is made from it.
    const auto dressAndConvert = [&]() -> Owned<Person> {
        CostumeChanger::RandomizeCostume(record->appearance, PersonAppearance::ViewType::TrainerClient,
                                         /*generateHead=*/false, /*strictViewType=*/false);
        Owned<PersonTrainerClient> client = Make<PersonTrainerClient>(record, *visitor);
        clients_[*slot].SetClient(client.get()); // whoever hears of the new client may ask for his trainer
        return client;
    };
    personManager->ConvertAndReplacePerson(*visitor, record, dressAndConvert, visitor->GetRoomType(),
                                           EntranceMode::ImmediateEntrance);
    TryToStartWork();
    RequestSave();
    // Ownership of the client went to the person manager's call, so he is read back from his slot.
    return clients_[*slot].Client();
}

bool PersonTrainer::UnassignClient(const PersonTrainerClient& client) {
    const auto slot = std::ranges::find(clients_, &client, &TrainingClientLogic::Client);
    // False tells the caller that this client was not his; nothing has been changed then.
    if (slot == clients_.end()) return false;
    slot->SetClient(nullptr);
    // The gap is closed before work is sought, so that SelectNextTrainingClient sees the slots in
    // their new order.
    ReorderClientsInSlots();
    TryToStartWork();
    RequestSave();
    return true;
}

// Moves the gap to the end, one step at a time, and lets the current index go with its client.
// With A, none, C and index 2, C goes to slot 1, the index becomes 1 and slot 2 is empty.
void PersonTrainer::ReorderClientsInSlots() {
    for (size_t idx = 0; idx < clients_.size(); ++idx) {
        if (clients_[idx].Assigned()) continue;
        // Has to precede the move, or the index would pass from the client who left to the one
        // moving up.
        if (currentTrainingClientIdx_ == idx) ResetCurrentTrainingClient();
        if (idx + 1 == clients_.size()) return;
        if (currentTrainingClientIdx_ == idx + 1) currentTrainingClientIdx_ = idx;
        clients_[idx].SetClient(clients_[idx + 1].Client());
        clients_[idx + 1].SetClient(nullptr);
    }
}

PersonTrainerClient* PersonTrainer::CurrentTrainingClient() const {
    if (!currentTrainingClientIdx_) return nullptr;
    const TrainingClientLogic& slot = clients_[*currentTrainingClientIdx_];
    // The index can outlast the training, for instance when the client's quest is done, so the
    // slot's state decides.
    return slot.State() == TrainerClientType::InProgress ? slot.Client() : nullptr;
}

bool PersonTrainer::SelectNextTrainingClient() {
    // Read before the reset below clears it. The search starts behind the present client and
    // reaches him last: with three slots and index 1 the order is 2, 0, 1.
    const size_t first = currentTrainingClientIdx_ ? *currentTrainingClientIdx_ + 1 : 0;
    ResetCurrentTrainingClient();
    for (size_t step = 0; step < clients_.size(); ++step) {
        const size_t idx = (first + step) % clients_.size();
        if (clients_[idx].State() != TrainerClientType::InProgress) continue;
        const PersonTrainerClient& client = *clients_[idx].Client();
        // The first client who is ready wins at once, even over one noted below.
        if (client.CanSetTask()) {
            currentTrainingClientIdx_ = idx;
            break;
        }
        // Somebody still exercising is only a second choice, kept while the search goes on for one
        // who is ready.
        if (client.IsTraining() && !currentTrainingClientIdx_) currentTrainingClientIdx_ = idx;
    }
    return currentTrainingClientIdx_.has_value();
}

void PersonTrainer::SetClientsFollow(const std::optional<MovementSettings>& settings) {
    // Without settings the clients get InvalidId, which ends the following. This goes to every
    // assigned client, not only the one in training.
    for (const TrainingClientLogic& slot : clients_)
        if (slot.Assigned()) slot.Client()->Follow(settings ? Id() : Constants::InvalidId, settings);
}

void PersonTrainer::FailedToTrainAnyClient() {
    // Refuses only if some client still has training to do; with none in progress he stays as he
    // is.
    if (std::ranges::count(clients_, TrainerClientType::InProgress, &TrainingClientLogic::State) > 0)
        ChangeState(PersonState::Refused);
}

void PersonTrainer::TryToStartWork() {
    if (State() == PersonState::Entering) return;
    if (State() != PersonState::Idle) return ChangeState(PersonState::Idle); // this leads here again
    // Choosing comes last because it changes the current client; the tests before it keep a
    // running task from losing its own.
    if (!FindTask<TaskTrainerWork>() && CanSetTask() && SelectNextTrainingClient()) SetTask(Make<TaskTrainerWork>());
}

}
