/*
 * Turns taps on people, their overhead icons and the floor into requests to the logic, and shows
 * the outcome with cursors, panels, camera moves and effects. A change of selection arrives in
 * OnCharacterSelectionEvent, which marks the actor at once but puts UpdatePanels off, so that the
 * panels follow whoever is selected when the tap is over. OnStart has to run first: it makes the
 * hidden cursors, subscribes the handlers and starts the routine that works beside them on the
 * ready-to-skip ids.
 */
#include "game/gym/persons/view/PresentationCharacterManagerGame.h"

#include "engine/objects/World.h"
#include "engine/pointer/Collider.h"
#include "engine/pointer/PointerData.h"
#include "game/core/audio/Sound.h"
#include "game/core/localization/Loc.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentActor.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/equipment/view/ExerciseSelectorPanel.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/player/economy/WalletSignals.h"
#include "game/player/skip/SkipPanel.h"
#include "game/services/ads/IAdsInteractionProvider.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/overhead/OverheadUIManager.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

namespace {
constexpr float skippedExerciseSpeed = 5;
constexpr Vector3 sweatOffset{0, 0.5f, 0};

// OnCharacterClick and OnFloorPointerClick give up while this holds; a click on an overhead icon
// does not ask it.
bool IsPopUpOpen() { return !GUIRoot::Windows().GetCurrentType().IsNot<WindowTypes::PopUp>(); }
}

void PresentationCharacterManagerGame::OnStart() {
    PresentationCharacterManagerBase::OnStart();
    // An unset prefab adds a null and is not left out, because GetCursorObject uses the
    // CharacterCursorType value as the index. Skipping one would shift every later cursor.
    for (const Handle<SceneObject>& prefab : cursorPrefabs()) cursors_.emplace_back(MakeHidden(prefab));
    moveDestinationCursor_ = MakeHidden(moveDestinationCursorPrefab());

    club->onFloorPointerClick.Add(this, &PresentationCharacterManagerGame::OnFloorPointerClick);
    onCharacterRemoved.Add(this, [this](int id) { readyToSkipIds_.Remove(id); });
    // Whatever the two states are, a change between them ends the offer to skip, so neither is
    // looked at.
    logic->characterStateChangedEvent.Add(this,
                                          [this](int id, PersonState, PersonState) { readyToSkipIds_.Remove(id); });
    onSwitchExercise.Add(this, [this](IPersonInfo& person, int, float) {
        // The panels show the selected person only, so a switch by anybody else leaves them alone.
        if (person.Id() != SelectedCharacterId()) return;
        DelayedInvoke({this, &PresentationCharacterManagerGame::UpdatePanels}, 0);
    });
    accountValueChanged->AddListener(this, [this](const AccountChangedArgs& account) {
        if (account.type == CurrencyType::SkipIts) UpdateDoubleCoinsOverhead();
    });
    // The ads neighbour may be absent; the listener for SkipIts above still refreshes the icons
    // then.
    if (const auto ads = Neighbour<IAdsInteractionProvider>())
        ads->onRewardedVideosChanged.Add(this, &PresentationCharacterManagerGame::UpdateDoubleCoinsOverhead);
    StartRoutine(ReadyToSkipProcessingJob());
}

SceneObject* PresentationCharacterManagerGame::MakeHidden(const Handle<SceneObject>& prefab) {
    if (!prefab) return nullptr;
    SceneObject& made = World::Copy(*prefab, &GetObject());
    made.SetActive(false);
    return &made;
}

SceneObject* PresentationCharacterManagerGame::GetCursorObject(CharacterCursorType type) const {
    // A negative value would become a huge size_t, so the one upper bound covers both ends. With
    // three cursors, 0 to 2 index the list and 3 gives null.
    const auto at = static_cast<size_t>(type);
    return at < cursors_.size() ? cursors_[at].Get() : nullptr;
}

void PresentationCharacterManagerGame::OnCharacterClick(int actorId, PointerData&) {
    if (IsPopUpOpen()) return;
    // Every tap has an answer, also one on somebody who is selected already, or only on his way in or out.
    if (actorId == SelectedCharacterId())
        actors[actorId]->SetSelection(true);
    else if (!SelectTapped(actorId) && !GUIRoot::Windows().TopWindow())
        Sound::Play("notPossible");
}

void PresentationCharacterManagerGame::OnOverheadUIClickSelectCharacter(int actorId) {
    // Selecting claims by itself, and a claim that is refused must not be refused twice.
    const IPersonInfo* const person = logic->GetPersonById(actorId);
    // Worked out before SelectTapped, which changes the selected id that this compares with.
    const bool claimsBySelecting =
        person && person->State() == PersonState::ExerciseComplete && actorId != SelectedCharacterId();
    // A finished person who gets selected here is claimed by the selection, so ClaimQuest is left
    // out. It is called when the selection is refused, when he was selected before, or when his
    // state is another one.
    if (!SelectTapped(actorId) || !claimsBySelecting) ClaimQuest(actorId);
}

// The result tells only whether the selection was accepted. Without an actor it is still true, and
// the camera stays where it is.
bool PresentationCharacterManagerGame::SelectTapped(int id) {
    if (!SelectCharacter(id)) return false;
    if (const ICharacterActor* const actor = GetCharacterActorBy(id))
        IGameCamera::Instance()->ShowAbovePanels(actor->Position());
    return true;
}

void PresentationCharacterManagerGame::OnFloorPointerClick(PointerData& pointer, RoomType) {
    const IRoomView* const room = club->ActiveRoom();
    if (!room || IsPopUpOpen()) return;
    const Vector3 point = pointer.present.point;
    // With nobody selected no request is made, and the cursor still answers the tap. With somebody
    // selected, a refused move ends here and shows no cursor.
    if (logic->HasSelection() &&
        !logic->MoveCharacterRequest(SelectedCharacterId(), room->GetRoomConductor().WorldToCell(point)))
        return;
    // Checked only after the request, so a missing cursor does not keep the person from walking.
    if (!moveDestinationCursor_) return;
    moveDestinationCursor_->SetActive(false); // its movement starts anew with this
    moveDestinationCursor_->transform.SetPosition(point);
    moveDestinationCursor_->SetActive(true);
}

void PresentationCharacterManagerGame::OnCharacterSelectionEvent(int id, bool selected, bool focus) {
    GUIRoot::Hud().RequestUpdateHUD();
    ICharacterActor* const actor = GetCharacterActorBy(id);
    // Without an actor there is nothing to mark, so the listeners and the panels are not told
    // either; the HUD update has been requested by then.
    if (!actor) return;
    // The panel goes at once, because a talent may be selected next.
    if (!selected) GUIRoot::View<ExerciseSelectorPanel>().SetActiveMode(false);
    actor->SetSelection(selected);
    if (selected)
        onCharacterSelected(actor->PersonInfo(), focus);
    else
        onCharacterDeselected(actor->PersonInfo());
    if (selected && focus) IGameCamera::Instance()->FitToViewport(actor->Position());
    UpdateOverheadUi(*actor);
    DelayedInvoke({this, &PresentationCharacterManagerGame::UpdatePanels}, 0); // the same tap may have selected a piece
}

void PresentationCharacterManagerGame::UpdatePanels() {
    IPersonInfo* const person = logic->GetPersonById(SelectedCharacterId());
    const bool isIdle = person && person->State() == PersonState::Idle;
    // Called before the null check on purpose: with nobody selected, or somebody busy, it passes
    // null and so clears the machines of the person before.
    KeepWantedMachinesInSight(isIdle ? person : nullptr);
    if (!person) return;
    auto& exercises = GUIRoot::View<ExerciseSelectorPanel>();
    exercises.SetActiveMode(isIdle && person->IsPlayerControllable() && person->CanBeTrainedByPlayer());
    if (!isIdle) exercises.Hide();

    ISkippable* const exercise = person->Skippable();
    if (!exercise || dynamic_cast<IPersonJuicerInfo*>(person))
        return; // the juice bar knows when a drink may be skipped
    // The panel can ask this long after the call, so it holds a handle and an id instead of the
    // person. If 7 was shown and 9 is selected now, it answers true, as it does when the logic is
    // gone.
    const auto isDeselected = [persons = Handle(logic.Get()), id = person->Id()] {
        return !persons || persons->SelectedCharacterId() != id;
    };
    GUIRoot::View<SkipPanel>().Display(*exercise, /*animate=*/false, isDeselected, {}, Loc::Get("idDoingExercise"));
}

// Without a person the list stays empty but is handed over all the same, which replaces the
// earlier one.
void PresentationCharacterManagerGame::KeepWantedMachinesInSight(const IPersonInfo* person) const {
    std::vector<Handle<const Collider>> machines;
    if (person) {
        for (const IEquipmentActor* const actor : equipment->Actors()) {
            const auto* const piece = dynamic_cast<const Equipment*>(actor->EquipmentInfo());
            if (piece && piece->IsUsable() && person->CanUseEquipment(*piece))
                machines.emplace_back(actor->GameObject().GetBelow<Collider>());
        }
    }
    OverheadUIManager::Instance()->KeepInSight(std::move(machines));
}

void PresentationCharacterManagerGame::OnExerciseSpeedUp(IPersonInfo& personInfo, Equipment&) {
    ICharacterActor* const actor = personInfo.GetActor();
    // The exercise is sped up on the actor alone, so without one nothing is done, and the id stays
    // in readyToSkipIds_.
    if (!actor) return;
    actor->SpeedUpExercise(skippedExerciseSpeed);
    actor->RemoveOverheadUIIcon();
    readyToSkipIds_.Remove(actor->Id());
    if (sweatFx()) World::Copy(*sweatFx(), &GetObject()).transform.SetPosition(actor->Position() + sweatOffset);
}

}
