/*  The bubbles over people, machines and houses: a picture in a ring, with a tier, a label and stars, that can be
    tapped. They decide nothing; their owners fill them, mostly by the records of OverheadUIData.h. A part that a
    template does not have is skipped.  */
#pragma once

#include "engine/interface/binding/NamedEvent.h"
#include "engine/interface/widgets/WidgetSurface.h"
#include "game/ui/overhead/OverheadIconInstanceHolder.h"
#include "game/ui/widgets/SpritesList.h"

namespace Quillfen::Liftora {

class ActionIcon : public Component {
public:
    NamedEvent<>& OnClick() const;
    void SetInteractable(bool interactable);

    /*  The ring that the template gives a state of that name.  */
    void SetBackground(std::string_view state);
    /*  The ring and the stars of a machine that must be upgraded so far.  */
    void SetUpgradeRequired(int level);
    /*  An empty name or text hides its part.  */
    void SetIconSprite(std::string icon) { ShowIcon("Icon", std::move(icon)); }
    void SetLevelSprite(std::string icon) { ShowIcon("Level", std::move(icon)); }
    void SetLabelText(std::string text);

    Setting<SpritesList> iconsImages{this, "iconsImages"};
    Setting<SpritesList> exerciseImages{this, "exerciseImages"};
    Setting<SpritesList> levelImages{this, "levelImages"};

protected:
    void ShowPart(std::string_view name, bool isShown) const;

private:
    void ShowIcon(std::string_view part, std::string icon);
    void SetRing(const NameOr<Border>& ring);

    Setting<Map<std::string, NameOr<Border>>> backgroundImages{this,
                                                               "backgroundImages"}; /* "*" serves all other states */
    Setting<std::vector<NameOr<Border>>> equipmentUpgradeRequiredBackgrounds{this,
                                                                             "equipmentUpgradeRequiredBackgrounds"};
    Setting<Handle<SceneObject>> star1{this, "star1"}, star2{this, "star2"}, star3{this, "star3"};
};

class SingleActionIcon : public ActionIcon {
public:
    using Holder = OverheadIconInstanceHolder<SingleActionIcon>;
};

/*  One that floats up and away, or hops to be noticed.  */
class AnimatedActionIcon : public ActionIcon {
public:
    using Holder = OverheadIconInstanceHolder<AnimatedActionIcon>;
    enum class AnimationType { VerticalFading, JumpingTimer };
    AnimationType animationType = AnimationType::VerticalFading; /* set it before the icon's first frame */

private:
    void OnStart() override;

    /*  Units of the canvas, and seconds.  */
    Setting<float> riseHeight{this, "riseHeight"}, fadeTime{this, "fadeTime"};
    Setting<float> jumpHeight{this, "jumpHeight"}, jumpTime{this, "jumpTime"};
};

/*  One whose picture can shake, with the movement that its template gives it.  */
class SingleActionAnimatedIcon : public SingleActionIcon {
public:
    using Holder = OverheadIconInstanceHolder<SingleActionAnimatedIcon>;
    enum class Animations { None, Shaking };
    void SetupForAnimation(Animations animation);
};

/*  One with a second button, which offers to multiply the reward.  */
class SingleActionIconWithRewardMultiplier : public SingleActionIcon {
public:
    using Holder = OverheadIconInstanceHolder<SingleActionIconWithRewardMultiplier>;
    NamedEvent<>& OnRewardMultiplierClick() const;
    void SetActiveMultiplier(bool isShown) { ShowPart("ActiveMultiplier", isShown); }
    void SetRewardMultiplier(bool isShown);
    /*  The button shows a ticket in place of the video.  */
    void SetSkipIt(bool isTicket);
};

}
