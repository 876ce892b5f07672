/*  The component on the root of every icon that hangs over something in the gym. It knows what it follows and how it is
    scaled and kept on the screen; OverheadUIManager places it in each frame. Icons are made by an
    OverheadIconInstanceHolder.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/container/MediatedView.h"
#include "engine/interface/Canvas.h"
#include "game/ui/overhead/IWorldPositionProvider.h"
#include "game/ui/overhead/OverheadSpacing.h"

#include <functional>

namespace engine {
class Camera;
class Collider;
}

namespace Quillfen::Liftora {

class GlobalViewData;
struct ZoomSettings;

class OverheadUIIcon final : public MediatedView {
public:
    /*  It is seen only while its owner acts, hangs at the owner's place unless it has
        a provider, and ends with him.  */
    void SetOwner(Component* owner) {
        owner_ = owner;
        hasOwner_ = owner;
    }
    Component* Owner() const { return owner_.Get(); }
    void SetWorldPositionProvider(IWorldPositionProvider* provider) { provider_ = provider; }
    /*  Takes a provider that the icon keeps.  */
    void SetWorldPositionProvider(Owned<IWorldPositionProvider> provider);
    IWorldPositionProvider* WorldPositionProvider() const { return provider_.Get(); }
    Vector3 WorldPosition() const;
    bool IsVisible() const;
    /*  It was placed on the screen in the last frame.  */
    bool IsPlaced() const { return isPlaced_; }
    /*  Money waits behind it: it is drawn over the wishes around it, and they step aside.  */
    void SetPays(bool pays) { bubble_.pays = pays; }

    bool frontIcon = false;             /* of what is selected: drawn over the others of its layer */
    Vector2 screenPositionShift{0};     /* units of the canvas */
    std::function<void()> onAutoHide;   /* called once */
    Handle<SceneObject> directionArrow; /* points to what it follows while that is off the screen */
    float distanceToVisible = 0;        /* from so many units of the canvas on */
    Handle<SceneObject> buttonBeside;   /* a part that sticks out at the right: bubbles make room for it, too */

    /*  What its buttons surround. Where the edge of the screen would push them over it, they go above or below it.  */
    Handle<const Collider> surrounded;

    Setting<SortingLayer> sortingLayer{this, "sortingLayer"};
    Setting<float> autoHideDelay{this, "autoHideDelay"}; /* seconds from being switched on; 0 is never */
    Setting<bool> scaleDownInDistance{this, "scaleDownInDistance"};
    Setting<bool> scaleDownInGlobalView{this, "scaleDownInGlobalView", true};
    Setting<float> scaleRatio{this, "scaleRatio", 1};
    Setting<bool> givesWay{this, "givesWay"}; /* it steps aside in a crowd, see OverheadBubble */
    Setting<bool> climbs{this, "climbs"};     /* it goes above an earlier one of its kind that it would cover */
    Setting<bool> keepToScreen{this, "KeepToScreen"};
    Setting<Vector4> additionalOffset{this, "AdditionalOffset", Vector4(0)}; /* margins: left, bottom, right, top */

private:
    friend class OverheadUIManager;

    void OnEnabled() override;
    void OnDisabled() override { autoHideJob_.Stop(); }
    Routine AutoHide();

    /*  False if it is not to be seen in this frame.  */
    bool UpdatePositionAndScale(const Camera& camera, bool allowScale, const ZoomSettings& zoom);
    void UpdateBubble(const Vector3& point, float pixelsPerUnit);
    void StepOff(const Area& thing, float pixelsPerUnit);
    /*  Glides to the place that its bubble has chosen; one that is new stands there at once.  */
    void MoveToPlace(const Matrix& fromScreen);
    void PointLeader();
    /*  Touches go through one that is not quite opaque.  */
    void SetOpacity(float opacity);
    float ScaleAt(float distance, const ZoomSettings& zoom) const;
    Vector2 ClampToScreen(const Vector2& pixel) const;
    void PointArrow(const Vector2& way) const;
    void Park();

    Inject<GlobalViewData> globalViewData{this};
    Handle<Component> owner_;
    Handle<IWorldPositionProvider> provider_;
    Owned<IWorldPositionProvider> ownProvider_;
    Routine autoHideJob_;
    OverheadBubble bubble_;
    Handle<SceneObject> leader_;       /* the line to its owner, if its template has one */
    std::optional<Vector2> shownStep_; /* on the way to the bubble's step; none until it has been placed */
    Vector2 leaderStep_{0};            /* the step that the line spans */
    Vector3 point_{0};                 /* what it hung over in the last frame */
    Vector2 pixel_{0};                 /* where that point was on the screen */
    double updatedAt_ = 0;             /* real time */
    double movedAt_ = -1;              /* real time */
    double shownAt_ = 0;               /* real time */
    float depth_ = 0;                  /* how far it is from the camera */
    float opacity_ = 1;
    bool hasOwner_ = false, isPlaced_ = true;
};

}
