/*  The game's one tooltip. It appears after a delay above its target, or below it where there is no room, and never
    leaves the screen. Buttons reach it through TooltipHolder, presenters through their TooltipPresenter.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/player/economy/CommodityType.h"
#include "game/ui/views/UIGenericBehaviour.h"
#include "game/ui/views/UIHintBehaviour.h"

namespace Quillfen::Liftora {

class TooltipView : public UIGenericBehaviour, public ITooltipView {
public:
    Setting<Vector2> magnetXMargin{this, "magnetXMargin", Vector2(0)}; /* widens the target to the left and the right */
    Setting<float> screenMargin{this, "screenMargin", 10};             /* pixels */
    /*  If it is above 0, the tooltip hides by itself so many seconds after it has appeared. It holds for one
        showing.  */
    float autoHideDelay = 0;

    void SetTitle(std::string title) override;
    void SetDescription(std::string description) override;
    void SetDelay(float delay) override { delay_ = delay; }
    /*  While it is up, it only moves. With `dynamicMagnet` it follows the target in every frame.  */
    void Show(SceneObject& beside, bool dynamicMagnet) override;
    void MagnetTo(SceneObject& target, bool dynamicMagnet);
    void Hide() override { GetObject().SetActive(false); }

private:
    void OnLateUpdate() override;
    void OnDisabled() override;
    Routine Appear();
    void Place();

    Handle<SceneObject> magnetTarget_;
    float delay_ = 0;
    bool needUpdate_ = false;
    bool dynamicMagnet_ = false;
};

class TooltipPresenter : public BasePresenter {
public:
    static void ShowTooltipForResourceNear(CommodityType type, SceneObject& target) {
        Show(type.Name(), type.Description(), target);
    }
    static void Show(std::string title, std::string description, SceneObject& target);
    /*  Answers a tap with a text, which shows at once and long enough to be read.  */
    static void Tell(std::string text, SceneObject& target);
    static void Hide();
};

}
