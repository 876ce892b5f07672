/*  A value in a range: a Bar shows it, on a Slider the player sets it. Setting it by code tells listeners too, and only
    a change does. The child "Fill" is as wide as its part of the range, the child "Knob" stands at its end.

        progress.SetValue(0.4f);
        volume.change.Add(this, &SettingsWindow::OnVolume);      // void OnVolume(float value)  */
#pragma once

#include "engine/interface/widgets/Control.h"

namespace engine {

class Gauge : public Control {
public:
    WidgetSetting<Vector2> range{this, "range", &Gauge::RangeChanged, {0, 1}}; /* least and most */
    NamedEvent<float> change{this, "change"};

    float GetValue() const { return value_(); }
    void SetValue(float value) { value_.Set(value); }
    /*  Which part of the range it fills.  */
    float Share() const;

protected:
    explicit Gauge(std::string_view name)
        : value_(*this, name) {}
    virtual float Fitting(float value) const;
    void OnWake() override { ShowShare(); }

private:
    class ValueSetting final : public WidgetSetting<float> {
    public:
        ValueSetting(Gauge& gauge, std::string_view name)
            : WidgetSetting(&gauge, name, &Gauge::Changed)
            , gauge_(gauge) {}

    private:
        float Fit(float value) const override { return gauge_.Fitting(value); }
        Gauge& gauge_;
    };
    void Changed();
    void RangeChanged();
    void ShowShare();

    ValueSetting value_;
};

class Bar final : public Gauge {
public:
    Bar()
        : Gauge("bar") {}
    bool CatchesTouch() const override { return false; }
    bool Hears(PointerNotice) const override { return false; }
};

class Slider final : public Gauge, public IDragMayBegin, public IDrag {
public:
    Slider()
        : Gauge("slider") {}
    WidgetSetting<float> step{this, "step", &Slider::LookChanged}; /* 1 for whole numbers; 0: any value */

    /*  The finger is at a point of the slider's own rectangle.  */
    void DragTo(const Vector2& point);

private:
    float Fitting(float value) const override;
    void OnDragMayBegin(PointerData& data) override;
    void OnDrag(PointerData& data) override { DragTo(PointUnder(data.position)); }
};

}
