/*
 * Connects small widgets to what they show or change: a slider to its label, two buttons to their
 * actions, a button to its arrow, a saved profile id and a long text to their labels. Each class
 * works on its own.
 */
#include "game/ui/widgets/ValueWidgets.h"

#include "engine/interface/widgets/Button.h"
#include "game/core/localization/Loc.h"
#include "game/core/saves/storage/LocallySavedData.h"

namespace Quillfen::Liftora {

void SliderWithValue::OnEnabled() {
    slider()->change.Add(this, &SliderWithValue::ShowValue);
    ShowValue(slider()->GetValue());
}

void SliderWithValue::OnDisabled() {
    if (slider()) slider()->change.Remove(this, &SliderWithValue::ShowValue);
}

void SliderWithValue::ShowValue(float value) {
    if (!text()) return;
    const auto& language = Loc::Instance().CurrentLanguageInfo();
    // With 2 decimals the pattern is "{0:N2} {1}", with a step of 1 it is "{0:N0} {1}". The
    // doubled braces come out as single ones.
    const std::string pattern = Format("{{0:N{0}}} {{1}}", slider()->step() == 1 ? 0 : decimals());
    text()->SetText(FormatList(pattern, std::array{Argument(value), Argument(unit())},
                               {language.point, language.betweenThousands}));
}

void IncDecControl::OnWake() {
    const auto wire = [this](std::string_view child, const Delegate<void()>* action) {
        // The handler keeps a pointer to the delegate, so an action that is assigned after waking
        // still counts, and an empty one is passed over.
        GetObject().Child(child)->Get<Button>()->press.Add(this, [action] {
            if (*action) (*action)();
        });
    };
    wire("BtnDec", &onDecAction);
    wire("BtnInc", &onIncAction);
}

void IncDecControl::SetText(std::string value) { GetObject().Child("Txt")->Get<Text>()->SetText(std::move(value)); }

void ButtonShowHide::OnWake() {
    GetObject().Get<Button>()->press.Add(this, [this] {
        show_ = !show_;
        TurnArrow(tweenTime());
    });
}

void ButtonShowHide::SetShown(bool show) {
    show_ = show;
    TurnArrow(0);
    // Ends the turn at once, so the arrow does not wait for a frame to take its angle.
    turn_.Finish();
}

void ButtonShowHide::TurnArrow(float seconds) {
    const Handle<SceneObject> arrow = GetObject().Child("ImgArrow");
    turn_.Stop();
    turn_ = Follow<float>(arrow.Get(), show_ ? -180.0f : 0.0f, show_ ? 0.0f : -180.0f, seconds,
                          [arrow](float angle) { arrow->transform.SetLocalAngles({0, 0, angle}); });
}

Routine ProfileIdIndicator::ShowWhenKnown() {
    co_await NextFrame(); // the first scene gets its services after it wakes
    while (!locallySavedData || locallySavedData->ProfileId().empty()) co_await GameSeconds(1);
    profileId()->SetText(locallySavedData->ProfileId());
}

void LongTextView::SetText(const std::string& whole) {
    constexpr size_t mostForOneLabel = 8000;
    const size_t parts = whole.size() > mostForOneLabel ? texts().size() : 1;
    size_t begin = 0;
    for (size_t at = 0; at < texts().size(); ++at) {
        // Each label begins a new line, so the cut is made at a blank, which never lies inside a letter.
        const size_t wanted = std::max(begin, whole.size() / parts * (at + 1));
        // The last part takes all that is left; labels after it get an empty text, which clears
        // what they showed before.
        const size_t end = at + 1 >= parts ? whole.size() : std::min(whole.find_first_of(" \n", wanted), whole.size());
        texts()[at]->SetText(whole.substr(begin, end - begin));
        begin = end;
    }
}

}
