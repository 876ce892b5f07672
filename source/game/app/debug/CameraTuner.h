/*  Shows one of the gym camera's settings in the Field or on the Slider of its object,
    and takes what is entered there.  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/gym/camera/CameraController.h"

namespace Quillfen::Liftora {

class CameraTuner : public Component {
public:
    Setting<std::string> value{this, "value"}; /* "twistThreshold" */

private:
    void OnStart() override;
    /*  What is no number leaves the camera as it is.  */
    void OnFieldEdited(std::string text);
    void OnSliderMoved(float value) { Tuned() = value; }
    float& Tuned() const;
    void ShowInField() const;
};

}
