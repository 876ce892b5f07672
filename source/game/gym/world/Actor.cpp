/*
 * Places an actor in its room and looks after its one overhead icon. Setting another icon first
 * removes the old one, which is destroyed or, if persistent, released and switched off for later
 * use. The display mode also decides whether the actor's own position provider is enabled.
 */
#include "game/gym/world/Actor.h"

#include "game/gym/rooms/RoomConductor.h"
#include "game/ui/overhead/OverheadIconInstanceHolder.h"

namespace Quillfen::Liftora {

void ActorBase::MoveToRoom(RoomConductor& roomConductor, KeepPlace keep) {
    roomConductor_ = &roomConductor;
    SceneObject& room = roomConductor.RoomObject();
    if (GetObject().Parent() != &room) GetObject().SetParent(&room, keep);
}

void ActorBase::SetDisplayMode(DisplayMode displayMode) {
    displayMode_ = displayMode;
    if (IWorldPositionProvider* const provider = DefaultWorldPositionProvider())
        provider->SetProviderEnabled(displayMode == DisplayMode::ShowActorAndOverheadUI);
}

IWorldPositionProvider* ActorBase::DefaultWorldPositionProvider() const {
    return GetObject().Get<IWorldPositionProvider>();
}

void ActorBase::SetOverheadUIIcon(OverheadUIIcon& icon, bool useActorWorldPositionProvider, bool persistent) {
    // Setting the same icon again must not remove it, since a non-persistent one would be
    // destroyed just before its use.
    if (overheadIcon_ != &icon) RemoveOverheadUIIcon();
    if (useActorWorldPositionProvider) icon.SetWorldPositionProvider(DefaultWorldPositionProvider());
    icon.SetOwner(this);
    icon.GetObject().SetActive(true);
    overheadIcon_ = &icon;
    isIconPersistent_ = persistent;
}

void ActorBase::SetOverheadUIIcon(const OverheadIconHolderBase& holder, bool useActorWorldPositionProvider) {
    if (!holder) return;
    // An actor without a provider leaves the icon's own one in place; the other overload would
    // overwrite it with null.
    SetOverheadUIIcon(*holder.icon, useActorWorldPositionProvider && DefaultWorldPositionProvider(), holder.persistent);
}

void ActorBase::RemoveOverheadUIIcon() {
    const Handle icon = std::exchange(overheadIcon_, nullptr);
    if (!icon) return;
    if (!isIconPersistent_) return icon->GetObject().Destroy();
    // An icon ends with its owner, but this one is to be used again.
    if (icon->Owner() != this) return;
    // Reached only while this actor still owns the icon, so one taken over by another owner stays
    // visible.
    icon->SetOwner(nullptr);
    icon->GetObject().SetActive(false);
}

void ActorBase::AssignChildObject(SceneObject* child, KeepPlace keep) const {
    if (child) child->SetParent(&GetObject(), keep);
}

void ActorBase::Destroy() {
    // Goes first, so that a persistent icon is released before its owner ends.
    RemoveOverheadUIIcon();
    GetObject().Destroy();
}

}
