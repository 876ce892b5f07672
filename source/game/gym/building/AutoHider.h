/*  Walls that open towards the camera. A hider has a plane through its object for each of its directions, and hides
    what is on and below the object while the camera is in front of all of them. On the map everything is shown.

    Beside a corner that juts into the room, a wall that stays can hide who stands behind it. It turns to glass while
    somebody does.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/Setting.h"
#include "game/ui/windows/WindowSignals.h"

namespace engine {
class Collider;
class ModelInstance;
}

namespace Quillfen::Liftora {

class AutoHiderBatcher;

class AutoHider : public Component {
public:
    Setting<std::vector<float>> directions{this, "directions"}; /* yaws of the planes' normals; 0 is the object's -z */
    Setting<float> inset{this, "inset"}; /* metres from what it hides to its planes, against their normals */
    Setting<bool> invert{this, "invert"};
    Setting<std::string> part{this, "part"}; /* of the object's own model only this is hidden; empty: all of it */
    Setting<Handle<SceneObject>> deactivateObject{this, "deactivateObject"}; /* switched in place of the models */

    /*  The player has just put it there, so it does not vanish before his eyes: it stays until its wall has closed.  */
    bool staysOnce = false;

    /*  Call it when the object has been moved or has got other models: it is shown, and hides with the wall where it
        stands now.  */
    void LookAgain();
    bool IsInTheWayOf(const Vector3& camera) const;
    void SetState(bool shown, bool changeColliderStates);
    bool IsOpen() const { return wasVisible_ == false; }
    /*  The distance along a line of sight, be it open or not.  */
    std::optional<float> Meet(const Ray& sight) const;
    /*  Whether the other one is this, or hangs on it.  */
    bool Carries(const AutoHider& other) const { return bounds_.Contains(other.bounds_.Middle()); }
    /*  Makes it see-through for a moment, in which touches go through it, too.  */
    void TurnToGlass();
    /*  Takes it on to glass or back; called once a frame.  */
    void Fade();

private:
    void OnEnabled() override;
    void OnStart() override;
    void OnDisabled() override;
    /*  Takes the planes from where the object stands now. Switches itself off if there is nothing to hide.  */
    void Register();
    bool Init();
    /*  Shows what it has hidden or turned to glass.  */
    void Reset();
    void SetOpacity(float opacity);
    /*  Touches go through what is hidden or of glass.  */
    void UpdateColliders() const;

    std::vector<Plane> planes_;
    Box bounds_;
    std::vector<Handle<ModelInstance>> models_;
    std::vector<Handle<Collider>> colliders_;
    std::optional<bool> wasVisible_;
    bool isLocked_ = false;
    float secondsOfGlass_ = 0, opacity_ = 1;
    Handle<AutoHiderBatcher> batcher_;
};

/*  Tests all hiders of the scene once a frame, when the camera has moved to its place.  */
class AutoHiderBatcher : public MediatedView {
public:
    void RegisterAutoHider(AutoHider& hider);
    void DeregisterAutoHider(const AutoHider& hider);
    bool turnsToGlass = true; /* walls that hide people */

private:
    void OnStart() override;
    void OnLateUpdate() override;
    void OnGlobalViewSwitched(bool isGlobal) { globalViewMode_ = isGlobal; }
    void ShowPeople(const Vector3& eye);

    Inject<Signals::SwitchGlobalViewSignal> switchGlobalView{this};
    std::vector<Handle<AutoHider>> hiders_;
    size_t nextPerson_ = 0;
    bool globalViewMode_ = false;
};

}
