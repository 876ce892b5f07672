/*
 * Links one camera setting, picked by name, to the widget on the same object. OnStart shows the
 * current value and subscribes to changes, and Tuned gives both directions the same float to read
 * or write.
 */
#include "game/app/debug/CameraTuner.h"

#include "engine/interface/widgets/Field.h"
#include "engine/interface/widgets/Gauge.h"
#include "engine/values/Numbers.h"

namespace Quillfen::Liftora {

// Returns a reference into the controller's own settings, so an assignment takes effect there. It
// needs a CameraController and a value that is named in the map.
float& CameraTuner::Tuned() const {
    static const Map<std::string, float CameraSettings::*> all{
        {"twistThreshold", &CameraSettings::twistThreshold}, {"pinchThreshold", &CameraSettings::pinchThreshold},
        {"moveThreshold", &CameraSettings::moveThreshold},   {"moveMultiplier", &CameraSettings::moveMultiplier},
        {"zoomMultiplier", &CameraSettings::zoomMultiplier}, {"rotationSpeed", &CameraSettings::rotationSpeed},
        {"smoothness", &CameraSettings::smoothness}};
    return CameraController::Instance()->Settings().*all[value()];
}

void CameraTuner::OnStart() {
    if (Slider* const slider = GetObject().Get<Slider>()) {
        slider->SetValue(Tuned());
        slider->change.Add(this, &CameraTuner::OnSliderMoved);
    } else {
        ShowInField();
        GetObject().Get<Field>()->end.Add(this, &CameraTuner::OnFieldEdited);
    }
}

void CameraTuner::OnFieldEdited(std::string text) {
    // An entry of 0.12345 goes to the camera without rounding to three places, but is shown as
    // 0.123.
    if (const auto number = ParseNumber(text)) Tuned() = static_cast<float>(*number);
    ShowInField();
}

void CameraTuner::ShowInField() const { GetObject().Get<Field>()->SetText(Format("{0:F3}", Tuned())); }

}
