/*  A piece of behaviour or data on a scene object. Its notices come in this order:

        OnWake      once, when its object first becomes active; the injected members are there
        OnEnabled   whenever it begins to act, first right after its wake; OnDisabled when it stops
        OnStart     once, before the first frame in which it acts
        OnUpdate    every frame, then, when all have had theirs, OnLateUpdate
        OnDestroyed at the end of the frame in which it was destroyed; everything around it can still be used

    Each notice is guarded on its own: an error in it is logged, and the others go on.  */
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

    /*  Its own flag; it acts only while its object is active too.  */
    bool IsEnabled() const { return isEnabled_; }
    void SetEnabled(bool enabled);
    bool Acts() const { return isOn_; }

    /*  Runs its first step inside the call. Refused with a log line while the object is not active in its scene.  */
    StartedRoutine StartRoutine(Routine routine);
    void StopRoutines();

    /*  Takes it off its object. Harmless twice.  */
    void Destroy();

    /*  Settings are copied by themselves; this is for what else the author's data has put into a component.  */
    virtual void CopyFrom(const Component&, const Copies&) {}

    /*  Where views on this object and below it get their services, if it knows.  */
    virtual Context* GetContext() const { return nullptr; }

protected:
    virtual void OnWake() {}
    virtual void OnEnabled() {}
    virtual void OnStart() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

    /*  Right before the wake and the start: container views are injected here.  */
    virtual void BeforeWake() {}
    virtual void BeforeStart() {}
    /*  Owners of a scene's context wake and start before everything else in it, and are told last that it ends.  */
    virtual bool WakesFirst() const { return false; }

private:
    friend class World;
    friend class SceneObject;
    friend class ClassType;
    /*  While it is enabled.  */
    bool MayAct() const;

    SceneObject* object_ = nullptr;
    const ClassType* type_ = nullptr;
    int64_t joined_ = 0;    /* the step in which it began to act */
    size_t awakePlace_ = 0; /* among those of its class that are awake */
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
