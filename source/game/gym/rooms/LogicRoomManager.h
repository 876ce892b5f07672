/*  Makes, saves and activates the rooms: one for each that the scene has. In the player's own gym it also finishes what
    has been built, and runs the queues.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/RoomFactory.h"

namespace Quillfen::Liftora {

/* Named only, as its header is not needed for the Inject member that holds it. */
class ILogicTutorial;

/* The virtual methods with empty bodies, and the one that gives no queue spot, are the defaults
   that LogicRoomManagerGame replaces. A manager that overrides none of them fills no queues. */
class LogicRoomManagerBase : public LogicComponentOf<IPresentationClub, IRoomManager>,
                             public IRoomManager,
                             public IPersistentOf<RoomsSaveModel> {
public:
    std::vector<Handle<Room>> AllRooms() const override;
    Room& Get(RoomType type) const override;
    /* Null while there is no presenter, so callers must be ready to get no view. */
    Handle<IRoomView> GetView(RoomType type) const override {
        return presenter ? presenter->GetRoomOfType(type) : nullptr;
    }
    SharedSkipSettings UnlockOrExpandSkipSettings() const override;

    Room* ActiveRoom() const override { return activeRoom_.Get(); }
    void ActivateRoom(RoomType type) override;
    void DeactivateRoomRequest(RoomType type) override;
    void AllowRoomsActivation(bool allow) override;
    void TryTransitTo(RoomType type) override;

    void StartQueuesFilling() override {}
    int GetQueueIndex(const IQueueMember& member) const override;
    int GetNumberOfPersonsInQueue(std::string_view roomName) const override;
    int GetRoomCurrentQueueMaxPlaces(std::string_view roomName, bool autoFillLimit) const override;
    std::optional<QueueSpot> GetPersonQueueCandidateZoneName(const IQueueMember&, int) override { return std::nullopt; }

    RoomsSaveModel Serialize() override;
    bool Deserialize(RoomsSaveModel save) override;
    void InitDefaultData() override {}
    void OnLoaded() override;
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime) override;
    void OnLoadSkipped() override;

protected:
    static constexpr std::string_view queueZoneNamePrefix = "queue_";
    /* It gives a pointer, so it can answer null, which Get with its reference cannot. */
    Room* Find(std::string_view roomName) const;
    virtual void OnRoomPrepared(Room&) {}

private:
    /* The null room is made together with this object and not by the factory, so its own Inject
       members, such as the queue manager that Room's queue methods use, are filled here. */
    void OnInjected() override { binder->Inject(*nullRoom_); }
    /*  False, with a log line, if the factory knows no such room.  */
    bool PrepareRoom(const RoomSetupData& setupData, std::optional<RoomData> data);
    void TellDeactivated(RoomType type);

    Inject<IRoomFactory> roomFactory{this};
    /* The rooms are held through owners, so a vector that grows moves the owners and not the
       rooms. A Room& that was handed out stays good as long as its owner does. */
    std::vector<Owned<Room>> rooms_;
    /* Callers such as RoomCapacity test Exists() on what Get returns, and this room answers false.
       Being const, the owner cannot be pointed at another room. */
    const Owned<Room> nullRoom_ = Make<NullRoom>();
    RoomsSaveModel setAside_; /* saved rooms that this build does not have */
    /* It starts empty, so ActiveRoom() can return null. */
    Handle<Room> activeRoom_;
    /* It is mutable because the const UnlockOrExpandSkipSettings fills it. Room::UsualSkipSettings
       asks for it too, so a change to these settings reaches the waits of the rooms. */
    mutable SharedSkipSettings unlockOrExpandSkipSettings_; /* made at its first use */
    bool allowRoomsActivation_ = true;
    std::optional<RoomType> enteredMeanwhile_; /* the room that the player entered while activation was not allowed */
};

/* Adds nothing, so it keeps the base's defaults: StartQueuesFilling does nothing and nobody is
   given a queue spot. */
class LogicRoomManagerDemo : public LogicRoomManagerBase {};

class LogicRoomManagerGame : public LogicRoomManagerBase {
public:
    void OnGameStarted(const GameStartedData&) override;
    void StartQueuesFilling() override;
    std::optional<QueueSpot> GetPersonQueueCandidateZoneName(const IQueueMember& member, int queueIndex) override;

private:
    void Start() override;
    void OnRoomPrepared(Room& room) override;
    void OnExpandOrUnlockComplete(Room& room);
    void ScheduleExpandAvailabilityNotice();
    void OnLevelUp(int level);

    void StartQueuesIfUnlocked();
    void StartQueue(Room& room);
    /* It works on a reference, so the room must outlive the routine. */
    Routine FillAndEntranceJob(Room& room);
    bool IsTimeForNewcomer(const Room& room, std::optional<double> lastSpawnTime) const;
    static void UpdateQueue(const Room& room);

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IAnalytics> analytics{this};
    Inject<ILogicTutorial> tutorial{this};
    std::vector<RoomType> runningQueues_;
    bool isExpandNoticePending_ = false;
};

}
