/*  A button that shows the game's one tooltip for as long as it is held.  */
#pragma once

#include "engine/interface/widgets/Button.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ITooltipView {
public:
    virtual ~ITooltipView() = default;

    virtual void SetTitle(std::string title) = 0;
    virtual void SetDescription(std::string description) = 0;
    /*  Seconds until it appears; below 0 its own.  */
    virtual void SetDelay(float delay) = 0;
    virtual void Show(SceneObject& beside, bool dynamicMagnet) = 0;
    virtual void Hide() = 0;
};

struct TooltipHolder {
    static inline Handle<ITooltipView> tooltip; /* none outside the gym */
};

class UIHintBehaviour : public Button {
public:
    Setting<std::string> title{this, "title"};
    Setting<std::string> desc{this, "desc"};
    Setting<Handle<SceneObject>> customTransform{this, "customTransform"}; /* without one it stands beside the button */
    Setting<float> delay{this, "delay", -1};

private:
    void OnWake() override;
    void ShowTooltip();
    void HideTooltip();
};

}
