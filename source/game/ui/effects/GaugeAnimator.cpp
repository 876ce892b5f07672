/*
 * Moves the gauge a part of the way to the value in each update, and writes the share it shows
 * into the label.
 */
#include "game/ui/effects/GaugeAnimator.h"

#include "engine/time/Clock.h"

namespace Quillfen::Liftora {

void GaugeAnimator::OnUpdate() {
    constexpr float pace = 5, complete = 0.995f;
    Gauge& slider = *sliderToAnimate();
    const bool jumps = !std::exchange(valueAlreadySet_, true);
    slider.SetValue(jumps ? value()
                          : Mix(slider.GetValue(), value(), std::min(Clock::Current().FrameTime() * pace, 1.0f)));

    // Easing only creeps up to 1, so the label counts 0.995 as complete; 0.994 still reads 99%.
    const float shown = slider.GetValue();
    textToAnimate()->text.Set(shown < complete ? Words::Plain(std::to_string(static_cast<int>(shown * 100)) + "%")
                                               : Words::Key("idCompleted"));
}

}
