/*  Small behaviours that scenes and templates put on their objects.  */
#pragma once

#include "engine/interface/binding/NamedEvent.h"
#include "engine/pointer/Colliders.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  Switches an object on some seconds after the start. Nothing shipped uses it yet.  */
class DelayedActivator : public Component {
    void OnStart() override;

    Setting<Handle<SceneObject>> objectToActivate{this, "objectToActivate"};
    Setting<float> activationDelay{this, "activationDelay", 1};
};

/*  Spins its object in the plane of the screen. Nothing shipped uses it yet.  */
class Rotator : public Component {
    void OnUpdate() override;

    Setting<float> rotationsPerMinute{this, "rotationsPerMinute", 20};
    Setting<bool> clockwise{this, "clockwise"};
};

/*  Sits on what is only there to be seen while a scene is built. Nothing shipped uses it yet.  */
class AutoDestroyer : public Component {
    void OnUpdate() override { GetObject().Destroy(); }
};

/*  Takes a frame or a heading away when nothing is left in it. Nothing shipped uses it yet.  */
class AutoDisableWhenAllOtherObjectsDisabled : public Component {
    void OnLateUpdate() override;

    Setting<std::vector<Handle<SceneObject>>> otherObjects{this, "otherObjects"};
};

/*  Tells a template's wires when its object is switched on and off. Nothing shipped uses it yet.  */
class OnEnableDisableEvent : public Component {
public:
    NamedEvent<> onEnable{this, "onEnable"}, onDisable{this, "onDisable"};

private:
    void OnEnabled() override { onEnable(); }
    void OnDisabled() override { onDisable(); }
};

/*  Tells who enters and leaves the trigger volume of its object. Nothing shipped uses it yet.  */
class TriggerHandler : public Component, public IVolumeListener {
public:
    NamedEvent<> onTriggerEnter{this, "onTriggerEnter"}, onTriggerExit{this, "onTriggerExit"};

private:
    void OnTriggerEnter(Collider&) override { onTriggerEnter(); }
    void OnTriggerExit(Collider&) override { onTriggerExit(); }
};

class GameObjectsArray : public Component {
public:
    Setting<std::vector<Handle<SceneObject>>> array{this, "array"};
};

}
