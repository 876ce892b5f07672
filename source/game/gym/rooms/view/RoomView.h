/*  A room on screen. It stands on the object of its RoomConductor, shows whether the room is the active one, carries
    the icon by which the room is unlocked, and passes on what the player does there. The trigger volume on its object
    is the room's activity zone: the room asks to be active while the camera's pivot is inside.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/pointer/Colliders.h"
#include "engine/pointer/PointerHandlers.h"
#include "game/gym/rooms/CannotExpandReason.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/gym/world/FeatureOpener.h"
#include "game/player/skip/TimerIcon.h"
#include "game/ui/overhead/ActionIcon.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

class GlobalViewData;
class Room;
class RoomView;
namespace Signals {
class SwitchGlobalViewSignal;
class WindowWithOptionsRequest;
}

enum class ExpandAvailabilityState { None, ExpandAvailable, ExpandPending, ExpandComplete };

/*  Switches one view on and off. On the map all views are off, and it remembers what its own will be afterwards.  */
class RoomActivator : public Object {
public:
    Handle<RoomView> view;
    void SetActiveState(bool active);

private:
    void OnInjected() override;
    void OnGlobalViewSwitched(bool isGlobalViewEnabled);

    Inject<GlobalViewData> globalViewData{this};
    Inject<Signals::SwitchGlobalViewSignal> switchGlobalView{this};
    bool isActiveBehindGlobalView_ = false;
};

class RoomView : public MediatedView,
                 public IRoomView,
                 public IVolumeListener,
                 public IPointerClick,
                 public IPointerDown,
                 public IPointerUp {
public:
    // For its presenter.
    Question<bool(RoomType)> transitionToRoomCheckRequest, prepareToExpandRequest;
    Event<RoomType, int> roomUnlockRequest;  /* of that stage; -1 is the next one */
    Event<RoomType, int> startExpandRequest; /* by the block of that number */
    Event<RoomType, CannotExpandReason> onCannotExpand;
    Event<RoomType> activateRoomRequest, deactivateRoomRequest;
    Event<PointerData&, RoomType> floorPointerClickEvent, floorPointerDownEvent, floorPointerUpEvent; /* while active */
    Event<RoomType> tappedBesideFloor; /* on a wall, or on anything while not active */
    Event<IRoomView&> onRoomActivatedEvent, onRoomDeactivatedEvent;

    bool IsReady() const override { return true; }
    bool IsActivated() const override { return activated_; }
    RoomConductor& GetRoomConductor() const override;
    RoomType GetRoomType() const override;
    const std::string& RoomName() const override;
    SceneObject& RoomObject() const override { return GetObject(); }
    DisplayMode ActorsDisplayMode() const override;
    /*  Its child "home_look", else the middle of its floor.  */
    Vector3 HomeFocusPosition() const override;
    PlacementInRoom FindFreeSpaceForEquipment(const IEquipmentActor& actor,
                                              FindPlacementOptions options) const override;

    RoomActivator& Activator() const { return *activator; }
    bool IsCameraInside() const { return activeRoomTriggersCount_ > 0; }
    /*  Only its activator calls this.  */
    void SetActiveState(bool state);
    void StartTransitionToRoom(std::function<void(bool)> onComplete = {}) override;
    bool ShowAt(const Vector3& place, ScreenHalf half, std::function<void(bool)> onComplete = {}) const override;

    // Growing.
    int ExpandLevel() const { return expandLevel_; }
    /*  The player asks for that stage of the room, or for the next one.  */
    void RequestUnlock(int desiredExpandLevel = -1) { roomUnlockRequest(GetRoomType(), desiredExpandLevel); }
    virtual void SetNewSize(const Room& room, bool animate);
    /*  The process is the wait of a pending unlock.  */
    virtual void SetExpandAvailableState(ExpandAvailabilityState state, ITimedProcess* timedProcess);
    /*  What a tap on its icon does.  */
    virtual void StartExpand() = 0;
    /*  Both are called around an offer: before a block is offered, and when the offer has ended without a purchase.  */
    virtual bool CheckForExpandStart(int /*blockIndex*/) { return true; }
    virtual void ExpandEnded() {}
    virtual void TransitionToUnlockedRoom() { StartTransitionToRoom(); }
    void ShowLockedView(std::string message);

protected:
    void OnWake() override;
    /*  Shows and hides what depends on the room's state or size.  */
    virtual void UpdateActiveRoomToggles(bool state);
    virtual std::optional<WindowType> LockedWindowType() const { return std::nullopt; }
    /*  What its icons hang over; they are not seen without one.  */
    virtual const SceneObject* IconAttachment() const { return GetObject().Child("icon_attachment"); }

    static void TransitionCameraTo(const Vector3& position, std::function<void(bool)> onComplete = {});
    ExpandAvailabilityState ExpandState() const { return expandAvailabilityState_; }

    Setting<std::string> inactiveTint{this, "inactiveTint"}; /* for its unlock toggles */

private:
    struct ToggleInfo {
        Handle<SceneObject> gameObject;
        bool invert = false; /* shown while the room is not active */
        static void Describe(RecordType& record);
        void Remap(const Copies& copies) { gameObject = copies.Of(gameObject); }
    };

    void OnTriggerEnter(Collider&) override;
    void OnTriggerExit(Collider&) override;
    void OnPointerClick(PointerData& data) override;
    void OnPointerDown(PointerData& data) override { TellOfFloor(floorPointerDownEvent, data); }
    void OnPointerUp(PointerData& data) override { TellOfFloor(floorPointerUpEvent, data); }
    /*  False if it was pressed elsewhere, or the room is not active.  */
    bool TellOfFloor(Event<PointerData&, RoomType>& event, PointerData& data) const;

    void MakeIcons();
    void AttachIcons() const;
    void OnPendingExpandIconTimerComplete() {
        SetExpandAvailableState(ExpandAvailabilityState::ExpandComplete, nullptr);
    }

    Setting<bool> hideActorsWhenInactive{this, "hideActorsWhenInactive"};
    Setting<std::vector<ToggleInfo>> activeRoomToggles{this, "activeRoomToggles"};
    Setting<OverheadIconPrefab> expandOverheadIcon{this, "expandOverheadIcon"};
    Setting<OverheadIconPrefab> expandPendingOverheadIcon{this, "expandPendingOverheadIcon"};
    Setting<std::vector<std::string>> expandAvailableIcons{this, "expandAvailableIcons"}; /* by expand level */
    Setting<std::string> expandCompleteIcon{this, "expandCompleteIcon"};

    Inject<RoomActivator> activator{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};

    SingleActionIcon::Holder expandIcon_;
    TimerIcon::Holder pendingIcon_;
    ExpandAvailabilityState expandAvailabilityState_ = ExpandAvailabilityState::None;
    int expandLevel_ = 0, activeRoomTriggersCount_ = 0;
    bool activated_ = false;
};

/*  Null if the scene has no such room.  */
RoomView* FindRoomView(const std::vector<Handle<RoomView>>& views, RoomType type);

/*  A room that is locked or open as a whole.  */
class FixedSizeRoomView : public RoomView {
public:
    void StartExpand() override;

private:
    void UpdateActiveRoomToggles(bool state) override;
    std::optional<WindowType> LockedWindowType() const override;
};

/*  A room that grows by one part for each level. The root of a part has the children "unlock_look", to which the camera
    goes when the part opens, and "icon_attachment", over which the next part is offered.  */
class LinearExpandRoomView : public RoomView {
public:
    void SetNewSize(const Room& room, bool animate) override;
    void StartExpand() override;
    void TransitionToUnlockedRoom() override;

private:
    void UpdateActiveRoomToggles(bool state) override;
    std::optional<WindowType> LockedWindowType() const override;
    const SceneObject* IconAttachment() const override { return ChildOfCurrentPart("icon_attachment"); }
    const SceneObject* ChildOfCurrentPart(std::string_view name) const;

    Setting<std::vector<std::string>> partRoots{this, "partRoots"}; /* names of its children */
};

/*  Where a part of a room is still to be built. A tap on it asks for that part.  */
class RoomSite : public FeatureOpener {
    void OnClick() override;

    Setting<int> stage{this, "stage"}; /* from 1 */
};

}
