/*  The tutorials' overlay: a shade over the screen with a hole around the thing to tap, and the mentor's hint at the
    left or right. The two are independent. The hole follows its target; the hint takes no taps, and moves up or to the
    other side when it would hide the hole, an arrow or a panel. Other windows never put the overlay away, but it waits
    while one that the player has opened covers what the lesson points at.  */
#pragma once

#include "engine/interface/Canvas.h"
#include "game/ui/views/UIBaseView.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class TutorialMsgView : public UIBaseView {
public:
    WindowType GetWindowType() const override { return WindowTypes::TutorialMsg(); }

    /*  The message is in the player's language already. Without an avatar, an icon's name, the mentor says it.  */
    void ShowTextHint(std::string message, bool anchoredAtLeftSide, std::string customAvatar = {});
    void HideTextHint();

    // Lengths are canvas units. An invisible shade still takes all taps.
    /*  Around something in the gym; the size is half the hole's. Until the hole goes or moves on, taps go through
        everything else in the gym that is seen in it.  */
    void ShowRectAround(const SceneObject& actor, Vector2 rectTargetSize, Vector2 rectTargetOffset,
                        bool isShadowVisible);
    void ShowRectAt(const SceneObject& element, Vector2 offset, bool isShadowVisible);
    /*  A shade without a hole.  */
    void ShowBlockRect(bool isShadowVisible);
    void HideRect();
    bool IsRectShowing() const { return targeter_ != nullptr; }
    void SetShadowVisibility(bool isShadowVisible);

private:
    /*  Where the hole is, from the view's lower left corner. Throws GoneError when its target has gone.  */
    using TutorialShadowTargeter = std::function<Area()>;
    struct Obstacle {
        Area area;
        bool isTarget; /* of the lesson, which the hint must not hide; other things it may if it has to */
    };

    void OnLateUpdate() override;
    void SetTarget(TutorialShadowTargeter targeter, const SceneObject* layer, bool isShadowVisible);
    void UpdateShadowRect();
    void RaiseBadges(const SceneObject& target);
    void LowerBadges();
    void PutHint(bool isAtLeft);
    void PlaceHint();
    bool IsLessonBehindAWindow() const;
    std::vector<Obstacle> Obstacles() const;
    /*  In the view's units, from its lower left corner.  */
    Area AreaOf(const SceneObject& element) const;
    Area AreaAtRest(const SceneObject& element) const;
    Vector2 Size() const;

    /*  Where the hint's lower edge may be, as shares of the room that it has to move up; the best first.  */
    Setting<std::vector<float>> hintHeights{this, "hintHeights", {0}};
    Setting<Vector2> hintMargins{this, "hintMargins", Vector2(0)}; /* below it and above it */

    TutorialShadowTargeter targeter_;
    Handle<const SceneObject> targetLayer_; /* tells whether a window covers the target */
    std::optional<Area> hole_;              /* as the shade's parts lie */
    std::vector<Handle<Canvas>> raisedBadges_;
    Handle<SceneObject> hint_; /* the panel that is shown */
    bool isWantedAtLeft_ = true;
    std::string message_;
    std::optional<float> hintHeight_;
    double hintShownAt_ = 0; /* real time */
};

}
