/*
 * Decides whether an element shows and carries it out. TryShow joins the caller's wish with
 * IsWanted and the class's own CanBeEnabled, and ForceShow applies the result through a UIAnimator
 * if the object has one.
 */
#include "game/ui/hud/HudElement.h"

#include "game/ui/hud/HUD.h"
#include "game/ui/views/UIAnimator.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
// Modes 2 and 16 together make 18, which shares a bit with 16 but none with 8. HUDMode::None is 1,
// so an element can name it too.
template <class Flags> bool ShareAFlag(Flags a, Flags b) { return (static_cast<int>(a) & static_cast<int>(b)) != 0; }
}

HUD& HudElement::Hud() const {
    const auto around = GetObject().GetAbove<HUD>();
    return around ? *around : GUIRoot::Hud();
}

bool HudElement::IsWanted() const {
    const HUD& hud = Hud();
    if (isSuspended_ || !ShareAFlag(gameModes(), hud.GetGameMode()) || !ShareAFlag(hudModes(), hud.Mode()))
        return false;
    if (hideWhenSlidingPanelActive() && hud.IsSomeBottomSlidingPanelActive()) return false;
    return UnlockLvl() <= 0 || hud.PlayerLevel() >= UnlockLvl();
}

void HudElement::TryShow(bool value) { ForceShow(value && IsWanted() && CanBeEnabled()); }

void HudElement::ForceShow(bool value) {
    if (HasEnded()) return;
    if (const auto animator = GetObject().Get<UIAnimator>())
        animator->Show(value);
    else
        GetObject().SetActive(value);
    OnElementShown(value);
}

void HudElement::SetSuspended(bool value) {
    isSuspended_ = value;
    if (value) ForceShow(false);
}

}
