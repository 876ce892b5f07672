/*  Shows the rooms: it holds their views, tells the logic which one the camera is in, switches them as the logic
    decides, and passes taps on their floors to the other presenters.  */
#pragma once

#include "engine/pointer/Gestures.h"
#include "game/core/framework/BasePresenter.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/ui/windows/IBackKeyTaker.h"

namespace Quillfen::Liftora {

class InteractionHub;
class ILogicTutorial;
class IPlayerProfileManager;
class RoomGrowth;
class RoomView;
class Selections;
namespace Signals {
class BackButtonClicked;
class RestoreLiftora;
class StyleUpdated;
class SwitchGlobalViewSignal;
class UserTappedOnScreen;
}

class RoomsPresenterBase : public BasePresenterOf<IPresentationClub, IRoomManager>,
                           public IPresentationClub,
                           public IClubInteractionProvider {
public:
    std::vector<IRoomView*> Rooms() const override;
    IRoomView* ActiveRoom() const override;
    IRoomView* GetRoom(std::string_view roomName) const override;
    IRoomView* GetRoomOfType(RoomType type) const override;
    bool TransitionToRoomRequest(std::string_view roomName, std::function<void(bool)> onComplete = {}) override;
    void AllowRoomsActivation(bool allow) override { logic->AllowRoomsActivation(allow); }

    std::vector<RoomSetupData> RoomsSetupDataInfo() const override;
    void SetSize(const Room& room, bool animate) override;
    void UpdateStyle() override;

    void Subscribe(IRoomManager& manager) override;

protected:
    virtual void OnRoomActivatedEvent(RoomType type);
    virtual void OnRoomDeactivatedEvent(RoomType type);
    /*  Whether the camera may go into that room.  */
    virtual bool OnTransitionToRoomCheckRequest(RoomType type) = 0;
    /*  Whether the player's own level is enough for the room's next stage, also in a friend's gym.  */
    bool IsNextStageInReach(const Room& room) const;
    /*  Takes the camera there, also from the map, if it may go into that room.  */
    void ShowRoom(RoomType type);

    Inject<InteractionHub> interactionHub{this};
    std::vector<Handle<RoomView>> views_;

private:
    void OnWake() override;
    void ListenTo(RoomView& view);
    RoomView* FindView(RoomType type) const;
    void OnDeactivateRoomRequest(RoomType type);
    void OnFloorPointerClick(PointerData& data, RoomType type);

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<Signals::StyleUpdated> styleUpdated{this};
    Handle<RoomView> activeView_;
};

class RoomsPresenterGame : public RoomsPresenterBase, public IBackKeyTaker {
public:
    RoomsPresenterGame();
    ~RoomsPresenterGame() override;
    /*  Opens the window in which the room, or its next stage, is built.  */
    void OfferNextStage(RoomType type);
    void Subscribe(IRoomManager& manager) override;

private:
    void OnRoomActivatedEvent(RoomType type) override;
    void OnRoomDeactivatedEvent(RoomType type) override;
    bool OnTransitionToRoomCheckRequest(RoomType type) override;
    void OnTap(const Gesture& gesture);
    void OnTapBeside();
    void OnTapOnRoom(RoomType type);
    void OnGlobalViewSwitched(bool isGlobalViewEnabled);
    Rank BackKeyRank() const override { return Rank::Room; }
    bool OnBackKey() override;

    Inject<ILogicTutorial> logicTutorial{this};
    Inject<Selections> selections{this};
    Inject<Signals::SwitchGlobalViewSignal> switchGlobalView{this};
    Inject<Signals::UserTappedOnScreen> userTappedOnScreen{this};
    Owned<RoomGrowth> growth_;
};

class RoomsPresenterDemo : public RoomsPresenterBase {
public:
    void Subscribe(IRoomManager& manager) override;

private:
    bool OnTransitionToRoomCheckRequest(RoomType type) override;
    void GoHome();

    Inject<Signals::BackButtonClicked> backButtonClicked{this};
    Inject<Signals::RestoreLiftora> restoreLiftora{this};
};

}
