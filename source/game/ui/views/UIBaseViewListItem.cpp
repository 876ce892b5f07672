/*
 * Connects a row's button to the list's callback, and for hintable rows turns touches on the
 * picture into startHint and endHint. A touch starts a short delay, PressSoon reports the press
 * after it, and Release undoes whichever of the two has been reached.
 */
#include "game/ui/views/UIBaseViewListItem.h"

#include "engine/interface/widgets/Group.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/pointer/PointerTrigger.h"

namespace Quillfen::Liftora {

void UIBaseViewListItem::OnWake() {
    // An alias works through the row's view, so the row must be the root of one.
    if (!buyButtonAlias().empty())
        GenericView()->SetButtonCallback(buyButtonAlias(), this, &UIBaseViewListItem::OnClick);
    else if (const auto button = GetObject().GetBelow<Button>())
        button->press.Add(this, &UIBaseViewListItem::OnClick);
}

void UIBaseViewListItem::OnClick() {
    if (OnClickCallback) OnClickCallback(*this);
}

void UIBaseHintableListItem::OnWake() {
    UIBaseViewListItem::OnWake();
    const auto icon = GetObject().GetBelow<Icon>();
    SceneObject& picture = icon ? icon->GetObject() : GetObject();
    picture.GetOrAdd<Group>().touch.Set(Touch::Takes); // a picture alone lets touches through
    auto& finger = picture.GetOrAdd<PointerTrigger>();
    finger.down.Add(this, [this](PointerData&) {
        pending_.Stop();
        pending_ = StartRoutine(PressSoon());
    });
    finger.up.Add(this, [this](PointerData&) { Release(); });
    finger.exit.Add(this, [this](PointerData&) { Release(); });
}

Routine UIBaseHintableListItem::PressSoon() {
    co_await GameSeconds(hintDelay);
    SetPressed(true);
}

void UIBaseHintableListItem::Release() {
    // A finger lifted before the delay is over stops the routine, so neither event fires; endHint
    // follows here only if the hint had begun.
    pending_.Stop();
    if (isPressed_) SetPressed(false);
}

void UIBaseHintableListItem::SetPressed(bool pressed) {
    (pressed ? startHint : endHint)(*this);
    isPressed_ = pressed;
}

void UIBaseHintableListItem::ClearHintCallbacks() {
    startHint.Clear();
    endHint.Clear();
}

}
