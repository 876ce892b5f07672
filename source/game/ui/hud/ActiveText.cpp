#include "game/ui/hud/ActiveText.h"

namespace Quillfen::Liftora {

void ActiveText::SetTimeValue(std::string value) {
    if (!text_) {
        const auto named = GetObject().DeepChild("ActiveText");
        text_ = GetObject().Get<Text>();
        if (!text_ && named) text_ = named->Get<Text>();
        if (!text_) return;
    }
    // Its own object stays active, or it would never ask again.
    if (&text_->GetObject() != &GetObject()) text_->GetObject().SetActive(!value.empty());
    text_->SetText(std::move(value));
}

}
