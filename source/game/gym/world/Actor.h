/*  The base of all actors (see IActor.h): it stands in a room, carries an overhead icon, and turns presses and taps on
    its colliders into events with its id.

        class FruitTreeActor : public Actor<std::string> {
            void SetSelection(bool selected) override { … }  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/pointer/PointerSystem.h"
#include "game/gym/world/IActor.h"

namespace Quillfen::Liftora {

class ActorBase : public Component, public virtual IWorldActor {
public:
    SceneObject& GameObject() const override { return GetObject(); }
    RoomConductor* GetRoomConductor() const override { return roomConductor_.Get(); }
    Vector3 Position() const override { return GetTransform().Position(); }
    Turn Rotation() const override { return GetTransform().GetTurn(); }
    Vector3 LocalPosition() const override { return GetTransform().LocalPosition(); }
    Turn LocalRotation() const override { return GetTransform().LocalTurn(); }

    DisplayMode GetDisplayMode() const override { return displayMode_; }
    void SetDisplayMode(DisplayMode displayMode) override;

    IWorldPositionProvider* DefaultWorldPositionProvider() const override;
    OverheadUIIcon* GetOverheadUIIcon() const override { return overheadIcon_.Get(); }
    void SetOverheadUIIcon(OverheadUIIcon& icon, bool useActorWorldPositionProvider, bool persistent) override;
    void SetOverheadUIIcon(const OverheadIconHolderBase& holder, bool useActorWorldPositionProvider = true) override;
    void RemoveOverheadUIIcon() override;

    /*  Nothing happens without a child.  */
    void AssignChildObject(SceneObject* child, KeepPlace keep) const;
    void Destroy() override;

protected:
    /*  Makes it a child of that room's object.  */
    void MoveToRoom(RoomConductor& roomConductor, KeepPlace keep);

private:
    Handle<RoomConductor> roomConductor_;
    DisplayMode displayMode_ = DisplayMode::Hidden;
    Handle<OverheadUIIcon> overheadIcon_;
    bool isIconPersistent_ = false;
};

template <class TIdType>
class Actor : public ActorBase,
              public virtual IActor<TIdType>,
              public IPointerClick,
              public IPointerDown,
              public IPointerUp {
public:
    TIdType Id() const override { return id_; }

    void Destroy() override {
        this->pointerClickEvent.Clear();
        this->pointerDownEvent.Clear();
        this->pointerUpEvent.Clear();
        ActorBase::Destroy();
    }

protected:
    void Init(TIdType id, RoomConductor& roomConductor, DisplayMode displayMode, KeepPlace keep) {
        id_ = std::move(id);
        MoveToRoom(roomConductor, keep);
        SetDisplayMode(displayMode);
    }

private:
    void OnPointerClick(PointerData& data) override {
        // A finger that has panned the camera still rests on what it pressed, because the ground sticks to it.
        const auto threshold = static_cast<float>(PointerSystem::Current().DragThreshold());
        if (glm::distance(data.position, data.pressPosition) <= threshold)
            Raise<IPointerClick>(this->pointerClickEvent, data);
    }
    void OnPointerDown(PointerData& data) override { Raise<IPointerDown>(this->pointerDownEvent, data); }
    void OnPointerUp(PointerData& data) override { Raise<IPointerUp>(this->pointerUpEvent, data); }

    template <class Handler> void Raise(Event<TIdType, PointerData&>& event, PointerData& data) {
        const bool wasRedirected = eventRedirectionTarget && PointerSystem::Run<Handler>(*eventRedirectionTarget, data);
        if (!wasRedirected) event(id_, data);
    }

    TIdType id_{};
};

}
