/*  Walls that open towards the camera. A hider has a plane through its object for each of its directions, and hides
    what is on and below the object while the camera is in front of all of them. On the map everything is shown.  */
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
    Setting<bool> invert{this, "invert"};
    Setting<std::string> part{this, "part"}; /* of the object's own model only this is hidden; empty: all of it */
    Setting<Handle<Component>> deactivateObject{this, "deactivateObject"}; /* switched in place of models and bodies */

    bool IsInTheWayOf(const Vector3& camera) const;
    void SetState(bool shown, bool changeColliderStates);

private:
    void OnEnabled() override;
    void OnStart() override;
    void OnDisabled() override;
    /*  Takes the planes from where the object stands now. Switches itself off if there is nothing to hide.  */
    void Register();
    bool Init();

    std::vector<Plane> planes_;
    std::vector<Handle<ModelInstance>> models_;
    std::vector<Handle<Collider>> colliders_;
    std::optional<bool> wasVisible_;
    bool isLocked_ = false;
    Handle<AutoHiderBatcher> batcher_;
};

/*  Tests all hiders of the scene once a frame, when the camera has moved to its place.  */
class AutoHiderBatcher : public MediatedView {
public:
    void RegisterAutoHider(AutoHider& hider);
    void DeregisterAutoHider(const AutoHider& hider);

private:
    void OnStart() override;
    void OnLateUpdate() override;
    void OnGlobalViewSwitched(bool isGlobal) { globalViewMode_ = isGlobal; }

    Inject<Signals::SwitchGlobalViewSignal> switchGlobalView{this};
    std::vector<Handle<AutoHider>> hiders_;
    bool globalViewMode_ = false;
};

}
