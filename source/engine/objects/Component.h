/*  A component: behaviour or data attached to a scene object. Its life-cycle callbacks ("notices") come in this order:

        OnWake      once, when its object first becomes active; injected members are already filled
        OnEnabled   whenever it becomes enabled and active, first right after OnWake; OnDisabled when that ends
        OnStart     once, before its first update
        OnUpdate    every frame; OnLateUpdate follows when all components have been updated
        OnDestroyed at the end of the frame in which it was destroyed; its object and services can still be used

    An exception in a callback is logged, and the frame goes on with the next one.  */
#pragma once

#include "engine/objects/ClassType.h"
#include "engine/time/Routine.h"

namespace engine {

class Context;
class Copies;
class SceneObject;
class Transform;

class Component : public Object {
public:
    SceneObject& GetObject() const { return *object_; }
    Transform& GetTransform() const;
    const ClassType& Type() const { return *type_; }

    /*  IsEnabled is the component's own flag; Acts also needs its object to be active in the scene.  */
    bool IsEnabled() const { return isEnabled_; }
    void SetEnabled(bool enabled);
    bool Acts() const { return isOn_; }

    /*  Starts a coroutine and runs it up to its first wait. Refused with a warning if the object is not active.  */
    StartedRoutine StartRoutine(Routine routine);
    void StopRoutines();

    /*  Removes the component from its object; its last notices come at the end of the
        frame. A second call does nothing.  */
    void Destroy();

    /*  Called when the object is cloned. Settings are copied automatically; override this for other authored data.  */
    virtual void CopyFrom(const Component&, const Copies&) {}

    /*  The context that injects views on this object and below it; null if this component names none.  */
    virtual Context* GetContext() const { return nullptr; }

protected:
    virtual void OnWake() {}
    virtual void OnEnabled() {}
    virtual void OnStart() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

    /*  These run right before OnWake and OnStart; views use them to have their services injected.  */
    virtual void BeforeWake() {}
    virtual void BeforeStart() {}
    /*  True for the owner of a scene's context, which wakes and starts first in its scene and is destroyed last.  */
    virtual bool WakesFirst() const { return false; }

private:
    friend class World;
    friend class SceneObject;
    friend class ClassType;
    /*  Whether its object's state lets it run, provided that it is enabled.  */
    bool MayAct() const;

    SceneObject* object_ = nullptr;
    const ClassType* type_ = nullptr;
    int64_t joined_ = 0;    /* the update pass in which it was last switched on or off */
    size_t awakePlace_ = 0; /* its index in World's list of its class */
    bool isEnabled_ = true;
    bool isAwake_ = false;
    bool hasStarted_ = false;
    bool isOn_ = false;
};

template <class T> uint8_t ClassType::NoticesOf() {
    if constexpr (std::derived_from<T, Component>) {
        // A class that hides its notice takes it too, so only what is visibly the base's own counts as not taken.
        constexpr bool plain = requires { requires std::same_as<decltype(&T::OnUpdate), void (Component::*)()>; };
        constexpr bool plainLate =
            requires { requires std::same_as<decltype(&T::OnLateUpdate), void (Component::*)()>; };
        constexpr bool single = requires { requires T::onlyOne; };
        constexpr bool withParent = requires { requires T::actsWithParent; };
        return static_cast<uint8_t>((plain ? 0 : Updates) | (plainLate ? 0 : UpdatesLate) | (single ? OnlyOne : 0) |
                                    (withParent ? ActsWithParent : 0));
    } else {
        return 0;
    }
}

}
