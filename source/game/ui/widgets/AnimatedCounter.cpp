/*
 * Moves a shown number to its target in steps of limited size. SetValue fixes that size and calls
 * Animate, which raises the event for one step; AnimStepComplete then moves the number and calls
 * Animate again, until both values meet.
 */
#include "game/ui/widgets/AnimatedCounter.h"

#include "game/core/localization/PrintHelper.h"

namespace Quillfen::Liftora {

SceneObject* AnimatedCounter::Part(const Setting<Handle<SceneObject>>& given, std::string_view name) const {
    return given() ? given().Get() : GetObject().Child(name);
}

void AnimatedCounter::SetValue(int value) {
    // The same target again ends here, without an event or a new step size.
    if (std::exchange(targetValue_, value) == value) return;
    onSetValue();
    if (!currentValue_) currentValue_ = value;
    const double distance = std::max(1.0, std::abs(static_cast<double>(value) - *currentValue_));
    // From 0 to 100 a step is 10 * 2 = 20, so five steps; a distance of 1 gives 0, raised to 1.
    animStepCount_ = std::max(1, static_cast<int>(std::sqrt(distance) * std::log10(distance)));
    Animate();
}

void AnimatedCounter::Animate() {
    SceneObject* const icon = Part(imgIcon, "ImgIcon");
    if (icon) icon->transform.SetLocalScale(1);
    if (!icon || currentValue_ == targetValue_)
        ShowValue(*targetValue_);
    else if (currentValue_ < targetValue_)
        onIncreaseStep();
    else
        onDecreaseStep();
}

void AnimatedCounter::AnimStepComplete() {
    if (!targetValue_) return;
    // In 64 bits, as the difference of two ints can overflow. The clamp makes the last step land
    // exactly.
    const int64_t way = int64_t{*targetValue_} - *currentValue_;
    ShowValue(*currentValue_ + static_cast<int>(std::clamp<int64_t>(way, -animStepCount_, animStepCount_)));
    Animate();
}

void AnimatedCounter::ShowValue(int value) {
    currentValue_ = value;
    const SceneObject* const label = Part(text, "Text");
    if (Text* const shown = label ? label->Get<Text>() : nullptr)
        shown->SetText(PrintHelper::FormatCurrencyAmount(value));
}

void AnimatedCounter::EnableButton(bool enable) {
    if (Button* const button = GetButton()) button->SetEnabled(enable);
    if (SceneObject* const plus = Part(imgPlus, "ImgPlus")) plus->SetActive(enable);
}

}
