/*  A label that asks a function for its text in every frame, and is hidden while that is empty. The label is on the
    same object, or on a descendant named "ActiveText".  */
#pragma once

#include "engine/interface/widgets/Text.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ActiveText : public Component {
public:
    Delegate<std::string()> textGetter;

    void SetTimeValue(std::string value);

private:
    void OnUpdate() override { SetTimeValue(textGetter ? textGetter() : std::string()); }

    Handle<Text> text_;
};

}
