/*
 * Joins the room logic and the room views. On waking, the presenter collects the views below
 * "_Rooms" and listens to them; Subscribe then switches them all off and follows the manager. A
 * camera entering a zone is reported to the logic, and only the event that comes back sets
 * activeView_ and switches the view on. RoomsPresenterGame adds growth, selections, HUD modes and
 * the back key for the player's own gym, while RoomsPresenterDemo lets him look around a friend's.
 * Each of them decides for itself which rooms may be entered.
 */
#include "game/gym/rooms/view/RoomsPresenter.h"

#include "engine/objects/World.h"
#include "engine/pointer/PointerSystem.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/persons/Selections.h"
#include "game/gym/rooms/Room.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/gym/rooms/RoomSignals.h"
#include "game/gym/rooms/view/FloorClickedInteractionEvent.h"
#include "game/gym/rooms/view/RoomGrowth.h"
#include "game/gym/rooms/view/RoomView.h"
#include "game/player/profile/IPlayerProfileInteractionProvider.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/input/TouchSignals.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

namespace {
constexpr std::pair<RoomType, HUDMode> hudModesOfRooms[] = {{RoomType::Club, HUDMode::Club},
                                                            {RoomType::SportClub, HUDMode::SportClub},
                                                            {RoomType::JuiceBar, HUDMode::JuiceBar},
                                                            {RoomType::JuiceCafe, HUDMode::JuiceCafe}};

/*  The camera changes rooms in edit mode on its way to a sport machine that is being bought. The HUD then stays the
    editor's, and the room's mode is the one to which it returns.  */
void SetHudModeOfRoom(HUDMode mode) {
    HUD::HudModeSelectStrategy& modes = GUIRoot::Hud().ModeSelectStrategy();
    modes.TryToBlatanlySetHudModeTo(mode);
    if (GUIRoot::Windows().states.inEditMode) modes.TryToBlatanlySetHudModeTo(HUDMode::Editing);
}
}

void RoomsPresenterBase::OnWake() {
    // Bound before the search, so the provider can be had even in a scene without rooms; views_ is
    // then empty and lookups return null.
    binder->Bind<IClubInteractionProvider>().To(*this);
    const auto root = World::Find("_Rooms");
    if (!root) return Debug::LogError("[Rooms] The scene has no object \"_Rooms\"");
    for (RoomView* const view : root->GetAllBelow<RoomView>(Among::All)) ListenTo(*views_.emplace_back(view));
}

void RoomsPresenterBase::ListenTo(RoomView& view) {
    view.activateRoomRequest.Add(this, [this](RoomType type) { logic->ActivateRoom(type); });
    view.deactivateRoomRequest.Add(this, &RoomsPresenterBase::OnDeactivateRoomRequest);
    // The subclass answers this one. The view's StartTransitionToRoom and the presenter's ShowRoom
    // thus follow the same rule.
    view.transitionToRoomCheckRequest.Add(this, &RoomsPresenterBase::OnTransitionToRoomCheckRequest);
    view.floorPointerClickEvent.Add(this, &RoomsPresenterBase::OnFloorPointerClick);
    view.floorPointerDownEvent.Add(this, [this](PointerData& data, RoomType type) { onFloorPointerDown(data, type); });
    view.floorPointerUpEvent.Add(this, [this](PointerData& data, RoomType type) { onFloorPointerUp(data, type); });
    view.onRoomActivatedEvent.Add(this, [this](IRoomView& room) { onRoomActivatedEvent(room); });
    view.onRoomDeactivatedEvent.Add(this, [this](IRoomView& room) { onRoomDeactivatedEvent(room); });
}

void RoomsPresenterBase::Subscribe(IRoomManager& manager) {
    // Brings toggles, roofs and walls into the inactive state, however the scene was saved. It
    // comes before the manager's events are followed, so that it cannot switch off a room
    // activated through them.
    for (const Handle<RoomView>& view : views_) view->Activator().SetActiveState(false);
    manager.onRoomActivatedEvent.Add(this, &RoomsPresenterBase::OnRoomActivatedEvent);
    manager.onRoomDeactivatedEvent.Add(this, &RoomsPresenterBase::OnRoomDeactivatedEvent);
    // The neighbour is optional; without it the style is simply not updated when equipment is
    // destroyed.
    if (const auto equipment = Neighbour<IEquipmentInteractionProvider>())
        equipment->onEquipmentDestroyed.Add(this, [this](int) { UpdateStyle(); });
}

std::vector<IRoomView*> RoomsPresenterBase::Rooms() const {
    std::vector<IRoomView*> rooms;
    for (const Handle<RoomView>& view : views_)
        if (view) rooms.push_back(view.Get());
    return rooms;
}

RoomView* RoomsPresenterBase::FindView(RoomType type) const { return FindRoomView(views_, type); }
IRoomView* RoomsPresenterBase::ActiveRoom() const { return activeView_.Get(); }
IRoomView* RoomsPresenterBase::GetRoomOfType(RoomType type) const { return FindView(type); }

IRoomView* RoomsPresenterBase::GetRoom(std::string_view roomName) const {
    for (const Handle<RoomView>& view : views_)
        if (view && view->RoomName() == roomName) return view.Get();
    return nullptr;
}

bool RoomsPresenterBase::TransitionToRoomRequest(std::string_view roomName, std::function<void(bool)> onComplete) {
    IRoomView* const view = GetRoom(roomName);
    // The return value says only that the room exists. Whether the camera gets there is told
    // through onComplete: for a locked room that refuses, the function returns true and onComplete
    // receives false.
    if (view)
        view->StartTransitionToRoom(std::move(onComplete));
    else if (onComplete)
        onComplete(false);
    return view != nullptr;
}

std::vector<RoomSetupData> RoomsPresenterBase::RoomsSetupDataInfo() const {
    std::vector<RoomSetupData> setups;
    for (const IRoomView* const view : Rooms()) setups.push_back(view->GetRoomConductor().roomSetupData());
    return setups;
}

void RoomsPresenterBase::SetSize(const Room& room, bool animate) {
    RoomView* const view = FindView(room.Type());
    if (!view) return;
    // The view takes the new size first, so that listeners to the resize event already find the
    // new grid and level. A room without a view raises no event.
    view->SetNewSize(room, animate);
    onRoomResizedEvent(*view);
}

void RoomsPresenterBase::UpdateStyle() { styleUpdated->Dispatch(); }

bool RoomsPresenterBase::IsNextStageInReach(const Room& room) const {
    // What is compared is a level of the player, not a stage of the room. If 12 is needed, level
    // 11 is too low and 12 is enough; a negative value means that no stage is in reach.
    const int needed = room.GetNextExpandLevel();
    return needed >= 0 && playerProfile->OwnLevel() >= needed;
}

void RoomsPresenterBase::ShowRoom(RoomType type) {
    constexpr float zoom = 0.6f;
    // The check stands last because it may open the room, which must not happen if the room is
    // active already. Unlike StartTransitionToRoom, a refusal here does nothing and offers no
    // unlock. The scene must have a room of this type.
    if (!GetRoomOfType(type)->IsActivated() && OnTransitionToRoomCheckRequest(type))
        IGameCamera::Instance()->Animate(
            {.position = GetRoomOfType(type)->HomeFocusPosition(), .zoom = zoom, .interruptable = true});
}

/*  Two rooms may lie so close to each other that the camera has been in the zone of the other one all the time.  */
void RoomsPresenterBase::OnDeactivateRoomRequest(RoomType type) {
    // The old room is given up before the other one is activated, as OnRoomActivatedEvent warns if
    // it still finds an active room. The view has lowered its count before asking, so a room whose
    // zone the camera has just left is not found again by the search.
    logic->DeactivateRoomRequest(type);
    const auto other = std::ranges::find_if(views_, [](const auto& view) { return view && view->IsCameraInside(); });
    if (other != views_.end()) logic->ActivateRoom((*other)->GetRoomType());
}

void RoomsPresenterBase::OnRoomActivatedEvent(RoomType type) {
    if (activeView_ && activeView_->GetRoomType() != type)
        Debug::LogWarning("Trying to activate room while another room is still active (old room: {0}, new room: {1})!",
                          activeView_->RoomName(), NameOf(type));
    // Set before the view is switched on, because that raises the view's own event, and its
    // listeners should find the new room in ActiveRoom. Deactivation likewise empties it first.
    activeView_ = FindView(type);
    if (activeView_) activeView_->Activator().SetActiveState(true);
}

void RoomsPresenterBase::OnRoomDeactivatedEvent(RoomType type) {
    activeView_ = nullptr;
    if (const RoomView* const view = FindView(type)) view->Activator().SetActiveState(false);
}

void RoomsPresenterBase::OnFloorPointerClick(PointerData& data, RoomType type) {
    // The cell is worked out before any listener runs, so it belongs to the press as it arrived.
    const RoomCoordinates cell = FindView(type)->GetRoomConductor().WorldToCell(data.press.point);
    onFloorPointerClick(data, type);
    interactionHub->ReceiveEvent(FloorClickedInteractionEvent(type, cell, &data));
}

// ------------------------------------------------------------------------------------------------ the player's own gym

RoomsPresenterGame::RoomsPresenterGame() = default;
// Defaulted in this file, where RoomGrowth, the type behind growth_, is fully known.
RoomsPresenterGame::~RoomsPresenterGame() = default;

void RoomsPresenterGame::Subscribe(IRoomManager& manager) {
    RoomsPresenterBase::Subscribe(manager);
    // RoomGrowth shares the views collected in OnWake, so this has to run after it. Its injected
    // fields are filled only by the call that follows, and OfferNextStage may be used only from
    // then on.
    growth_ = Make<RoomGrowth>(views_, *Neighbour<IPlayerProfileInteractionProvider>());
    binder->Inject(*growth_);
    for (const Handle<RoomView>& view : views_) view->tappedBesideFloor.Add(this, &RoomsPresenterGame::OnTapOnRoom);
    userTappedOnScreen->AddListener(this, &RoomsPresenterGame::OnTap);
    switchGlobalView->AddListener(this, &RoomsPresenterGame::OnGlobalViewSwitched);
}

void RoomsPresenterGame::OnTap(const Gesture&) {
    if (PointerSystem::Current().WasLastPressIdle()) OnTapBeside();
}

void RoomsPresenterGame::OnTapBeside() {
    // A blocking tutorial may depend on what is selected, so a tap leaves it selected.
    if (logicTutorial->IsAnyBlockingTutorialRunning()) return;
    selections->EndAll();
}

/*  The player has tapped a wall, or a room that he is not in. A tap that puts nothing away leads there.  */
void RoomsPresenterGame::OnTapOnRoom(RoomType type) {
    // Read before OnTapBeside, which ends the selections. Asked afterwards, it would be false, and
    // the tap that puts a selection away would also move the camera.
    const bool hasSelection = selections->HasAny();
    OnTapBeside();
    if (!hasSelection && !GUIRoot::Windows().TopWindow() && !GUIRoot::Windows().states.inEditMode) ShowRoom(type);
}

/*  From everywhere else, as from the juice bar, the map or the headquarters, the key leads back to the club: to the view
    with which the game begins.  */
bool RoomsPresenterGame::OnBackKey() {
    // False leaves the key to others, which happens only when the club is already active. In the
    // remaining cases it counts as used, even if a tutorial or a refusal keeps the camera where it
    // is.
    if (GetRoomOfType(RoomType::Club)->IsActivated()) return false;
    const bool mayBeWhereALessonLedHim = logicTutorial->IsTutorialRunning<Object>();
    if (mayBeWhereALessonLedHim || !OnTransitionToRoomCheckRequest(RoomType::Club)) return true;
    CameraController& camera = *CameraController::Instance();
    camera.Animate({.position = camera.Settings().lookAt, .zoom = camera.Settings().startZoom, .interruptable = true});
    return true;
}

void RoomsPresenterGame::OnRoomActivatedEvent(RoomType type) {
    RoomsPresenterBase::OnRoomActivatedEvent(type);
    // A room that is not in the table leaves the HUD mode as it is.
    for (const auto& [room, mode] : hudModesOfRooms)
        if (room == type) SetHudModeOfRoom(mode);
}

/*  The offer of a block at the edge of the club stays, although it has drawn the camera out of the room; and so does a
    window that is only about to appear, which may be that of a new level.  */
void RoomsPresenterGame::OnRoomDeactivatedEvent(RoomType type) {
    RoomsPresenterBase::OnRoomDeactivatedEvent(type);
    // Clears the mode of the room just left, so that none remains between two rooms; the next
    // activation sets its own. In edit mode the helper puts Editing back on top.
    SetHudModeOfRoom(HUDMode::None);
    const WindowType open = GUIRoot::Windows().GetCurrentType();
    if (open != WindowTypes::NoWindow() && open != WindowTypes::BuyWithResources()) GUIRoot::Windows().OnShowDefault();
}

/*  Beside these lists the player can go on zooming, but on the map they would lead him to nobody whom he can see.  */
void RoomsPresenterGame::OnGlobalViewSwitched(bool isGlobalViewEnabled) {
    const WindowType open = GUIRoot::Windows().GetCurrentType();
    const bool isListOfPeople = open == WindowTypes::VisitorQuests() || open == WindowTypes::SportsmansList();
    if (isGlobalViewEnabled && isListOfPeople) GUIRoot::Windows().OnShowDefault();
}

// Works only after Subscribe, which makes growth_.
void RoomsPresenterGame::OfferNextStage(RoomType type) { growth_->OfferNextStage(logic->Get(type)); }

/*  A room whose builders have finished opens as the player goes there.  */
bool RoomsPresenterGame::OnTransitionToRoomCheckRequest(RoomType type) {
    // Asked first, so that during a blocking tutorial even an open room is refused.
    if (logicTutorial->IsAnyBlockingTutorialRunning()) return false;
    Room& room = logic->Get(type);
    if (room.ExpandLevel() > 0) return true;
    // A locked room passes only if the player's level suffices, the wait can be skipped and no
    // time is left. With level 5 needed, a player at 7 gets in at 0 remaining, but not at 30; the
    // view then turns the refusal into an unlock request.
    if (!IsNextStageInReach(room) || !room.Skippable() || room.TimeLeft() > 0) return false;
    // Opening runs on by itself and its result is not awaited: the answer is true at once, and the
    // camera may set off before the room's level has risen. Asking this question can therefore
    // change the room, so it belongs only where the player really wants to go.
    room.TrySkipAsync().Detach();
    return true;
}

// ------------------------------------------------------------------------------------------------------ a friend's gym

void RoomsPresenterDemo::Subscribe(IRoomManager& manager) {
    RoomsPresenterBase::Subscribe(manager);
    // Heard once only, so pressing the button again does not start the return a second time.
    backButtonClicked->AddOnce(this, &RoomsPresenterDemo::GoHome);
    // Taps go straight to ShowRoom, without the checks for selections, windows and edit mode that
    // the player's own gym makes.
    for (const Handle<RoomView>& view : views_) view->tappedBesideFloor.Add(this, &RoomsPresenterDemo::ShowRoom);
}

void RoomsPresenterDemo::GoHome() {
    GUIRoot::Hud().ShowAll(false);
    restoreLiftora->Dispatch();
}

bool RoomsPresenterDemo::OnTransitionToRoomCheckRequest(RoomType type) {
    const Room& room = logic->Get(type);
    // Looking is freer than playing: locked rooms may be visited too, and nothing is opened by it.
    // Only a locked sport club is held back until the player's own level reaches the one needed:
    // if that is 20, a player at 15 is refused.
    return room.ExpandLevel() > 0 || type != RoomType::SportClub || IsNextStageInReach(room);
}

}
