/*  A step of a sequence that moves the camera into a room, and ends when that room is the active one.
    Nothing shipped uses it yet.  */
#pragma once

#include "engine/container/Command.h"
#include "engine/time/Waits.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"

namespace Quillfen::Liftora {

template <RoomType room> class TransferToRoomCommand : public AsyncCommand {
    Task<> ExecuteAsync() override {
        roomManager->TryTransitTo(room);
        while (roomManager->ActiveRoom() != &roomManager->Get(room)) co_await NextFrame();
    }

    Inject<IRoomManager> roomManager{this};
};

using TransferToClubCommand = TransferToRoomCommand<RoomType::Club>;

}
