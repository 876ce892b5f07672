/*  An actor: the component on the root of something in the gym that the player can tap, such as a person, a piece of
    equipment or a fruit tree. It knows its logic's id and its room, and carries one overhead icon at most. Its
    presenter makes it, listens to its pointer events and ends it.  */
#pragma once

#include "engine/objects/Event.h"
#include "engine/values/Maths.h"
#include "game/Common.h"

namespace engine {
class PointerData;
class SceneObject;
}

namespace Quillfen::Liftora {

class IWorldPositionProvider;
class OverheadIconHolderBase;
class OverheadUIIcon;
class RoomConductor;

enum class DisplayMode { Hidden, ShowActorOnly, ShowActorAndOverheadUI };

/*  What actors have in common whatever the type of their ids.  */
class IWorldActor {
public:
    virtual ~IWorldActor() = default;

    virtual SceneObject& GameObject() const = 0;
    /*  Null outside the rooms.  */
    virtual RoomConductor* GetRoomConductor() const = 0;
    virtual Vector3 Position() const = 0;
    virtual Turn Rotation() const = 0;
    virtual Vector3 LocalPosition() const = 0;
    virtual Turn LocalRotation() const = 0; /* Nothing shipped uses it yet. */

    virtual DisplayMode GetDisplayMode() const = 0;
    virtual void SetDisplayMode(DisplayMode displayMode) = 0;
    virtual void SetSelection(bool selected) = 0;

    /*  Where its icons hang; null if its object has no provider.  */
    virtual IWorldPositionProvider* DefaultWorldPositionProvider() const = 0;
    /*  Null while it carries none.  */
    virtual OverheadUIIcon* GetOverheadUIIcon() const = 0;
    /*  Shows the icon in place of the one before. A persistent icon is only switched off when it is
        removed; any other is destroyed.  */
    virtual void SetOverheadUIIcon(OverheadUIIcon& icon, bool useActorWorldPositionProvider, bool persistent) = 0;
    virtual void SetOverheadUIIcon(const OverheadIconHolderBase& holder, bool useActorWorldPositionProvider = true) = 0;
    virtual void RemoveOverheadUIIcon() = 0;

    /*  Destroys its object and its icon.  */
    virtual void Destroy() = 0;

    /*  While it is set, presses and taps go to that object: a tap on somebody who trains is a tap on the machine.  */
    Handle<SceneObject> eventRedirectionTarget;
};

template <class TIdType> class IActor : public virtual IWorldActor {
public:
    virtual TIdType Id() const = 0;

    Event<TIdType, PointerData&> pointerClickEvent, pointerDownEvent, pointerUpEvent;
};

}
