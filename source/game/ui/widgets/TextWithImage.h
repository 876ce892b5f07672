/*  Shows the text of its object with icons between the words: "@cardio@" is an icon of the TextIconsLibrary, and
    "@iconSize150@" draws the next icon at 150 %. The text is read once, at the start; its lines become rows of labels
    and icons in a child "Text_Container". Nothing shipped uses it yet.  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class TextWithImage : public Component {
public:
    Setting<float> lineSpacing{this, "lineSpacing", 1}; /* in font sizes */

private:
    void OnStart() override;
};

}
