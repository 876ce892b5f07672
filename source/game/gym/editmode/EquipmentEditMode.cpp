/*
 * Lets the player move, turn, confirm or sell a piece of equipment in the gym, and try where a
 * purchase would stand. A long press leads through PrepareToEditJob to an edit request, a purchase
 * through StartPreview; SetEditMode switches the gym over. From then on editedEquipment_ is the
 * piece in hand, and editingStartDelta_ is set while a finger drags it: Grab sets it, OnUpdate
 * calls Drag, LetGo clears it. A preview ends in two steps, FinishPreview for the answer and
 * EndPreview for the actor.
 */
#include "game/gym/editmode/EquipmentEditMode.h"

#include "engine/drawing/Camera.h"
#include "engine/pointer/Collider.h"
#include "engine/pointer/Gestures.h"
#include "engine/pointer/Picking.h"
#include "engine/pointer/PointerInput.h"
#include "engine/pointer/PointerSystem.h"
#include "engine/pointer/Raycaster.h"
#include "game/core/audio/Sound.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/equipment/view/EquipmentLook.h"
#include "game/gym/equipment/view/PresentationEquipmentManagerGame.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/input/TouchSignals.h"
#include "game/ui/overhead/OverheadUIManager.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
/*  Farther out the camera shows the map, where nobody sees what he moves.  */
constexpr float farthestZoom = 0.4f;

Found<Raycaster> MainRaycaster() { return Camera::Main() ? Camera::Main()->GetObject().Get<Raycaster>() : nullptr; }

/*  Where a finger points on the level of a piece's feet. None above the horizon.  */
std::optional<Vector3> FloorUnder(const PointerData& finger, const EquipmentActor& piece) {
    // The plane lies at the height of the feet, not at zero. A ray that does not meet it gives
    // none.
    const Ray ray = Camera::Main()->RayThrough(finger.position);
    float distance = 0;
    if (!Plane::Through(piece.Position(), {0, 1, 0}).Hit(ray, distance)) return {};
    return ray.At(distance);
}

/*  The lists of people stand beside it.  */
bool IsGymCovered() {
    const WindowManager& windows = GUIRoot::Windows();
    const UIBaseView* const top = windows.TopWindow();
    return windows.IsOpening() || (top && top->isModal());
}

/*  Whatever other fingers do.  */
bool IsHeld(const Handle<PointerData>& press) {
    return press && std::ranges::any_of(PointerInput::Current().Fingers(), [&](const Finger& finger) {
               return finger.index == press->finger && finger.phase != Finger::Phase::Ended;
           });
}
}

void EquipmentEditMode::OnStart() {
    spinningWheel_.Instantiate(spinningWheelOverheadIcon(), this, /*isPersistent=*/true);
    placementIcon_.Instantiate(equipmentPlacementIcon(), this, /*isPersistent=*/true);
    placementIcon_->onCancelClick.Add(this, &EquipmentEditMode::OnOverheadIconEditEquipmentCancel);
    placementIcon_->onConfirmClick.Add(this, &EquipmentEditMode::OnOverheadIconEditEquipmentConfirm);
    placementIcon_->onRotateClick.Add(this, &EquipmentEditMode::OnOverheadIconEditEquipmentRotate);
    placementIcon_->onSellClick.Add(this, &EquipmentEditMode::OnOverheadIconEditEquipmentSell);
    backButtonClicked->AddListener(this, &EquipmentEditMode::OnOverheadIconEditEquipmentCancel);
    userTappedOnScreen->AddListener(this, &EquipmentEditMode::OnTap);
    // A press that turns into a pan is no long press: once the camera has moved past its
    // threshold, the preparation stops.
    CameraController::Instance()->onMove.Add(this, [this](float, bool overThreshold) {
        if (overThreshold) CancelEditPreparation();
    });
}

PresentationEquipmentManagerGame& EquipmentEditMode::Presenter() const {
    return *GetObject().Get<PresentationEquipmentManagerGame>();
}

// Entering and leaving.

void EquipmentEditMode::SetEditMode(EquipmentActor* editingCandidate, bool canSellOrStore) {
    // There are three changes: from nothing to A it runs Enter and Edit, from A to B ReleaseEdited
    // and Edit, from A to nothing ReleaseEdited and Exit. A call for the piece already in hand
    // does nothing, even with another canSellOrStore.
    if (editedEquipment_ == editingCandidate) return;
    if (!editedEquipment_) Enter();
    if (editedEquipment_) ReleaseEdited(/*staysInEditMode=*/editingCandidate != nullptr);
    if (editingCandidate)
        Edit(*editingCandidate, canSellOrStore);
    else
        Exit();
}

// Whatever is switched here for the whole gym, Exit must switch back; a change from piece to piece
// goes through neither.
void EquipmentEditMode::Enter() {
    Presenter().HidePanels();
    for (const auto& [id, actor] : Presenter().ActorsById())
        actor->SetEditMode(/*editMode=*/true, /*editThisObject=*/false);
    if (Raycaster* const raycaster = MainRaycaster()) {
        originalRaycasterMask_ = raycaster->layers();
        raycaster->layers.Set(equipmentEditingRaycastMask());
    }
    CameraController::Instance()->LimitCameraZoom(farthestZoom, 1);
    GUIRoot::Windows().states.inEditMode = true;
    GUIRoot::Hud().ModeSelectStrategy().TryToBlatanlySetHudModeTo(HUDMode::Editing);
    OverheadUIManager& icons = *OverheadUIManager::Instance();
    icons.SetDefaultDisplayMode(/*defaultToShowAll=*/false);
    icons.ClearLayerExceptions();
    icons.AddSortingLayerException(placementIcon_.icon->sortingLayer());
}

void EquipmentEditMode::Edit(EquipmentActor& actor, bool canSellOrStore) {
    using enum OverheadUIDataEquipmentPlacement::Mode;
    editedEquipment_ = &actor;
    actor.SetEditMode(/*editMode=*/true, /*editThisObject=*/true);
    CameraController::Instance()->LimitPans(actor.GetRoomConductor()->Floor());
    actor.SetOverheadUIIcon(placementIcon_);
    placementIcon_.icon->surrounded = &actor.Body();
    const auto movement = canSellOrStore ? MovementSellAllowed : MovementNoSellOrStore;
    OverheadUIDataEquipmentPlacement{.mode = IsPreviewing() ? InitialPlacement : movement,
                                     .allowRotate = actor.Editable() && !actor.WallMounted(),
                                     .allowConfirm = true}
        .ApplyData(*placementIcon_.instance);
    placementIcon_->SetConfirmActive(actor.IsPlacementValid());
    UpdateSelling();
    if (actor.Editable()) actor.GetRoomConductor()->SetGridColor(gridActiveColor());
}

// Needs a piece in hand. The answer holds for the moment of the call, so when the piece comes into
// use or is free again, this has to run anew.
void EquipmentEditMode::UpdateSelling() {
    const IEquipmentInfo& piece = *editedEquipment_->EquipmentInfo();
    placementIcon_->SetSellActive(piece.CanSellOrStore());
    placementIcon_->whyNotSold =
        Loc::Get(piece.IsStatic() ? "EquipmentPlacementNotForSale" : "EquipmentPlacementInUse");
}

void EquipmentEditMode::ReleaseEdited(bool staysInEditMode) {
    // First, because LetGo still asks the piece in hand whether its place is valid.
    LetGo();
    EquipmentActor& actor = *std::exchange(editedEquipment_, nullptr);
    actor.GetRoomConductor()->SetGridColor(gridHiddenColor());
    actor.SetEditMode(staysInEditMode, /*editThisObject=*/false);
    if (!IsPreviewing()) Presenter().GiveWay(actor); // a new level may have put something where it stood
    Presenter().UpdateOverheadUI(actor);
}

void EquipmentEditMode::Exit() {
    for (const auto& [id, actor] : Presenter().ActorsById())
        actor->SetEditMode(/*editMode=*/false, /*editThisObject=*/false);
    // Its panels went when edit mode began.
    logic->DeselectEquipment();
    if (Raycaster* const raycaster = MainRaycaster()) raycaster->layers.Set(originalRaycasterMask_);
    // Lifts both the zoom range from Enter and the pan area from Edit.
    CameraController::Instance()->ResetLimits();
    OverheadUIManager& icons = *OverheadUIManager::Instance();
    icons.ClearLayerExceptions();
    icons.SetDefaultDisplayMode(/*defaultToShowAll=*/true);
    GUIRoot::Windows().states.inEditMode = false;
    GUIRoot::Hud().ModeSelectStrategy().SetPreviousMode(HUDMode::Editing);
}

// The preview of a purchase.

bool EquipmentEditMode::StartPreview(IEquipmentInfo& equipmentInfo,
                                     IPresentationEquipmentManager::OnPreviewComplete onPreviewComplete) {
    // An id of -1 marks a piece that the gym does not have yet and that needs a passing actor; any
    // other names one that already stands there, to be unlocked.
    const bool isUnlock = equipmentInfo.Id() != -1;
    pendingEquipment_ = isUnlock ? Presenter().FindActor(equipmentInfo.Id()) : MakePreviewActor(equipmentInfo);
    // On false, onPreviewComplete is neither kept nor called. MakePreviewActor has told the player
    // itself if no place was free.
    if (!pendingEquipment_) {
        if (isUnlock) Debug::LogWarning("Cannot find existing equipment actor to unlock '{0}'.", equipmentInfo.Id());
        return false;
    }
    onEquipmentPreviewComplete_ = std::move(onPreviewComplete);
    SetEditMode(pendingEquipment_.Get());
    // On the map, or for a room that is not active, the camera is forced to the place: from the
    // map at the starting zoom, otherwise at its present one. In an active room a new piece is
    // only brought into view, and one to be unlocked moves nothing.
    CameraController& camera = *CameraController::Instance();
    const Vector3 place = pendingEquipment_->Position();
    const bool isOnMap = camera.CurrentZoomValue() < farthestZoom;    // some windows lead to the shop from the map
    if (isOnMap || !Presenter().RoomOf(equipmentInfo)->IsActivated()) // a roof would hide the piece, however near it is
        camera.Animate({.position = place,
                        .zoom = isOnMap ? camera.Settings().startZoom : camera.CurrentZoomValue(),
                        .returns = true},
                       /*forceInterrupt=*/true);
    else if (!isUnlock)
        camera.FitToViewport(place, {}, /*returns=*/true);
    return true;
}

EquipmentActor* EquipmentEditMode::MakePreviewActor(IEquipmentInfo& equipmentInfo) const {
    EquipmentActor* const actor = Presenter().MakeActor(equipmentInfo);
    if (!actor) return nullptr;
    // The search needs the actor itself, so it is made first and destroyed again if no place is
    // free.
    const PlacementInRoom place = Presenter().RoomOf(equipmentInfo)->FindFreeSpaceForEquipment(*actor, {});
    if (!place.IsValid()) {
        actor->Destroy();
        GUIRoot::View<ConfirmWnd>().OnCustom({.header = Loc::Get("EquipmentPlacementNoFreeSpaceHeader"),
                                              .text = Loc::Get("EquipmentPlacementNoFreeSpaceMessage")});
        return nullptr;
    }
    actor->SetPlacement(place);
    actor->SetDisplayMode(DisplayMode::ShowActorAndOverheadUI); // its room may not be active yet
    actor->Look().PopIn();
    return actor;
}

void EquipmentEditMode::FinishPreview(std::optional<PlacementInRoom> placement) {
    // Taken out before it is called, so that a callback that starts another preview can store its
    // own without losing it. The actor in pendingEquipment_ stays until EndPreview.
    const auto onComplete = std::exchange(onEquipmentPreviewComplete_, {});
    SetEditMode(nullptr);
    if (placement) CameraController::Instance()->Stay(); // beside what he has just put there
    if (onComplete) onComplete(placement);
}

void EquipmentEditMode::EndPreview() {
    onEquipmentPreviewComplete_ = {};
    if (!pendingEquipment_) return;
    // Does nothing after FinishPreview, which has left edit mode already; otherwise the preview is
    // broken off here, without an answer. It must come before the actor is destroyed, because
    // ReleaseEdited still works on it.
    SetEditMode(nullptr);
    // What was bought gets an actor of its own.
    if (const Handle shown = std::exchange(pendingEquipment_, nullptr); shown->Id() == -1) shown->Destroy();
}

// The buttons.

void EquipmentEditMode::FinishEditMode() { logic->EditEquipmentRequest(-1); }

void EquipmentEditMode::OnOverheadIconEditEquipmentCancel() {
    if (!editedEquipment_) return;
    if (IsPreviewing()) return FinishPreview(std::nullopt);
    editedEquipment_->ResetPlacement();
    FinishEditMode();
}

void EquipmentEditMode::OnOverheadIconEditEquipmentConfirm() {
    if (!editedEquipment_) return;
    // Setting the same place again brings its validity up to date. If it turns out to be taken,
    // edit mode goes on with the confirm button off.
    TryPlacement(editedEquipment_->GetPlacementInRoom()); // a new level may have put something there
    if (!editedEquipment_->IsPlacementValid()) return;
    if (IsPreviewing()) return FinishPreview(editedEquipment_->GetPlacementInRoom());
    editedEquipment_->Look().Ping();
    FinishEditMode();
}

void EquipmentEditMode::OnOverheadIconEditEquipmentRotate() {
    if (!editedEquipment_ || editedEquipment_->WallMounted()) return;
    const EquipmentActor& actor = *editedEquipment_;
    const int heading = (actor.GetPlacementInRoom().heading + 1) % 4;
    const RoomCoordinates size = actor.Size().GetOrientedSize(heading);
    const RoomConductor& room = *actor.GetRoomConductor();
    // The cell is sought for the turned size: a piece of 1 by 3 cells that comes to need 3 by 1
    // could stick out through a wall, so the clamp below pushes it back. Other pieces are not
    // avoided; if one is in the way, the confirm button goes off.
    const RoomCoordinates cell = room.coordsMapper().AlignPositionToRoomCoordinatesRounded(actor.LocalPosition(), size);
    TryPlacement({cell.ClampToContraints(size, room.RoomSize()), heading});
}

void EquipmentEditMode::OnOverheadIconEditEquipmentSell() {
    const std::optional<Currency> price = editedEquipment_ ? logic->GetSellPrice(editedEquipment_->Id()) : std::nullopt;
    if (!price) return;
    ConfirmWnd& confirm = GUIRoot::View<ConfirmWnd>();
    confirm.OnSellConfirm(*price, Loc::Get("ConfirmSellEquipmentHeader"), Loc::Get("ConfirmSellEquipmentMessage"));
    // The window is shared with other questions, so each sale sets both answers anew. Declining
    // closes it and ends the edit as well.
    confirm.onConfirm = {&*logic, &IEquipmentManager::SellEditedEquipment};
    confirm.onCancel = {this, [this] {
                            GUIRoot::View<ConfirmWnd>().Hide();
                            FinishEditMode();
                        }};
}

// Puts the piece there even if the place is invalid, and lets the confirm button follow. A bare
// SetPlacement on the piece in hand would leave the button out of date.
void EquipmentEditMode::TryPlacement(PlacementInRoom placement) {
    editedEquipment_->SetPlacement(placement);
    placementIcon_->SetConfirmActive(editedEquipment_->IsPlacementValid());
}

// The finger.

void EquipmentEditMode::OnEquipmentPointerDown(int id, PointerData& press) {
    // Another finger must not replace press_ while the first one prepares or drags, since OnUpdate
    // and Drag follow that one.
    if (editPreparation_.Runs() || editingStartDelta_) return;
    press_ = &press;
    if (editedEquipment_) {
        if (editedEquipment_->Id() == id || LiesOnAnotherUnder(press)) Grab();
    } else if (logic->IsEditableEquipment(id) && PointerInput::Current().TouchCount() == 1) {
        editPreparation_ = StartRoutine(PrepareToEditJob(*Presenter().FindActor(id)));
    }
}

/*  The other piece takes the press where it is the nearer one.  */
bool EquipmentEditMode::LiesOnAnotherUnder(const PointerData& finger) const {
    return !editedEquipment_->IsPlacementValid() && std::ranges::any_of(finger.hovered, [this](const PointerHit& hit) {
        return hit.object && hit.object->GetAbove<EquipmentActor>() == editedEquipment_.Get();
    });
}

void EquipmentEditMode::OnEquipmentClick(int id) {
    const bool isSecondFinger = editingStartDelta_ || !press_; // it stays the second once the first has let go
    if (isSecondFinger || editedEquipment_->Id() == id) return;
    if (!logic->EditEquipmentRequest(id)) Refuse();
}

/*  Buildings, signs and other rooms open nothing meanwhile. The floor and the pieces answer for themselves.  */
void EquipmentEditMode::OnTap(const Gesture& tap) {
    if (!editedEquipment_ || editingStartDelta_ || PointerSystem::Current().WasLastPressIdle()) return;
    const std::vector<PointerHit> hits = Picking::All(tap.position);
    // A hit without a caster belongs to the interface, so it is not refused here.
    if (hits.empty() || !hits.front().caster) return;
    const SceneObject& tapped = *hits.front().object;
    // The tag alone would let the floors of other rooms through, so the floor must also lie below
    // the room of the piece in hand.
    const bool isOwnFloor =
        tapped.tag == "RoomFloor" && tapped.IsBelow(editedEquipment_->GetRoomConductor()->RoomObject());
    if (!isOwnFloor && !tapped.GetAbove<EquipmentActor>()) Refuse();
}

void EquipmentEditMode::Refuse() {
    Sound::Play("notPossible");
    placementIcon_->PointOut();
}

void EquipmentEditMode::OnUpdate() {
    if (editingStartDelta_) {
        if (press_) Drag(); // the frame in which the finger is lifted holds the last stretch
        if (!IsHeld(press_)) LetGo();
        return;
    }
    if (!editPreparation_.Runs()) return;
    // A second finger is about to zoom, and under a window that comes up meanwhile nobody would see what he edits.
    if (!IsHeld(press_) || PointerInput::Current().Fingers().size() > 1 || IsGymCovered()) CancelEditPreparation();
}

Routine EquipmentEditMode::PrepareToEditJob(EquipmentActor& candidate) {
    // The first wait shows nothing, so short taps pass without a wheel. Things may change during
    // either wait, so the conditions are asked after each.
    co_await GameSeconds(startPrepareEditTime());
    const int id = candidate.Id();
    const bool isInARoom = GetObject().Get<IClubInteractionProvider>()->ActiveRoom() != nullptr;
    if (!logic->canEditEquip || !logic->IsEditableEquipment(id) || !isInARoom) co_return;

    // From here CancelEditPreparation has something to undo: wheelOver_ tells it that the wheel,
    // the grid and the ban on manual input need taking back.
    wheelOver_ = &candidate;
    candidate.GetRoomConductor()->AnimateGrid(gridHiddenColor(), gridActiveColor(), gridAnimationTime());
    const Vector3 top = candidate.DefaultWorldPositionProvider()->GetWorldPosition();
    spinningWheel_.icon->SetWorldPositionProvider(Make<FixedWorldPositionProvider>(top));
    spinningWheel_.SetActive(true);
    // Otherwise a slight drift of the finger could pan the camera, and that would cancel the
    // preparation.
    CameraController::Instance()->states.manualInputForbidden = true;
    co_await GameSeconds(startEditTime());

    // The handle is emptied first, so that CancelEditPreparation does not stop the very routine it
    // is called from and just puts the wheel, the grid and the ban on manual input away.
    editPreparation_ = {};
    CancelEditPreparation();
    if (!logic->canEditEquip || !logic->IsEditableEquipment(id)) co_return; // somebody has taken it meanwhile
    GUIRoot::HideWindows(); // a list of people would lie over the piece's buttons
    // The request must have set editedEquipment_ by the time it returns, because Grab works on it.
    // The finger that has waited goes straight on to drag, without a new press.
    if (logic->EditEquipmentRequest(id)) Grab();
}

// Also called when nothing is in preparation, as on a larger camera move. During the first wait
// wheelOver_ is still empty, so stopping the routine is all there is to do.
void EquipmentEditMode::CancelEditPreparation() {
    std::exchange(editPreparation_, {}).Stop();
    const Handle candidate = std::exchange(wheelOver_, nullptr);
    if (!candidate) return;
    CameraController::Instance()->states.manualInputForbidden = false;
    spinningWheel_.SetActive(false);
    RoomConductor& room = *candidate->GetRoomConductor();
    // Fades from the present colour, as the fade-in may be only half done.
    room.AnimateGrid(room.GridColor(), gridHiddenColor(), gridAnimationTime());
}

void EquipmentEditMode::Grab() {
    // The floor under the finger counts: measured where the finger meets the model, a tall piece would jump.
    const std::optional<Vector3> floor = press_ ? FloorUnder(*press_, *editedEquipment_) : std::nullopt;
    if (!floor || !editedEquipment_->Editable()) return;
    // This distance holds for the whole drag. With the finger on the floor at x = 5 and the piece
    // at x = 4 it is 1; when the finger reaches 7, Drag aims at 6. Setting it also marks the drag
    // as begun.
    editingStartDelta_ = *floor - editedEquipment_->Position();
    placementIcon_.SetActive(false);
    Sound::Play("drag");
    CameraController::Instance()->states.dragEquip = true;
}

void EquipmentEditMode::Drag() {
    const EquipmentActor& actor = *editedEquipment_;
    const bool isOverInterface = press_->present.IsValid() && !press_->present.caster;
    const std::optional<Vector3> floor = FloorUnder(*press_, actor);
    if (isOverInterface || !floor || press_->movement == Vector2(0)) return;

    const RoomConductor& room = *actor.GetRoomConductor();
    // Cells and LocalPosition count from the room, so the target has to as well.
    const Vector3 target = room.RoomObject().transform.PointToLocal(*floor - *editingStartDelta_);
    const Vector3 way = glm::abs(target - actor.LocalPosition());
    // Measured from where the piece stands and not from the last frame, so slow movements add up.
    // With cells of 0.5, a way of 0.3 changes nothing yet, and 0.6 starts a search.
    if (std::max(way.x, way.z) < room.coordsMapper().cellSize) return;

    // Other pieces are no hindrance here; on top of one it turns red.
    const FindPlacementOptions options{
        .startingSearchPosition =
            room.coordsMapper().AlignPositionToRoomCoordinatesRounded(target, actor.OrientedSize()),
        .initialHeading = actor.GetPlacementInRoom().heading,
        .noRotate = true,
        .noObjectsCollisions = true};
    // The search starts at the cell aimed at. If it finds nothing, the piece keeps its last place
    // while the finger runs on.
    const PlacementInRoom place = Presenter().RoomOf(*actor.EquipmentInfo())->FindFreeSpaceForEquipment(actor, options);
    if (place.IsValid() && place != actor.GetPlacementInRoom()) TryPlacement(place);
}

void EquipmentEditMode::LetGo() {
    // The delta tells whether a drag was on, so ReleaseEdited may call this without one. A piece
    // on an invalid place is not sent back: it stays there, and confirming it is refused.
    if (!std::exchange(editingStartDelta_, std::nullopt)) return;
    placementIcon_.SetActive(true);
    Sound::Play(editedEquipment_->IsPlacementValid() ? "drop" : "notPossible");
    CameraController::Instance()->states.dragEquip = false;
}

}
