/*
 * Owns the rooms, restores and saves them, keeps at most one active, and in the game's own variant
 * grows them and fills their queues. Deserialize builds rooms from the save and has to come before
 * OnLoaded, which makes the ones still lacking and opens the club. Both go through PrepareRoom, so
 * every room is injected, sized and hooked up alike. Growing a room sets off a save, events and a
 * notice about what can expand, while each started queue has an endless routine of its own.
 */
#include "game/gym/rooms/LogicRoomManager.h"

#include "engine/values/Random.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/gym/rooms/RoomEvents.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileEvents.h"
#include "game/player/skip/SkipSettings.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

std::vector<Handle<Room>> LogicRoomManagerBase::AllRooms() const {
    std::vector<Handle<Room>> all;
    for (const Owned<Room>& room : rooms_) all.emplace_back(room.get());
    return all;
}

// Never null: an unknown type yields the shared null room, which callers tell apart with Exists().
Room& LogicRoomManagerBase::Get(RoomType type) const {
    const auto found = std::ranges::find(rooms_, type, &Room::Type);
    return found == rooms_.end() ? *nullRoom_ : **found;
}

Room* LogicRoomManagerBase::Find(std::string_view roomName) const {
    const auto found = std::ranges::find(rooms_, roomName, &Room::Name);
    return found == rooms_.end() ? nullptr : found->get();
}

SharedSkipSettings LogicRoomManagerBase::UnlockOrExpandSkipSettings() const {
    // Made on the first request and shared from then on, so all callers hold the same settings
    // object.
    if (!unlockOrExpandSkipSettings_)
        unlockOrExpandSkipSettings_ = std::make_shared<BalanceDataSkipSettings>(
            DataTables::Instance().balanceData.rooms.unlockOrExpandSkipSettings);
    return unlockOrExpandSkipSettings_;
}

// ---------------------------------------------------------------------------------------------------------- activation

/*  The room in which the player has ended up opens then. One that he has only left stays as it is.  */
void LogicRoomManagerBase::AllowRoomsActivation(bool allow) {
    allowRoomsActivation_ = allow;
    if (!allow) return;
    // The memory is emptied before the room opens, so one visit opens a room once.
    if (const auto entered = std::exchange(enteredMeanwhile_, std::nullopt)) ActivateRoom(*entered);
}

void LogicRoomManagerBase::ActivateRoom(RoomType type) {
    // Only the last room entered is remembered: whoever goes into one and then another while
    // activation is off finds the second one opened afterwards.
    if (!allowRoomsActivation_) enteredMeanwhile_ = type;
    Room& room = Get(type);
    if (&room == activeRoom_.Get() || !allowRoomsActivation_ || room.ExpandLevel() <= 0) return;
    // The new room is in place before the old one is reported closed, so listeners to either event
    // already see it as the active one.
    if (const Handle<Room> before = std::exchange(activeRoom_, &room)) TellDeactivated(before->Type());
    RoomActivatedEvent::Send(room.Name());
    onRoomActivatedEvent(type);
}

void LogicRoomManagerBase::DeactivateRoomRequest(RoomType type) {
    // Forgotten even if the rest of the request is refused; otherwise a room that the player has
    // left again would open once activation is allowed.
    if (enteredMeanwhile_ == type) enteredMeanwhile_.reset();
    if (!activeRoom_ || activeRoom_->Type() != type || !allowRoomsActivation_) return;
    // Cleared first, so that listeners find no active room.
    activeRoom_ = nullptr;
    TellDeactivated(type);
}

void LogicRoomManagerBase::TellDeactivated(RoomType type) {
    RoomDeactivatedEvent::Send(type);
    onRoomDeactivatedEvent(type);
}

void LogicRoomManagerBase::TryTransitTo(RoomType type) {
    if (const Handle<IRoomView> view = GetView(type)) view->StartTransitionToRoom();
}

// -------------------------------------------------------------------------------------------------------------- saving

RoomsSaveModel LogicRoomManagerBase::Serialize() {
    // Starts from the data that found no room, and the loop does not overwrite it. A room made
    // anew in place of an unreadable one is therefore not saved over the old data.
    RoomsSaveModel save = setAside_;
    for (const Owned<Room>& room : rooms_)
        if (!setAside_.rooms.Find(room->Type())) save.rooms.Set(room->Type(), room->Serialize());
    return save;
}

bool LogicRoomManagerBase::Deserialize(RoomsSaveModel save) {
    // The whole save counts as set aside at first, and an entry is taken out only when its room
    // has been built. PrepareRoom gets a copy, so a failure leaves the entry intact.
    setAside_ = std::move(save);
    for (const RoomSetupData& setupData : presenter->RoomsSetupDataInfo()) {
        const RoomData* const data = setAside_.rooms.Find(setupData.roomType);
        if (data && PrepareRoom(setupData, *data)) setAside_.rooms.Remove(setupData.roomType);
    }
    for (const auto& [type, data] : setAside_.rooms)
        Debug::LogError("[Rooms] The saved room {0} is not in this gym; it is kept as it is", NameOf(type));
    return true;
}

bool LogicRoomManagerBase::PrepareRoom(const RoomSetupData& setupData, std::optional<RoomData> data) {
    try {
        // If the factory throws, nothing has been added to the list yet. Only invalid_argument is
        // turned into a false result; other exceptions pass on to the caller.
        rooms_.push_back(roomFactory->CreateRoom(setupData, std::move(data)));
    } catch (const std::invalid_argument& error) {
        Debug::LogError("[Rooms] {0}", error.what());
        return false;
    }
    Room& room = *rooms_.back();
    // Injection comes before the presenter and the hook are given the room, since both may use it
    // right away.
    binder->Inject(room);
    presenter->SetSize(room, /*animate=*/false);
    OnRoomPrepared(room);
    return true;
}

void LogicRoomManagerBase::OnLoaded() {
    // Covers rooms that the save did not hold as well as those whose saved data was refused; both
    // start without data.
    for (const RoomSetupData& setupData : presenter->RoomsSetupDataInfo())
        if (!Get(setupData.roomType).Exists()) PrepareRoom(setupData, std::nullopt);
    ActivateRoom(RoomType::Club);
}

Task<> LogicRoomManagerBase::OnPostLoad(TimeSpan timePassedSinceSave, DateTime) {
    for (const Owned<Room>& room : rooms_) room->OnPostLoad(timePassedSinceSave);
    onRoomsExpandAvailabilityUpdatedEvent();
    presenter->UpdateStyle();
    co_return;
}

void LogicRoomManagerBase::OnLoadSkipped() {
    // With no save read, no room exists yet, so this builds all of them from their setup.
    OnLoaded();
    presenter->UpdateStyle();
}

// ------------------------------------------------------------------------------------------------------------- growing

void LogicRoomManagerGame::Start() {
    LevelUpEvent::Event.Add(this, &LogicRoomManagerGame::OnLevelUp);
    PlayerProfileUpdatedEvent::Event.Add(this, &LogicRoomManagerGame::ScheduleExpandAvailabilityNotice);
}

void LogicRoomManagerGame::OnRoomPrepared(Room& room) {
    // Subscribed here because both restored and new rooms pass through this hook.
    room.onExpandOrUnlockComplete.Add(this, &LogicRoomManagerGame::OnExpandOrUnlockComplete);
    ScheduleExpandAvailabilityNotice();
}

void LogicRoomManagerGame::OnExpandOrUnlockComplete(Room& room) {
    const int level = playerProfile->Level();
    analytics->GameEvent(room.Name() + "Expand", {{"Level", level}, {"Expand level", room.ExpandLevel()}});
    if (room.Type() == RoomType::SportClub) analytics->GameEvent("Unlock " + room.Name(), {{"Level", level}});
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    // The room updates its own size before the event and the presenter learn of it, and
    // onRoomUnlockComplete comes after both, so its listeners meet the grown room.
    room.OnRoomSizeUpdated();
    RoomSizeUpdatedEvent::Send(room);
    presenter->SetSize(room, /*animate=*/true);
    onRoomUnlockComplete(room.Type());
    ScheduleExpandAvailabilityNotice();
}

/*  Any number of reasons within a frame make one notice.  */
void LogicRoomManagerGame::ScheduleExpandAvailabilityNotice() {
    // Of three calls in a row, the first sets the flag and schedules the notice; the other two
    // find it set and return.
    if (std::exchange(isExpandNoticePending_, true)) return;
    DelayedInvoke({this, [this] {
                       // Reset before the event, so that a reason that arises in a listener
                       // schedules a notice of its own.
                       isExpandNoticePending_ = false;
                       onRoomsExpandAvailabilityUpdatedEvent();
                   }});
}

void LogicRoomManagerGame::OnLevelUp(int) {
    ScheduleExpandAvailabilityNotice();
    // The new level may be the one from which queues run; asking again at later levels does no
    // harm, as StartQueue passes over those that run.
    StartQueuesIfUnlocked();
}

// -------------------------------------------------------------------------------------------------------------- queues

int LogicRoomManagerBase::GetQueueIndex(const IQueueMember& member) const {
    const Room* const room = Find(member.RoomName());
    return room ? room->GetQueueIndex(member) : -1;
}

int LogicRoomManagerBase::GetNumberOfPersonsInQueue(std::string_view roomName) const {
    const Room* const room = Find(roomName);
    return room ? room->NumberOfPersonsInQueue() : 0;
}

int LogicRoomManagerBase::GetRoomCurrentQueueMaxPlaces(std::string_view roomName, bool autoFillLimit) const {
    const Room* const room = Find(roomName);
    // The number of queue zones laid out in the view is the most that could stand there; the room
    // lowers it by its own limits.
    return room ? room->GetCurrentQueueMaxPlaces(
                      autoFillLimit, GetView(room->Type())->GetRoomConductor().CountZones(queueZoneNamePrefix))
                : 0;
}

std::optional<QueueSpot> LogicRoomManagerGame::GetPersonQueueCandidateZoneName(const IQueueMember& member,
                                                                               int queueIndex) {
    // An unknown room offers 0 places, so every index is refused here. That is what allows the
    // result of Find to be dereferenced below.
    if (queueIndex < 0 || queueIndex >= GetRoomCurrentQueueMaxPlaces(member.RoomName(), /*autoFillLimit=*/false))
        return std::nullopt;
    Room& room = *Find(member.RoomName());
    // A room that is not filled by itself gets its routine only when somebody first asks for a
    // place in its queue.
    if (!room.SetupData().IsAutoFilled()) StartQueue(room);
    // With a run threshold of 2, the guests for places 0 and 1 run and the one for place 2 does
    // not.
    return QueueSpot{Format("{0}{1}", queueZoneNamePrefix, queueIndex),
                     queueIndex < room.SetupData().queueRunThreshold};
}

void LogicRoomManagerGame::OnGameStarted(const GameStartedData&) { StartQueuesIfUnlocked(); }

/*  The first lessons bring their own guests.  */
void LogicRoomManagerGame::StartQueuesIfUnlocked() {
    constexpr int firstLevelWithQueues = 3;
    // Either condition is enough: at level 2 the queues start only if no blocking tutorial is
    // needed, at level 3 in any case.
    if (playerProfile->Level() >= firstLevelWithQueues || !tutorial->IsAnyBlockingTutorialNeeded())
        StartQueuesFilling();
}

void LogicRoomManagerGame::StartQueuesFilling() {
    for (const Handle<Room>& room : AllRooms())
        if (room->SetupData().IsAutoFilled()) StartQueue(*room);
}

void LogicRoomManagerGame::StartQueue(Room& room) {
    // This is reached from game start, level-ups and requests for a place, so the list of types
    // keeps each room to one routine. Two would let in and spawn guests twice as fast.
    if (std::ranges::count(runningQueues_, room.Type()) > 0) return;
    runningQueues_.push_back(room.Type());
    coroutiner->StartCoroutine(FillAndEntranceJob(room));
}

Routine LogicRoomManagerGame::FillAndEntranceJob(Room& room) {
    constexpr double queueUpdateRate = 2;
    // Lives in the routine's frame, so it keeps its value from one cycle to the next while the
    // lambda refers to it.
    std::optional<double> lastSpawnTime;
    const auto cycle = [&] {
        // Each cycle does at most one thing, and whoever waits comes before a newcomer. The others
        // then move up by one place.
        if (IQueueMember* const first = room.FirstMemberInQueue(); first && room.NeedsPerson()) {
            first->EnterRoom(EntranceMode::ImmediateEntranceFast);
            return UpdateQueue(room);
        }
        // A tutorial holds back only new guests; those already waiting have been dealt with above.
        if (room.SetupData().noSpawnWhenTutorialRunning && tutorial->IsAnyBlockingTutorialRunning()) return;
        if (room.NeedsPersonAutoFillUp()) return room.Spawn(EntranceMode::ImmediateEntranceFast);
        if (!IsTimeForNewcomer(room, lastSpawnTime)) return;
        // Noted before the spawn, so an attempt that throws counts too and the chance starts from
        // zero again.
        lastSpawnTime = Clock::Current().GameTime();
        room.Spawn(EntranceMode::GoToQueue);
    };

    co_await NextFrame();
    // People who wait already get their places now, before the delay that holds back the first
    // cycle.
    UpdateQueue(room);
    co_await GameSeconds(room.SetupData().delayQueueStart);
    for (;;) {
        Guard("[Rooms] filling a queue", cycle); // one guest who cannot be made does not close the gym
        co_await GameSeconds(queueUpdateRate);
    }
}

bool LogicRoomManagerGame::IsTimeForNewcomer(const Room& room, std::optional<double> lastSpawnTime) const {
    const int waiting = room.NumberOfPersonsInQueue();
    const int free = GetRoomCurrentQueueMaxPlaces(room.Name(), /*autoFillLimit=*/true) - waiting;
    if (free <= 0) return false;
    // An empty queue, a first newcomer or a low level needs no luck; beyond that the chance below
    // decides.
    if (waiting == 0 || !lastSpawnTime || playerProfile->Level() < room.SetupData().adaptiveSpawnRateStartLevel)
        return true;
    const double minutes = (Clock::Current().GameTime() - *lastSpawnTime) / 60;
    // The chance grows with the time since the last newcomer: 2 minutes, 0.1 per place and minute,
    // and 3 free places give 0.6. It is drawn anew each cycle.
    return Random::Shared().Share() < minutes * room.SetupData().queueSpawnChancePerFreeSlotPerMinute * free;
}

// Renumbers everybody from 0 in queue order, so when the first has gone in, the one at 1 moves to
// 0. The zone names must be built as in GetPersonQueueCandidateZoneName, or people would be sent
// to other spots than they were offered.
void LogicRoomManagerGame::UpdateQueue(const Room& room) {
    int spot = 0;
    for (IQueueMember* member : room.MembersInQueue())
        member->MoveInQueue(Format("{0}{1}", queueZoneNamePrefix, spot++));
}

}
