/*  One room of the gym: how far it has grown, the purchases by which it grows, and its queue. The kinds of rooms say
    whom they need and how he comes. While it is being unlocked, the room is the wait that the player can skip; that
    wait ends only by a skip, which is free once the time is over.  */
#pragma once

#include "engine/objects/Event.h"
#include "game/gym/rooms/IQueueMember.h"
#include "game/gym/rooms/RoomData.h"
#include "game/gym/rooms/RoomSetupData.h"
#include "game/player/economy/Cost.h"
#include "game/player/skip/SkippableWait.h"

#include <span>

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

struct FloorPaintStep;
struct WallPaintStep;
class IPlayerProfileManager;
class IRoomManager;
class IWallet;
struct RoomExpandInfo;

class Room : public SkippableWait<Object> {
public:
    /*  Without saved data it is a new one.  */
    Room(IRoomSetupDataInfo& setupData, std::optional<RoomData> data);
    static int GetInitialExpandLevel(std::string_view roomName);
    RoomData Serialize() const;
    void OnPostLoad(TimeSpan timePassedSinceSave);

    /*  False for what the manager gives in place of a room that the gym does not have.  */
    bool Exists() const { return Type() != RoomType::Unused; }
    IRoomSetupDataInfo& SetupData() const { return setupData_; }
    RoomType Type() const { return setupData_.roomType; }
    const std::string& Name() const { return name_; }

    // Its size.
    /*  0 while it is locked; every unlock and every block adds one.  */
    int ExpandLevel() const { return expandLevel_; }
    RoomCoordinates CurrentSize() const { return currentSize_; }
    std::span<const RoomBlock> Blocks() const { return blocks; }
    bool IsBlockUnlocked(RoomCoordinates coordinates) const;
    int SizeInCells() const;
    int GetSizeInCellsAtExpandLevel(int level) const;

    // Growing.
    /*  The player's level that a stage needs, and that of the next stage; -1 if there is no such stage.  */
    int GetExpandUnlockLevel(int expandStage) const;
    int GetNextExpandLevel() const { return GetExpandUnlockLevel(expandLevel_ + 1); }
    /*  None if there is no next stage, or the player's level is too low for it.  */
    std::optional<Cost> GetExpandCost() const;
    /*  These pay for the next stage, or for the block of that number. What is missing is paid in RavUrora.  */
    [[nodiscard]] bool TryUnlockRequest();
    [[nodiscard]] bool TryExpandRequest(int index);
    void Unblock(RoomCoordinates coordinates);
    virtual void OnRoomSizeUpdated() {}
    /*  It is also sent after a skip that only shortened the wait.  */
    Event<Room&> onExpandOrUnlockComplete;

    virtual void CommitFloorChanges(std::span<const FloorPaintStep> changes);
    virtual void CommitWallChanges(std::span<const WallPaintStep> changes);

    // Its queue.
    /*  They stand in the order in which they go in.  */
    std::vector<IQueueMember*> MembersInQueue() const;
    int NumberOfPersonsInQueue() const;
    /*  Null while nobody waits.  */
    IQueueMember* FirstMemberInQueue() const;
    /*  -1 for somebody who does not wait here.  */
    int GetQueueIndex(const IQueueMember& member) const;
    virtual bool NeedsPerson() const { return false; }
    virtual bool NeedsPersonAutoFillUp() const { return false; }
    virtual void Spawn(EntranceMode) {}
    /*  How many of its spots it offers now; with the limit, how many may fill by themselves.  */
    virtual int GetCurrentQueueMaxPlaces(bool /*autoFillLimit*/, int /*potentialPlaces*/) const { return 0; }

    // The wait for an unlock.
    /*  None while there is none.  */
    ISkippable* Skippable() { return expandUnlockTimer_ ? this : nullptr; }
    DateTime EndTime() const override {
        return expandUnlockTimer_ ? expandUnlockTimer_->EndDateTime() : DateTime::least;
    }
    float TotalTime() const override { return expandUnlockTimer_ ? expandUnlockTimer_->SecondsTotal() : 0; }
    float TimeLeft() const override { return expandUnlockTimer_ ? expandUnlockTimer_->SecondsToFinish() : 0; }
    std::string SkipContextTag() const override;

protected:
    /*  Passes over a block that is there already or lies outside the room.  */
    void AddBlock(const RoomBlockSave& save);
    RoomBlock* FindBlock(RoomCoordinates coordinates);

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IRoomManager> roomManager{this};
    std::vector<RoomBlock> blocks; /* in the order in which they were bought */

private:
    const RoomExpandInfo* ExpandRow(int level) const;
    /*  Why that block cannot be bought; null if it can.  */
    const char* RefusalOf(RoomCoordinates block) const;
    [[nodiscard]] bool Pay(std::string itemType, std::string itemId);
    void Grow();
    bool IsWaitingHere(const IQueueMember& member) const;
    bool CanBeSkipped() const override { return expandUnlockTimer_.has_value(); }
    SharedSkipSettings UsualSkipSettings() const override;
    void EndWait() override;
    void ShortenWait(float seconds) override;

    Inject<IQueueManager> queueManager{this};
    Inject<IAnalytics> analytics{this};
    Inject<IWallet> wallet{this};

    const RoomSetupData setupData_;
    const std::string name_;
    int expandLevel_ = 0;
    RoomCoordinates currentSize_;
    std::optional<TimerFloat> expandUnlockTimer_;
};

/*  Stands for a room that the gym does not have. Its level is -1, and nothing can be bought for it.  */
class NullRoom : public Room {
public:
    NullRoom()
        : Room({.roomType = RoomType::Unused, .maxSizeX = 0, .maxSizeY = 0}, std::nullopt) {}
};

class CityRoom : public Room {
public:
    using Room::Room;
};

}
