/*  Lets a bar run softly to a share from 0 to 1, and says in a label how far it has got.
    Nothing shipped uses it yet.  */
#pragma once

#include "engine/interface/widgets/Gauge.h"
#include "engine/interface/widgets/Text.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class GaugeAnimator : public Component {
public:
    Setting<float> value{this, "Value"};
    Setting<Handle<Gauge>> sliderToAnimate{this, "SliderToAnimate"};
    Setting<Handle<Text>> textToAnimate{this, "TextToAnimate"};

private:
    void OnUpdate() override;

    bool valueAlreadySet_ = false;
};

}
