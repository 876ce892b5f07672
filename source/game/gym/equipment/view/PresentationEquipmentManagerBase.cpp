/*
 * Stands between the equipment logic and the actors in the rooms, with eqActors_ as the shared
 * index from a piece's id to its actor. Requests from the logic look an actor up there and change
 * its place, icon or mode. A tap goes the other way: it asks the logic for a selection, and the
 * logic's answer in OnSetSelectionEvent updates the actor, moves the camera and informs the
 * panels. Actors added before the game has started may lack a valid place, so they wait in
 * misplaced_ until the start signal lets them be rearranged.
 */
#include "game/gym/equipment/view/PresentationEquipmentManagerBase.h"

#include "game/core/audio/Sound.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/equipment/EquipmentSignals.h"
#include "game/gym/equipment/view/EquipmentInteractions.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/player/profile/IPlayerProfileInteractionProvider.h"
#include "game/services/social/AvatarLoader.h"
#include "game/ui/overhead/ActionIcon.h"
#include "game/ui/overhead/SmallIcons.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void PresentationEquipmentManagerBase::OnWake() {
    const auto updateDisplayMode = [this](IRoomView&) { UpdateActorsDisplayMode(); };
    auto& club = *Neighbour<IClubInteractionProvider>();
    club.onRoomActivatedEvent.Add(this, updateDisplayMode);
    club.onRoomDeactivatedEvent.Add(this, updateDisplayMode);
    // Without a profile provider there is nothing to listen to, and availability is not refreshed
    // by levels.
    if (const auto profile = Neighbour<IPlayerProfileInteractionProvider>())
        profile->onLevelUp.Add(this, &PresentationEquipmentManagerBase::OnLevelUp);
}

void PresentationEquipmentManagerBase::OnStart() {
    BasePresenterOf::OnStart();
    binder->Bind<IEquipmentInteractionProvider>().To(*this);
    // Once is enough: the list of misplaced actors is used up by the first run.
    gameStarted->AddOnce(this, [this](bool) { RearrangeMisplacedEquipment(); });
}

std::vector<IEquipmentActor*> PresentationEquipmentManagerBase::Actors() const {
    std::vector<IEquipmentActor*> actors;
    // A handle whose actor has gone is left out, so callers get no null pointers.
    for (const auto& [id, actor] : eqActors_)
        if (actor) actors.push_back(actor.Get());
    return actors;
}

IRoomView* PresentationEquipmentManagerBase::RoomOf(const IEquipmentInfo& equipmentInfo) const {
    return Neighbour<IClubInteractionProvider>()->GetRoomOfType(equipmentInfo.RoomName());
}

// Actors come and go.

Map<StaticEquipmentID, StaticEquipmentInfo> PresentationEquipmentManagerBase::GetStaticEquipmentList() {
    // An actor without equipment info belongs to no piece yet and counts as a free slot. Its key
    // is the room type with the object's name, so names have to differ within a room. Slots found
    // by an earlier call stay in staticEquipment_ and are listed again, even if they have been
    // bound since.
    for (const IRoomView* room : Neighbour<IClubInteractionProvider>()->Rooms()) {
        const RoomType type = room->GetRoomType();
        for (EquipmentActor* actor : room->RoomObject().GetAllBelow<EquipmentActor>(Among::All))
            if (!actor->EquipmentInfo()) staticEquipment_.Set({type, actor->GetObject().Name()}, actor);
    }
    Map<StaticEquipmentID, StaticEquipmentInfo> slots;
    for (const auto& [place, actor] : staticEquipment_) slots.Set(place, actor->AsStaticEquipment());
    return slots;
}

EquipmentActor* PresentationEquipmentManagerBase::MakeActor(IEquipmentInfo& equipmentInfo) {
    const EstateType& kind = equipmentInfo.GetEstateType();
    const IRoomView* const room = RoomOf(equipmentInfo);
    // Both the room and the model are needed before anything is copied, so a refusal leaves no
    // half-made object in the scene.
    if (!room || !Resources::Has<Model>(kind.locNameId)) {
        Debug::LogWarning("Unsupported equipment type '{0}' for actor id: {1} (recipe {2}, room {3})",
                          NameOf(kind.itemType), equipmentInfo.Id(), kind.locNameId, NameOf(equipmentInfo.RoomName()));
        return nullptr;
    }
    // Piece 12 with the recipe "bench" becomes "E:12 bench" in the scene.
    const auto prepare = [&](SceneObject& copy) {
        copy.SetName(Format("E:{0} {1}", equipmentInfo.Id(), kind.locNameId));
        copy.Get<EquipmentActor>()->SetRecipe(kind.locNameId);
    };
    SceneObject& object =
        World::Copy(*Found(Resources::Load<SceneObject>(equipmentPrefab())), &room->RoomObject(), prepare);
    const auto actor = object.Get<EquipmentActor>();
    // The actor gets its piece before its handlers. It is not yet in eqActors_: that is left to
    // AddActor, so FindActor does not know an actor that was only made here.
    actor->Init(equipmentInfo, room->GetRoomConductor(), room->ActorsDisplayMode());
    SetActorEventHandlers(*actor);
    return actor;
}

void PresentationEquipmentManagerBase::CreateEquipmentRequest(int id, IEquipmentInfo& equipmentInfo) {
    // A repeated request for a known id changes nothing; a second actor would push the first out
    // of the index.
    if (eqActors_.Has(id)) return;
    if (EquipmentActor* const actor = MakeActor(equipmentInfo)) AddActor(*actor);
}

void PresentationEquipmentManagerBase::BindStaticEquipmentRequest(int id, const StaticEquipmentID& place,
                                                                  IEquipmentInfo& equipmentInfo) {
    const Handle actor = staticEquipment_.Get(place, nullptr);
    // An unknown place gives a null handle. A piece that has an actor already keeps it, and the
    // slot stays unbound.
    if (!actor || eqActors_.Has(id)) return;
    const IRoomView& room = *RoomOf(equipmentInfo);
    actor->Init(equipmentInfo, room.GetRoomConductor(), room.ActorsDisplayMode());
    SetActorEventHandlers(*actor);
    AddActor(*actor);
}

// Enters the actor in the index and tries the place its piece remembers. The logic listens before
// SetPlacement is called, so an update raised by that call can reach it.
void PresentationEquipmentManagerBase::AddActor(EquipmentActor& actor) {
    eqActors_.Set(actor.Id(), &actor);
    actor.onEquipmentActorPlacementUpdated.Add(&*logic, &IEquipmentManager::OnEquipmentPlacementUpdated);

    const PlacementInRoom placement = actor.EquipmentInfo()->GetPlacementInRoom();
    const RoomCoordinates grid = actor.GetRoomConductor()->roomSetupData().MaxSizeInCells();
    // The test uses the room's greatest size, not the part that is open now. A place outside it is
    // not even tried; one inside is set first and then checked, and either failure puts the actor
    // on the waiting list.
    const bool isOnGrid = placement.position.IsInConstraints(grid);
    if (isOnGrid) actor.SetPlacement(placement);
    if (!isOnGrid || !actor.IsPlacementValid()) misplaced_.emplace_back(&actor);
    UpdateOverheadUI(actor);
}

void PresentationEquipmentManagerBase::RearrangeMisplacedEquipment() {
    // Only now do the rooms know which of their blocks are open.
    for (const auto& [id, actor] : eqActors_) {
        const RoomConductor& room = *actor->GetRoomConductor();
        const RoomCoordinates cell = actor->GetPlacementInRoom().position, size = actor->OrientedSize();
        const bool isInside =
            cell.IsInConstraints(size, room.RoomSize()) && room.grid.CheckUnlockedCellsMap(cell, size);
        // AddActor may have listed the actor already, and a second entry would move it twice.
        if (!isInside && !std::ranges::count(misplaced_, actor)) misplaced_.push_back(actor);
    }
    // The exchange empties the member and gives the loop a list of its own, so moving an actor
    // cannot disturb the iteration. An actor may have been destroyed while it waited, hence the
    // check of the handle; one that is not editable stays where it is.
    for (const Handle<EquipmentActor>& actor : std::exchange(misplaced_, {}))
        if (actor && actor->Editable()) MoveToFreeSpace(*actor, {});
}

void PresentationEquipmentManagerBase::MoveToFreeSpace(EquipmentActor& actor,
                                                       const FindPlacementOptions& options) const {
    // The room does the search, guided by the options; an invalid result means that it found no
    // place for this actor.
    const PlacementInRoom free = RoomOf(*actor.EquipmentInfo())->FindFreeSpaceForEquipment(actor, options);
    if (free.IsValid()) return actor.SetPlacement(free);
    Debug::LogWarning("Invalid placement: {0} even after re-arranging. Piece {1} must be moved by hand.",
                      actor.EquipmentInfo()->GetPlacementInRoom().ToString(), actor.Id());
    actor.ResetPlacement(); // a piece without any place stands in the first cell, not outside the wall
}

void PresentationEquipmentManagerBase::DestroyEquipmentRequest(int id) {
    EquipmentActor* const actor = FindActor(id);
    if (!actor) return Debug::LogWarning("Invalid equipment actor id: {0}", id);
    // A static piece is part of the scene, so its actor and its entry both stay. The event at the
    // end is sent for it too, but not for an unknown id, which returns above.
    if (const IEquipmentInfo* const info = actor->EquipmentInfo(); info && info->IsStatic()) {
        Debug::LogWarning("Static equipment cannot be destroyed: {0} (Static id: {1}: '{2}')", id,
                          NameOf(info->RoomName()), info->StaticEquipmentName());
    } else {
        actor->Destroy();
        eqActors_.Remove(id);
    }
    onEquipmentDestroyed(id);
}

void PresentationEquipmentManagerBase::UpdateActorsDisplayMode() {
    // One room's change refreshes the actors of all rooms, each with the mode of its own room.
    for (const auto& [id, actor] : eqActors_)
        actor->SetDisplayMode(RoomOf(*actor->EquipmentInfo())->ActorsDisplayMode());
}

void PresentationEquipmentManagerBase::OnLevelUp(int) {
    for (const auto& [id, actor] : eqActors_) {
        // Only an actor for which UpdateAvailability returns true is put back to its piece's
        // place; the others are not touched.
        if (!actor->UpdateAvailability()) continue;
        actor->ResetPlacement();
        GiveWay(*actor); // the player may have put something where it was meant to stand
    }
}

void PresentationEquipmentManagerBase::GiveWay(EquipmentActor& actor) const {
    // An actor that stands well is not moved. Otherwise the search begins at its present cell and
    // heading, to keep it close to where it was.
    if (actor.IsPlacementValid()) return;
    const auto [position, heading] = actor.GetPlacementInRoom();
    MoveToFreeSpace(actor, {.startingSearchPosition = position, .initialHeading = heading});
}

// Selection.

void PresentationEquipmentManagerBase::SetActorEventHandlers(EquipmentActor& actor) {
    // The handler hangs on the actor's own event, which is why it can hold the actor by reference.
    // The request is virtual, so a derived presenter decides what a tap means.
    actor.pointerClickEvent.Add(this, [this, &actor](int id, PointerData&) {
        actor.Look().Ping(); // a piece that cannot be selected answers, too
        SelectEquipmentRequest(id, /*allowDeselectionIfSelected=*/true);
    });
}

void PresentationEquipmentManagerBase::SelectEquipmentRequest(int id, bool) {
    // The flag has no effect at this level: a selectable piece is passed to the logic whether or
    // not it is selected already.
    const EquipmentActor* const actor = FindActor(id);
    if (actor && actor->Selectable()) logic->SelectEquipmentRequest(id);
}

void PresentationEquipmentManagerBase::DeselectEquipmentIfSelectedRequest(int id) {
    // -1 is the id of no piece, and without the first test it could match a logic that has nothing
    // selected.
    if (id != -1 && id == logic->SelectedEquipmentId()) logic->DeselectEquipment();
}

// Runs after the logic has changed the selection. Deselection ends early, without camera or sound;
// selection goes on to the signal, then the event, then the interaction hub.
void PresentationEquipmentManagerBase::OnSetSelectionEvent(int id, bool selected) {
    EquipmentActor* const actor = FindActor(id);
    if (!actor) return;
    UpdateOverheadUI(*actor);
    actor->SetSelection(selected);
    if (!selected) {
        OnDeselected(*actor);
        return onEquipmentDeselected(id);
    }

    IEquipmentInfo& piece = *actor->EquipmentInfo();
    if (const Handle camera = CameraController::Instance()) {
        // Pieces other than sport ones, and occupied ones, are brought above the panels. A free
        // sport piece is centred only during its delivery; otherwise the camera stays where it is.
        if (piece.GetEstateType().itemType != EstateType::Subtype::Sport || piece.IsOccupied())
            camera->ShowAbovePanels(actor->Position());
        else if (piece.IsInDelivery())
            camera->CenterCameraOn(actor->Position());
    }
    // A window that comes by itself at this moment has something for the player.
    if (!piece.IsOccupied() && !GUIRoot::Windows().IsOpening()) GUIRoot::Windows().OnShowDefault();
    Sound::EquipmentSelect();
    OnSelected(*actor);
    onEquipmentSelected(id, piece);
    interactionHub->ReceiveEvent(EquipmentClickedInteractionEvent(actor));
}

void PresentationEquipmentManagerBase::OnSelected(EquipmentActor& actor) { equipmentSelected->Dispatch(&actor); }

void PresentationEquipmentManagerBase::OnDeselected(EquipmentActor& actor) { equipmentDeselected->Dispatch(&actor); }

// What happens to a piece.

void PresentationEquipmentManagerBase::EquipmentStartExerciseRequest(int id, int exerciseAnimation) {
    // Only the number is stored here. EquipmentEndExerciseRequest comes through this method too,
    // with -1 for no exercise.
    if (EquipmentActor* const actor = FindActor(id)) actor->selectedEquipmentAnimation = exerciseAnimation;
}

void PresentationEquipmentManagerBase::EquipmentSwitchExerciseRequest(int id, int exerciseAnimation) {
    EquipmentStartExerciseRequest(id, exerciseAnimation);
}

// Both states are ignored because UpdateOverheadUI reads the current one from the piece.
void PresentationEquipmentManagerBase::OnEquipmentStateChangedEvent(int id, EquipmentState, EquipmentState) {
    if (EquipmentActor* const actor = FindActor(id)) UpdateOverheadUI(*actor);
}

void PresentationEquipmentManagerBase::OnEquipmentStartUnlockingEvent(int id) {
    if (const EquipmentActor* const actor = FindActor(id)) actor->StartedUnlocking();
}

void PresentationEquipmentManagerBase::OnEquipmentRepairRequiredEvent(int id) {
    if (const EquipmentActor* const actor = FindActor(id)) actor->SetRepairMode(true);
}

void PresentationEquipmentManagerBase::OnEquipmentEndRepairEvent(int id) {
    if (const EquipmentActor* const actor = FindActor(id)) actor->SetRepairMode(false);
}

void PresentationEquipmentManagerBase::OnEquipmentUpgradedEvent(int id, int upgradeLevel) {
    constexpr float hintSeconds = 2.5f;
    EquipmentActor* const actor = FindActor(id);
    if (actor) ShowHintOverheadUIIcon(*actor, Loc::Get("equipmentUpgradedHintMessage"), hintSeconds);
    Tell(id, &IEquipmentActorEvents::OnUpgraded, upgradeLevel);
}

// Icons.

void PresentationEquipmentManagerBase::ShowHintOverheadUIIcon(EquipmentActor& actor, std::string text,
                                                              float delay) const {
    const HintTextIcon::Holder hint(hintTextIconPrefab());
    hint.icon->autoHideDelay.Set(delay);
    // The hint of the selected piece is marked as a front icon; the delay is in seconds.
    hint.icon->frontIcon = actor.Id() == logic->SelectedEquipmentId();
    hint->TxtHint().SetText(std::move(text));
    actor.SetOverheadUIIcon(hint);
}

// Returns the icon already on the actor, so that the caller can add what a click does.
SingleActionIcon& PresentationEquipmentManagerBase::ShowActionIcon(EquipmentActor& actor,
                                                                   OverheadUIDataEquipment::State state) const {
    const SingleActionIcon::Holder holder(equipmentOverheadIconPrefab());
    OverheadUIDataEquipment{state}.ApplyData(*holder.instance);
    actor.SetOverheadUIIcon(holder);
    return *holder.instance;
}

FixedEquipIcon& PresentationEquipmentManagerBase::ShowFixedIcon(EquipmentActor& actor) {
    const FixedEquipIcon::Holder holder(fixedEquipIconPrefab());
    actor.SetOverheadUIIcon(holder);
    // The icon is returned at once and the picture follows later. Without a message there is no
    // friend to look up.
    if (const auto& message = actor.EquipmentInfo()->latestFixedMessage)
        LoadAvatar(*holder.instance, *message).Detach();
    return *holder.instance;
}

// The message is taken by value because the coroutine outlives the call, and the piece may get
// another message during the wait.
Task<> PresentationEquipmentManagerBase::LoadAvatar(FixedEquipIcon& icon, EquipmentFixedMessage message) {
    const std::string picture = co_await avatarLoader->GetAvatarAsync(message.socialNetworkType, message.socialId);
    if (!picture.empty()) icon.SetAvatar({picture, {}});
}

}
