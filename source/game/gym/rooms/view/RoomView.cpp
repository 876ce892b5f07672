/*
 * Turns what happens to a room in the scene into events for its presenter, and the presenter's
 * decisions into what is seen. The camera entering or leaving the trigger volume only raises a
 * request; the room becomes active when SetActiveState is called through its activator, which
 * holds it back while the map is shown. Growth arrives by SetNewSize and SetExpandAvailableState,
 * which store the level and state that the toggles, the icons and StartExpand read. A tap on an
 * icon runs StartExpand, which moves the camera or raises an unlock request.
 */
#include "game/gym/rooms/view/RoomView.h"

#include "engine/drawing/ModelInstance.h"
#include "engine/interface/Rectangle.h"
#include "engine/records/RecordType.h"
#include "game/core/framework/Debug.h"
#include "game/gym/building/AutoHider.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/camera/GlobalViewData.h"
#include "game/gym/equipment/IEquipmentActor.h"
#include "game/gym/rooms/Room.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/gym/rooms/view/UnlockToggles.h"
#include "game/ui/dialogs/FeatureLockedWindow.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void RoomActivator::OnInjected() { switchGlobalView->AddListener(this, &RoomActivator::OnGlobalViewSwitched); }

void RoomActivator::SetActiveState(bool active) {
    // Stored even while the map is shown, because OnGlobalViewSwitched restores the view from it:
    // a room activated behind the map lights up only when the map closes.
    isActiveBehindGlobalView_ = active;
    if (!globalViewData->IsGlobalViewEnabled()) view->SetActiveState(active);
}

void RoomActivator::OnGlobalViewSwitched(bool isGlobalViewEnabled) {
    // The handle is empty until the view's OnWake fills it, so a switch before that is passed
    // over.
    if (view) view->SetActiveState(isActiveBehindGlobalView_ && !isGlobalViewEnabled);
}

void RoomView::ToggleInfo::Describe(RecordType& record) {
    record.Field("gameObject", &ToggleInfo::gameObject);
    record.Field("invert", &ToggleInfo::invert);
}

void RoomView::OnWake() { activator->view = this; }

RoomConductor& RoomView::GetRoomConductor() const { return *GetObject().Get<RoomConductor>(); }
RoomType RoomView::GetRoomType() const { return GetRoomConductor().roomSetupData().roomType; }
const std::string& RoomView::RoomName() const { return GetRoomConductor().roomSetupData().name; }

DisplayMode RoomView::ActorsDisplayMode() const {
    if (activated_) return DisplayMode::ShowActorAndOverheadUI;
    return hideActorsWhenInactive() ? DisplayMode::Hidden : DisplayMode::ShowActorOnly;
}

Vector3 RoomView::HomeFocusPosition() const {
    if (const SceneObject* const look = GetObject().Child("home_look")) return look->transform.Position();
    const RoomConductor& conductor = GetRoomConductor();
    // Halfway between the world points of the zero cell and of the room's size, so the focus moves
    // as the room grows.
    return Mix(conductor.CellToWorld({}), conductor.CellToWorld(conductor.RoomSize()), 0.5f);
}

PlacementInRoom RoomView::FindFreeSpaceForEquipment(const IEquipmentActor& actor, FindPlacementOptions options) const {
    const PlacementGrid& grid = GetRoomConductor().grid;
    // Without a wish of the caller the search starts from the far end of the grid. The options are
    // a copy, so the caller's stay as they were.
    if (!options.startingSearchPosition) options.startingSearchPosition = grid.Size();
    if (!actor.WallMounted()) return grid.FindFreeSpace(actor.Size(), options, /*margin=*/1);
    return grid.FindFreeSpaceOnWall(actor.Size(), actor.WallSize(), actor.WallSizeWithMargin(), options,
                                    actor.OccupiesFloorSpace());
}

// -------------------------------------------------------------------------------------------------------- being active

void RoomView::SetActiveState(bool state) {
    // The new state is stored first, since AttachIcons reads activated_. Toggles and icons are set
    // again even if nothing changed, which lets the first call with false bring the scene into
    // line; the events are raised only on a real change.
    const bool changes = std::exchange(activated_, state) != state;
    UpdateActiveRoomToggles(state);
    AttachIcons();
    if (changes) (state ? onRoomActivatedEvent : onRoomDeactivatedEvent)(*this);
}

void RoomView::UpdateActiveRoomToggles(bool state) {
    // A plain toggle is shown while active (true != false), an inverted one while inactive (false
    // != true).
    for (const ToggleInfo& toggle : activeRoomToggles())
        if (toggle.gameObject) toggle.gameObject->SetActive(state != toggle.invert);
    for (SceneObject* const roof : GetObject().WithTag("RoomRoof")) roof->SetActive(!state);
    for (const SceneObject* const wall : GetObject().WithTag("RoomWall")) {
        if (const auto hider = wall->Get<AutoHider>()) hider->SetEnabled(state);
        const auto model = wall->Get<ModelInstance>();
        model->Hide("roof", state);
        model->indoors.Set(state);
    }
}

void RoomView::OnTriggerEnter(Collider&) {
    // Overlaps are counted, not just noted. If a second collider enters before the first has left,
    // the count goes 1, 2, 1 and nothing is asked; only the steps from 0 to 1 and from 1 to 0
    // raise requests.
    if (activeRoomTriggersCount_++ == 0) activateRoomRequest(GetRoomType());
}

void RoomView::OnTriggerExit(Collider&) {
    if (--activeRoomTriggersCount_ == 0) deactivateRoomRequest(GetRoomType());
}

void RoomView::OnPointerClick(PointerData& data) {
    if (!TellOfFloor(floorPointerClickEvent, data)) tappedBesideFloor(GetRoomType());
}

bool RoomView::TellOfFloor(Event<PointerData&, RoomType>& event, PointerData& data) const {
    // Judged by the object that was pressed. In an inactive room even the floor does not count, so
    // OnPointerClick reports such a click as one beside the floor.
    const bool isOnFloor = activated_ && data.press.IsValid() && data.press.object->tag == "RoomFloor";
    if (isOnFloor) event(data, GetRoomType());
    return isOnFloor;
}

void RoomView::StartTransitionToRoom(std::function<void(bool)> onComplete) {
    // The answer may have an effect: the presenter of the player's own gym opens a finished room
    // while answering. On a refusal the wish to go there becomes a request for the next stage, and
    // the caller hears false at once.
    if (transitionToRoomCheckRequest(GetRoomType()))
        return TransitionCameraTo(HomeFocusPosition(), std::move(onComplete));
    RequestUnlock();
    if (onComplete) onComplete(false);
}

void RoomView::TransitionCameraTo(const Vector3& position, std::function<void(bool)> onComplete) {
    CameraController::Instance()->CenterCameraOn(position, std::move(onComplete), /*ignoreOldCallback=*/false,
                                                 /*interruptable=*/true);
}

bool RoomView::ShowAt(const Vector3& place, ScreenHalf half, std::function<void(bool)> onComplete) const {
    const HUD& hud = GUIRoot::Hud();
    const SceneObject& middle = half == ScreenHalf::Left ? *hud.focusPointLeft025() : *hud.focusPointRight025();
    const Vector2 screenPoint = middle.GetRectangle()->AnchorMin();
    CameraController& camera = *CameraController::Instance();
    const Box floor = GetRoomConductor().Floor();
    // The camera aims beside the place by the offset of the chosen anchor, so that the place does
    // not end up in the middle of the screen. The clamp below keeps the target over the floor: if
    // the floor ends at x = 20 and 23 is wanted, the camera goes to 20 and the place stands off
    // the anchor.
    const Vector3 wanted = place + camera.GetWorldOffsetForNormalizedScreenPoint(screenPoint);
    return camera
        .Animate({.position = glm::clamp(wanted, floor.least, floor.most),
                  .onComplete = std::move(onComplete),
                  .returns = true})
        .has_value();
}

// ------------------------------------------------------------------------------------------------------------- growing

void RoomView::SetNewSize(const Room& room, bool) {
    // Size and level come before the toggles, because the subclasses read ExpandLevel in
    // UpdateActiveRoomToggles. Going back to None hides the icons and also makes a following
    // ExpandAvailable count as a change; otherwise the icon would keep the picture of the old
    // level.
    GetRoomConductor().SetCurrentSize(room.CurrentSize());
    expandLevel_ = room.ExpandLevel();
    UpdateActiveRoomToggles(activated_);
    SetExpandAvailableState(ExpandAvailabilityState::None, nullptr);
}

void RoomView::SetExpandAvailableState(ExpandAvailabilityState state, ITimedProcess* timedProcess) {
    using enum ExpandAvailabilityState;
    // A repeated state ends here, so a different process passed while the room is already pending
    // is not taken over.
    if (std::exchange(expandAvailabilityState_, state) == state) return;
    // Icons are made on the first change of state for which there is something to hang them over.
    // Without them the state is still kept, and StartExpand goes by it.
    if (!expandIcon_ && IconAttachment()) MakeIcons();
    if (!expandIcon_ || !pendingIcon_) return;

    AttachIcons();
    expandIcon_.SetActive(state == ExpandAvailable || state == ExpandComplete);
    pendingIcon_.SetActive(state == ExpandPending);
    const std::vector<std::string>& pictures = expandAvailableIcons();
    // The last picture serves all higher levels: with three pictures, level 1 takes index 1 and
    // level 5 takes index 2. With an empty list the sprite is left alone.
    if (state == ExpandAvailable && !pictures.empty())
        expandIcon_->SetIconSprite(pictures[std::min(static_cast<size_t>(expandLevel_), pictures.size() - 1)]);
    if (state == ExpandComplete) expandIcon_->SetIconSprite(expandCompleteIcon());
    // ExpandPending needs a process, which is dereferenced here; the other states may come with
    // null. When the timer ends, the view goes to ExpandComplete by itself, without waiting for
    // the presenter.
    if (state == ExpandPending)
        pendingIcon_->SetData(*timedProcess, {this, &RoomView::OnPendingExpandIconTimerComplete});
}

void RoomView::MakeIcons() {
    expandIcon_.Instantiate(expandOverheadIcon(), this, /*isPersistent=*/true);
    pendingIcon_.Instantiate(expandPendingOverheadIcon(), this, /*isPersistent=*/true);
    if (expandIcon_) expandIcon_->OnClick().Add(this, &RoomView::StartExpand);
    if (pendingIcon_) pendingIcon_->SetOnClick(this, &RoomView::StartExpand);
}

/*  A locked room always shows its icons, one that is open only while the player is in it.  */
void RoomView::AttachIcons() const {
    // Looked up anew at each call, because in a room that grows by parts it changes with the
    // level. Without an attachment the provider is built on the room's own object, but disabled.
    const SceneObject* const attachment = IconAttachment();
    for (const Handle<OverheadUIIcon>& icon : {expandIcon_.icon, pendingIcon_.icon}) {
        if (!icon) continue;
        icon->SetWorldPositionProvider(Make<DynamicWorldPositionProvider>(attachment ? *attachment : GetObject()));
        icon->WorldPositionProvider()->SetProviderEnabled(attachment && (activated_ || expandLevel_ == 0));
    }
}

void RoomView::ShowLockedView(std::string message) {
    const std::optional<WindowType> window = LockedWindowType();
    if (!window)
        return Debug::LogWarning("No 'Locked View' set for RoomView {0}. Message: '{1}'.", GetObject().Name(), message);
    windowWithOptionsRequest->Dispatch(*window, std::make_shared<FeatureLockedWindowOptions>(std::move(message)));
}

// ---------------------------------------------------------------------------------------------------- the simple kinds

RoomView* FindRoomView(const std::vector<Handle<RoomView>>& views, RoomType type) {
    for (const Handle<RoomView>& view : views)
        if (view && view->GetRoomType() == type) return view.Get();
    return nullptr;
}

void FixedSizeRoomView::StartExpand() {
    // Only a locked room with something to offer reacts; once it is open, there is no further
    // stage to ask for. The transition itself then decides between going there and asking for the
    // unlock.
    if (ExpandState() != ExpandAvailabilityState::None && ExpandLevel() == 0) StartTransitionToRoom();
}

void FixedSizeRoomView::UpdateActiveRoomToggles(bool state) {
    RoomView::UpdateActiveRoomToggles(state);
    for (auto* const toggle : GetObject().GetAllBelow<FixedSizeUnlockToggle>(Among::All))
        toggle->SetToggleState(ExpandLevel() > 0, state, inactiveTint());
}

std::optional<WindowType> FixedSizeRoomView::LockedWindowType() const {
    if (GetRoomType() != RoomType::JuiceBar) return std::nullopt;
    return WindowTypes::JuiceBarLocked();
}

/*  The cells of all further parts are locked.  */
void LinearExpandRoomView::SetNewSize(const Room& room, bool animate) {
    RoomConductor& conductor = GetRoomConductor();
    // Level 0 counts as one part, so the first part's cells are free even before it is built. With
    // a step of 6 and a largest size of 18 by 10, level 2 gives 12: columns 12 to 17 are locked.
    const int built = std::max(1, room.ExpandLevel()) * conductor.roomSetupData().expandStepOrBlockSize;
    const RoomCoordinates size = conductor.roomSetupData().MaxSizeInCells();
    // Everything is freed before the rest is locked, so the result depends on the current level
    // alone and not on earlier calls.
    conductor.grid.ChangeSectorAvailability({}, size, /*isLocked=*/false);
    conductor.grid.ChangeSectorAvailability({built, 0}, {size.x - built, size.y}, /*isLocked=*/true);
    RoomView::SetNewSize(room, animate);
}

void LinearExpandRoomView::StartExpand() {
    if (ExpandState() == ExpandAvailabilityState::None) return;
    // In an open room the icon stands for the next part, so it is requested straight away. A
    // locked room is visited first, and the request follows only if the visit is refused.
    ExpandLevel() > 0 ? RequestUnlock() : StartTransitionToRoom();
}

void LinearExpandRoomView::TransitionToUnlockedRoom() {
    const SceneObject* const look = ChildOfCurrentPart("unlock_look");
    look ? TransitionCameraTo(look->transform.Position()) : StartTransitionToRoom();
}

void LinearExpandRoomView::UpdateActiveRoomToggles(bool state) {
    RoomView::UpdateActiveRoomToggles(state);
    for (auto* const toggle : GetObject().GetAllBelow<LinearExpandToggle>(Among::All))
        toggle->SetToggleState(ExpandLevel(), state, inactiveTint());
}

std::optional<WindowType> LinearExpandRoomView::LockedWindowType() const { return WindowTypes::SportClubLocked(); }

const SceneObject* LinearExpandRoomView::ChildOfCurrentPart(std::string_view name) const {
    // A locked room has no current part, so the child is sought directly below the room. From
    // level 1 on the part is one less than the level: level 2 looks below the second name in
    // partRoots. A level beyond the list gives null, which disables the icons and sends the camera
    // to the home position.
    if (ExpandLevel() < 1) return GetObject().Child(name);
    const auto part = static_cast<size_t>(ExpandLevel() - 1);
    return part < partRoots().size() ? GetObject().Child(Format("{0}/{1}", partRoots()[part], name)) : nullptr;
}

void RoomSite::OnClick() {
    // A site has to stand somewhere below its RoomView, to which it passes the tap.
    RoomView& room = *GetObject().GetAbove<RoomView>();
    // While nothing is open, whichever part is tapped, the first one is to be built.
    room.RequestUnlock(room.ExpandLevel() > 0 ? stage() : -1);
}

}
