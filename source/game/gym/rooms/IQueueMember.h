/*  Somebody who can wait in the queue before a room.  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/Common.h"

#include <optional>
#include <span>
#include <string>

namespace Quillfen::Liftora {

enum class EntranceMode { ImmediateEntrance, ImmediateEntranceFast, GoToQueue, NoMove };

class IQueueMember {
public:
    virtual ~IQueueMember() = default;

    virtual std::string_view RoomName() const = 0;
    virtual bool IsInQueue() const = 0;
    /*  Who came first goes in first.  */
    virtual DateTime SpawnTime() const = 0;
    virtual void EnterRoom(std::optional<EntranceMode> entranceMode) = 0;
    virtual void MoveInQueue(std::string_view queueZoneName) = 0;
};

class IQueueManager {
public:
    virtual ~IQueueManager() = default;
    /*  The list is good until somebody comes or goes.  */
    virtual std::span<IQueueMember* const> AllMembers() const = 0;
};

struct QueueSpot {
    std::string zoneName;
    bool run = false;
};

}
