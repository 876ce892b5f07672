/*  The base of the rows of a list: it tells its list when its button is pressed. The hintable one also tells while a
    finger rests on its picture.  */
#pragma once

#include "game/ui/views/UIGenericBehaviour.h"

namespace Quillfen::Liftora {

class UIBaseViewListItem : public UIGenericBehaviour {
public:
    Setting<std::string> buyButtonAlias{this, "buyButtonAlias"}; /* without one, its first button */
    int idx = 0;
    Delegate<void(UIBaseViewListItem&)> OnClickCallback;

    virtual bool IsSelected() const { return isSelected_; }
    virtual void SetSelected(bool selected) { isSelected_ = selected; }

protected:
    void OnWake() override;

private:
    void OnClick();

    bool isSelected_ = false;
};

class UIBaseHintableListItem : public UIBaseViewListItem {
public:
    Event<UIBaseHintableListItem&> startHint, endHint;

    bool IsPressed() const { return isPressed_; } /* Nothing shipped uses it yet. */
    void SetPressed(bool pressed);
    void ClearHintCallbacks();

protected:
    void OnWake() override;
    void OnDisabled() override { Release(); }

private:
    static constexpr float hintDelay = 0.1f; /* a finger that only begins to scroll asks for no hint */
    Routine PressSoon();
    void Release();

    Routine pending_;
    bool isPressed_ = false;
};

}
