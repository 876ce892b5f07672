/*
 * Polls a process for its time left and turns that into text, until SetData gives it another
 * process or CleanUp puts it to rest.
 */
#include "game/player/skip/TimerIcon.h"

#include "engine/interface/widgets/Text.h"
#include "engine/values/Rounding.h"
#include "game/core/localization/PrintHelper.h"
#include "game/player/skip/ISkippable.h"

namespace Quillfen::Liftora {

void TimerIcon::SetData(const ITimedProcess& timedProcess, Delegate<void()> onTimeout) {
    timedProcess_ = &timedProcess;
    onTimeout_ = std::move(onTimeout);
    // No running wait shows -1 seconds, so the first update writes the text even if the last wait
    // stopped at the same number.
    shownSeconds_ = -1;
    SetEnabled(true);
    OnUpdate();
}

void TimerIcon::CleanUp() {
    timedProcess_ = nullptr;
    onTimeout_ = {};
    SetEnabled(false);
}

void TimerIcon::OnUpdate() {
    const float timeLeft = timedProcess_ ? timedProcess_->TimeLeft() : 0;
    const int seconds = RoundUp(timeLeft);
    if (seconds < 1) {
        // Copied because CleanUp empties the member. It is called only after the cleaning, so that
        // it may call SetData for a new wait without having that wiped out.
        const Delegate<void()> onTimeout = onTimeout_;
        ShowText("DurationTxt", "");
        CleanUp();
        if (onTimeout) onTimeout();
        return;
    }
    // The text is made anew only when the whole second changes, not in every frame.
    if (std::exchange(shownSeconds_, seconds) != seconds) {
        const bool isEndless = timeLeft == std::numeric_limits<float>::max();
        ShowText("DurationTxt", isEndless ? "∞" : PrintHelper::GetTimeString(static_cast<float>(seconds)));
    }
    // The process is set here: without one the time left is 0, and the branch above has returned.
    PerformUpdate(*timedProcess_);
}

void TimerIcon::ShowText(std::string_view name, std::string text) const {
    const auto label = GetObject().DeepChild(name);
    if (!label) return;
    label->SetActive(!text.empty());
    label->GetOrAdd<Text>().SetText(std::move(text));
}

}
