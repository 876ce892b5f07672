/*  Small components that show or change one value.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/interface/widgets/Gauge.h"
#include "engine/interface/widgets/Text.h"
#include "game/ui/widgets/BoundSetting.h"

namespace Quillfen::Liftora {

class LocallySavedData;

/*  Writes a slider's value and its unit into a label. Nothing shipped uses it yet.  */
class SliderWithValue : public Component {
public:
    Setting<Handle<Slider>> slider{this, "slider"};
    Setting<Handle<Text>> text{this, "text"};
    Setting<std::string> unit{this, "unit"};
    Setting<int> decimals{this, "decimals", 2};

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void ShowValue(float value);
};

/*  The label "Txt" between the buttons "BtnDec" and "BtnInc". Nothing shipped uses it yet.  */
class IncDecControl : public Component {
public:
    Delegate<void()> onIncAction, onDecAction;

    void SetText(std::string value);

private:
    void OnWake() override;
};

/*  A button whose child "ImgArrow" turns over to say whether a panel is open. The template wires the panel itself.
    Nothing shipped uses it yet.  */
class ButtonShowHide : public Component {
public:
    Setting<float> tweenTime{this, "tweenTime", 0.2f};

    bool IsShown() const { return show_; }
    /*  Switches it without the turn.  */
    void SetShown(bool show);

private:
    void OnWake() override;
    void TurnArrow(float seconds);

    Tween turn_;
    bool show_ = true;
};

/*  Shows the id of the player's profile on the server, as soon as there is one. It looks again whenever it appears.  */
class ProfileIdIndicator : public MediatedView {
public:
    Setting<Handle<Text>> profileId{this, "profileId"};

private:
    void OnEnabled() override { StartRoutine(ShowWhenKnown()); }
    Routine ShowWhenKnown();

    InjectOptional<LocallySavedData> locallySavedData{this}; /* a template that is only looked at has none */
};

/*  Spreads a very long text over several labels, so that none of them has to hold it all.
    Nothing shipped uses it yet.  */
class LongTextView : public Component {
public:
    Setting<std::vector<Handle<Text>>> texts{this, "texts"};

    void SetText(const std::string& whole);

private:
    BoundSetting<std::string> text_{this, "Text", &LongTextView::SetText};
};

}
