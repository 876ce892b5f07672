/*
 * Turns a press of the object's Button into OnClick and then the clicked event, which follows even
 * when an opener has declined to ask for its window.
 */
#include "game/ui/hud/HudButton.h"

#include "engine/interface/widgets/Button.h"
#include "engine/pointer/PointerInput.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void HudButton::BeforeWake() {
    HudElement::BeforeWake();
    GetObject().Get<Button>()->press.Add(this, [this] {
        OnClick();
        clicked();
    });
}

void HudWindowOpener::OnClick() {
    if (IsEnabled() && PointerInput::Current().TouchCount() <= 1 && !GUIRoot::Windows().IsOpening())
        windowWithOptionsRequest->Dispatch(GetWindowType(), options);
}

}
