/*
 * Carries out what tutorial steps ask of the screen: it limits the HUD, locks the camera, manages
 * arrows and passes hints and shade on to the overlay view. Arrows are kept in one list by owner,
 * and each access through ArrowsOf first clears away those whose owner has gone. The finding
 * methods ask neighbouring providers for actors and rooms, and hand back null when there is none,
 * which the arrow methods accept as a missing target.
 */
#include "game/features/tutorials/view/PresentationTutorial.h"

#include "engine/files/Resources.h"
#include "engine/interface/Rectangle.h"
#include "game/core/framework/Debug.h"
#include "game/features/tutorials/view/TutorialMsgView.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/gym/equipment/IEquipmentActor.h"
#include "game/gym/equipment/IEquipmentInfo.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/persons/IPersonInfo.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/player/skip/SkipPanel.h"
#include "game/ui/hud/FeatureHudButtons.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
TutorialMsgView& Overlay() { return GUIRoot::View<TutorialMsgView>(); }

// Touches only elements that carry the suspendOnTutorial mark; the others keep whatever state they
// have.
void SuspendMarkedElements(bool suspended) {
    for (HudElement* element : GUIRoot::Hud().GetAll<HudElement>())
        if (element->suspendOnTutorial()) element->SetSuspended(suspended);
}
}

// ------------------------------------------------------------------------------------------------------------- the HUD

void PresentationTutorial::SetHudState(bool enable) {
    HUD& hud = GUIRoot::Hud();
    // The delegate must be in place before RequestUpdateHUD below, so that the requested update
    // already finds it. An empty delegate gives the HUD back its own default view.
    hud.customDefaultView =
        enable ? Delegate<void()>() : Delegate<void()>(this, &PresentationTutorial::CustomDefaultHud);
    // Only enabling lifts the suspension here. Suspending is left to CustomDefaultHud, which the
    // HUD reaches through the delegate.
    if (enable) SuspendMarkedElements(false);
    GUIRoot::Windows().SetIgnoreButtonHandlingMode(!enable);
    GUIRoot::View<SkipPanel>().SetIgnoreButtonHandlingMode(!enable);
    hud.RequestUpdateHUD();
}

void PresentationTutorial::CustomDefaultHud() { SuspendMarkedElements(true); }

void PresentationTutorial::SetFriendsButtonActive(bool active) {
    auto& button = GUIRoot::Hud().Get<FriendsHudButton>();
    // The button may have been suspended with the marked elements, so that is lifted first. This
    // happens for false too: then only the forced showing ends.
    button.SetSuspended(false);
    button.ForceShow(active);
}

// Undoes the hindrances that a step may have left: shade, hint, camera lock and the ban on closing
// windows. Arrows and the delegate set by SetHudState are not touched.
void PresentationTutorial::FreeThePlayer() {
    HideRect();
    HideTextHint();
    IGameCamera::Instance()->states.manualInputForbidden = false;
    GUIRoot::Windows().PreventWindowClose(false);
    GUIRoot::Hud().RequestUpdateHUD();
}

void PresentationTutorial::LockCamera(bool lockValue) {
    Debug::Log("Locking camera to {0}", lockValue);
    // The same flag that FreeThePlayer clears. It is a plain switch and not a count, so one unlock
    // ends any number of locks.
    IGameCamera::Instance()->states.manualInputForbidden = lockValue;
}

// -------------------------------------------------------------------------------------------------------------- arrows

PresentationTutorial::Arrows& PresentationTutorial::ArrowsOf(const Object& owner) {
    // Arrows do not vanish with their owner by themselves, so both kinds are removed here before
    // the entry is dropped.
    std::erase_if(arrows_, [](Arrows& each) {
        if (each.owner.Get()) return false;
        each.inWorld.CleanUp();
        if (each.inInterface) each.inInterface->Destroy();
        return true;
    });
    const auto found = std::ranges::find(arrows_, LifeRef(&owner), &Arrows::owner);
    // The reference lasts only until the next call of ArrowsOf, which may erase entries or make
    // the vector grow. An owner not seen before gets an empty entry, even when the caller only
    // wants to hide.
    return found != arrows_.end() ? *found : arrows_.emplace_back(Arrows{LifeRef(&owner)});
}

OverheadUIIcon* PresentationTutorial::ShowArrow(const Object& arrowOwner, IWorldPositionProvider* provider,
                                                Vector3 screenPositionShift, Vector3 rotationEuler) {
    OverheadIconInstanceHolderTransform& holder = ArrowsOf(arrowOwner).inWorld;
    // Hidden before the checks, so that a missing provider or prefab does not leave the earlier
    // arrow showing at its old place.
    holder.SetActive(false);
    if (!provider) {
        Debug::LogError("{0}: Missing world position provider getter function.", Type().Short());
        return nullptr;
    }
    holder.Instantiate(worldArrowPrefab(), nullptr, /*isPersistent=*/false);
    if (!holder) {
        Debug::LogError("{0}: Missing tutorial arrow Overhead UI prefab.", Type().Short());
        return nullptr;
    }
    holder->GetTransform().SetLocalAngles(rotationEuler);
    holder->screenPositionShift = Vector2(screenPositionShift);
    holder->SetWorldPositionProvider(provider);
    // Shown only now that angle, shift and provider are set, so it does not appear at a wrong
    // place first.
    holder.SetActive(true);
    return holder.icon.Get();
}

void PresentationTutorial::ShowArrow(const Object& arrowOwner, SceneObject* target, Vector3 positionOffset,
                                     Vector3 rotationEuler) {
    if (!target) return;
    // The owner's earlier arrow may hang below another element. It is destroyed, and GetUiArrow
    // then makes a new one once the handle reads empty.
    if (const Handle<SceneObject> before = ArrowsOf(arrowOwner).inInterface) before->Destroy();
    SceneObject& arrow = GetUiArrow(arrowOwner);
    arrow.SetParent(target, KeepPlace::Local);
    const float turn = rotationEuler.z * degree;
    // Finds the side of the target from which the arrow comes. With z = 0, from is (0, 1) and the
    // anchor (0.5, 1), the middle of the top edge; with z = 90, from is (-1, 0) and the anchor (0,
    // 0.5), the left edge, with the arrow pointing right.
    const Vector2 from(-std::sin(turn), std::cos(turn)), edge = (Vector2(1) + from) * 0.5f;
    arrow.GetRectangle()->SetAnchors(edge, edge);
    arrow.GetRectangle()->SetPosition(Vector2(positionOffset));
    arrow.transform.SetLocalAngles(rotationEuler);
}

SceneObject& PresentationTutorial::GetUiArrow(const Object& forStep) {
    Handle<SceneObject>& arrow = ArrowsOf(forStep).inInterface;
    // A new copy starts out below the overlay and stays there unless the caller gives it another
    // parent, as ShowArrow does.
    if (!arrow)
        arrow = &World::Copy(*Found(Resources::Load<SceneObject>(interfaceArrowPrefab())), &Overlay().GetObject());
    return *arrow;
}

void PresentationTutorial::HideArrow(const Object& arrowOwner) {
    const Arrows& arrows = ArrowsOf(arrowOwner);
    arrows.inWorld.SetActive(false);
    if (arrows.inInterface) arrows.inInterface->Destroy();
}

// --------------------------------------------------------------------------------------------------------- the overlay

void PresentationTutorial::ShowTextHintMessage(std::string message, bool anchoredAtLeftSide, std::string customAvatar) {
    Overlay().ShowTextHint(std::move(message), anchoredAtLeftSide, std::move(customAvatar));
}

void PresentationTutorial::HideTextHint() { Overlay().HideTextHint(); }

void PresentationTutorial::ShowRectAround(const SceneObject& actor, Vector2 rectSize, Vector2 rectOffset,
                                          bool isShadowVisible) {
    Overlay().ShowRectAround(actor, rectSize, rectOffset, isShadowVisible);
}

void PresentationTutorial::ShowRectAt(const SceneObject& element, Vector2 rectOffset, bool isShadowVisible) {
    Overlay().ShowRectAt(element, rectOffset, isShadowVisible);
}

void PresentationTutorial::ShowBlockRect(bool isShadowVisible) { Overlay().ShowBlockRect(isShadowVisible); }
void PresentationTutorial::HideRect() { Overlay().HideRect(); }
void PresentationTutorial::SetOverlayOn(bool on) { Overlay().GetObject().SetActive(on); }

// ------------------------------------------------------------------------------------------------------------- finding

IWorldPositionProvider* PresentationTutorial::GetWorldPositionProvider(const IPersonInfo& person) const {
    return person.GetActor() ? person.GetActor()->DefaultWorldPositionProvider() : nullptr;
}

IWorldPositionProvider* PresentationTutorial::GetWorldPositionProvider(const IEquipmentInfo& equipment) const {
    // The equipment info does not know its actor, so the provider is asked; an empty handle
    // becomes null for the caller.
    const Handle<IEquipmentActor> actor = Neighbour<IEquipmentInteractionProvider>()->ActorOf(equipment);
    return actor ? actor->DefaultWorldPositionProvider() : nullptr;
}

SceneObject* PresentationTutorial::ActorObjectOf(const IEquipmentInfo& equipment) const {
    const Handle<IEquipmentActor> actor = Neighbour<IEquipmentInteractionProvider>()->ActorOf(equipment);
    return actor ? &actor->GameObject() : nullptr;
}

IRoomView* PresentationTutorial::GetRoomView(RoomType type) const {
    return Neighbour<IClubInteractionProvider>()->GetRoomOfType(type);
}

const SceneObject* PresentationTutorial::JuiceBarObject() const {
    const IRoomView* const bar = GetRoomView(RoomType::JuiceBar);
    return bar ? &bar->RoomObject() : nullptr;
}

bool PresentationTutorial::IsClubInEditingMode() const {
    return Neighbour<IEquipmentInteractionProvider>()->IsInEditMode();
}

}
