/*  Components through which a scene or template answers keys and fingers without code of its own.  */
#pragma once

#include "engine/interface/binding/NamedEvent.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  Tells that a key is held, pressed or let go. Each event comes at most once a frame, whichever of the keys it is
    about. Nothing shipped uses it yet.  */
class KeyInputHandler : public Component {
public:
    Setting<std::vector<std::string>> keyCodes{this, "keyCodes"}; /* a letter, or the name of a button: "Cancel" */
    NamedEvent<> onKeyHeld{this, "onKeyHeld"}, onKeyDown{this, "onKeyDown"}, onKeyUp{this, "onKeyUp"};

private:
    void OnStart() override;
    void OnUpdate() override;
};

/*  Looks once whether fingers are on the screen, and switches an object on if they are.
    Nothing shipped uses it yet.  */
class ActivateIfTouching : public Component {
    void OnWake() override;
    void OnStart() override;
    void CheckAfterDelay();
    void Check();
    bool IsTouching() const;

    Setting<Handle<SceneObject>> objectToActivate{this, "objectToActivate"};
    Setting<bool> activateOnAwake{this, "activateOnAwake"}, activateOnStart{this, "activateOnStart"};
    Setting<float> delayCheck{this, "delayCheck"};
    Setting<bool> invert{this, "invert"}, deactivateToo{this, "deactivateToo"};
    Setting<int> touchesMin{this, "touchesMin", 1}, touchesMax{this, "touchesMax", 10};
    Setting<int> mouseActivationButton{this, "mouseActivationButton", -1}; /* 0 left, 1 right, 2 middle */
};

/*  Sends "Swipe" to the state machine on its object, in each frame in which the first
    finger moves steeply up or down. Nothing shipped uses it yet.  */
class TouchDetection : public Component {
    void OnUpdate() override;
};

}
