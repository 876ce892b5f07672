/*  Places, scales and orders all icons that hang over things of the gym, once in each frame after the camera has moved.
    The icons are the children of its object. While a piece is being placed, only the icons of one layer are seen:

        manager.SetDefaultDisplayMode(false);
        manager.AddSortingLayerException(placementIcon.sortingLayer());  */
#pragma once

#include "engine/drawing/View.h"
#include "engine/interface/Canvas.h"
#include "game/Common.h"

#include <vector>

namespace engine {
class Camera;
class Collider;
}

namespace Quillfen::Liftora {

class OverheadUIIcon;
struct OverheadBubble;

struct ZoomSettings {
    /*  Icons have their full size up to the threshold, in metres from the camera, and
        shrink to nothing over the gap.  */
    float threshold = 0, thresholdGap = 0;
    float minScale = 0.1f; /* smaller ones are not shown */
    /*  An icon that comes springs from this scale to its own in so many seconds.  */
    float appearScale = 1, appearTime = 0;
    static void Describe(RecordType& record);

    float AppearanceScale(float seconds) const;
};

class OverheadUIManager : public Component {
public:
    /*  None without a gym.  */
    static Found<OverheadUIManager> Instance();

    /*  True shows all layers but the exceptions, false only the exceptions. Those are never scaled down.  */
    void SetDefaultDisplayMode(bool defaultToShowAll) { defaultDisplayMode_ = defaultToShowAll; }
    void AddSortingLayerException(SortingLayer layer) { sortingLayerExceptions_.push_back(layer); }
    void ClearLayerExceptions() { sortingLayerExceptions_.clear(); }
    bool CheckSortingLayerVisibility(SortingLayer layer) const { return IsException(layer) != defaultDisplayMode_; }
    /*  While it is off, as under some windows, no icon is drawn or touched.  */
    void SetCanvasOn(bool on);
    /*  Names what the player is about to look for, in place of what was named before. Bubbles step aside for it; one
        that cannot turns pale and lets touches through.  */
    void KeepInSight(std::vector<Handle<const Collider>> things) { keptInSight_ = std::move(things); }

private:
    void OnWake() override;
    void OnLateUpdate() override;
    void FindIcons();
    bool IsException(SortingLayer layer) const;
    /*  The one with a finger on it. It stays under the finger, so that the tap does not miss it.  */
    static OverheadUIIcon* HeldIcon();
    /*  In how many frames all icons get their turn. It takes more than one only in a crowd, while the camera stands
        still.  */
    size_t TurnsFor(const Camera& camera);
    /*  It hangs where it belongs, and nothing has moved it for a while.  */
    static bool Rests(const OverheadUIIcon& icon);
    void Spread(const Camera& camera);
    void Stack() const;
    void Order();
    /*  Icons of one layer with a higher rank are drawn over the others.  */
    float RankOf(const OverheadUIIcon& icon) const;

    Setting<ZoomSettings> zoomSettings{this, "zoomSettings"};
    Setting<float> dimmedOpacity{this, "dimmedOpacity", 1};
    std::vector<Handle<OverheadUIIcon>> icons_; /* the children */
    bool areIconsKnown_ = false;
    std::vector<OverheadUIIcon*> placed_;  /* the icons that have a place in this frame */
    std::vector<OverheadUIIcon*> moving_;  /* those of them that may have to move */
    OverheadUIIcon* held_ = nullptr;       /* the icon under a finger in this frame */
    std::vector<OverheadBubble*> bubbles_; /* the bubbles of moving icons that give way */
    View seenFrom_;                        /* the view of the last frame */
    Vector2 seenOn_{0};                    /* the screen's size in the last frame */
    size_t turn_ = 0;
    size_t nextBubble_ = 0; /* the one whose turn it is to look for a better place */
    std::vector<Handle<const Collider>> keptInSight_;
    std::vector<Area> keptAreas_, avoidedAreas_; /* pixels, in this frame; the latter with the HUD */
    std::vector<SortingLayer> sortingLayerExceptions_;
    bool defaultDisplayMode_ = true;
};

}
