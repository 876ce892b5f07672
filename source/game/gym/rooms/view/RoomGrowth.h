/*  How the player makes his rooms grow: it keeps the icons over the rooms current, answers a tap on a locked room or on
    a sign with the right window, and has the room's logic take the payment. A friend's gym has none of this.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "game/gym/rooms/CannotExpandReason.h"
#include "game/gym/rooms/RoomType.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

class ILogicTutorial;
class IEquipmentManager;
class IPlayerProfileInteractionProvider;
class IPlayerProfileManager;
class IRoomManager;
class LogicGuard;
class Room;
class RoomCapacity;
class RoomView;
struct GymUnlockViewData;
namespace Signals {
class StyleUpdated;
class WindowClosed;
class WindowHideRequest;
class WindowWithOptionsRequest;
}

class RoomGrowth : public Object {
public:
    RoomGrowth(std::vector<Handle<RoomView>> views, IPlayerProfileInteractionProvider& profileProvider);

    /*  Shows what it costs, or how long the builders still need.  */
    void OfferNextStage(Room& room);

private:
    void OnInjected() override;
    RoomView& ViewOf(RoomType type) const;
    void OnRoomsExpandAvailabilityUpdatedEvent();
    void OnRoomUnlockCompleteEvent(RoomType type);

    // Unlocking a room or its next stage.
    void OnRoomUnlockRequest(RoomType type, int desiredExpandStage);
    void ExplainLockedStage(const Room& room, int stage);
    void ShowBuildersAtWork(Room& room, std::string_view ofLaterStages);
    void ShowGymUnlockMessage(GymUnlockViewData data);
    Task<bool> OnGymUnlockPressed(RoomType type);

    // Buying a block.
    bool OnPrepareToExpandRequest(RoomType type);
    void OnStartExpandRequest(RoomType type, int blockIndex);
    void ShowExpandConfirm(const Room& room, int blockIndex);
    void BuyExpand(RoomType type, int blockIndex);
    void OnWindowClosed(WindowType window);
    void OnCannotExpand(RoomType type, CannotExpandReason reason);

    Inject<IRoomManager> roomManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<RoomCapacity> roomCapacity{this};
    Inject<LogicGuard> logicGuard{this};
    Inject<Signals::StyleUpdated> styleUpdated{this};
    Inject<Signals::WindowClosed> windowClosed{this};
    Inject<Signals::WindowHideRequest> windowHideRequest{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};

    const std::vector<Handle<RoomView>> views_;
    const Handle<IPlayerProfileInteractionProvider> profileProvider_;
    Handle<RoomView> roomOnOffer_; /* while the offer for one of its blocks is open */
};

}
