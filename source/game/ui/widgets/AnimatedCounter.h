/*  A number that counts towards a new value in steps. Each step is an animation that its template wires to
    onIncreaseStep or onDecreaseStep, and that calls AnimStepComplete when it has played. Without an icon to
    animate, the number changes at once.  */
#pragma once

#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Text.h"
#include "engine/objects/Operation.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class AnimatedCounter : public Component {
public:
    /*  Where these are not set, they are the children "Text", "ImgIcon" and "ImgPlus".  */
    Setting<Handle<SceneObject>> text{this, "text"};
    Setting<Handle<SceneObject>> imgIcon{this, "imgIcon"};
    Setting<Handle<SceneObject>> imgPlus{this, "imgPlus"};
    NamedEvent<> onSetValue{this, "onSetValue"};
    NamedEvent<> onIncreaseStep{this, "onIncreaseStep"};
    NamedEvent<> onDecreaseStep{this, "onDecreaseStep"};

    void SetValue(int value);
    void AnimStepComplete();
    Found<Button> GetButton() const { return GetObject().Get<Button>(); }
    void EnableButton(bool enable); /* Nothing shipped uses it yet. */

private:
    SceneObject* Part(const Setting<Handle<SceneObject>>& given, std::string_view name) const;
    void Animate();
    void ShowValue(int value);

    Operation animStepComplete_{this, "AnimStepComplete", &AnimatedCounter::AnimStepComplete};
    std::optional<int> currentValue_, targetValue_; /* none until the first value */
    int animStepCount_ = 1;
};

}
