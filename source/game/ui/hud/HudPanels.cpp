/*
 * Switches the panels at the bottom of the HUD on and off and lets the HUD above them know. A
 * HudPanel does so only on a real change, while a SlidingPanel asks for the update even if it is
 * shown already.
 */
#include "game/ui/hud/HudPanels.h"

#include "game/ui/hud/HUD.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void HudPanel::BeforeStart() {
    MediatedView::BeforeStart();
    GetObject().SetActive(false);
}

void HudPanel::SetShown(bool value) {
    if (GetObject().IsActive() == value) return;
    GetObject().SetActive(value);
    const auto hud = GetObject().GetAbove<HUD>();
    if (!hud) return;
    hud->RequestUpdateHUD();
    if (value) hud->OnPanelShown();
}

void WindowBesideGym::ShowLeftOfHud(bool shown) {
    if (!GUIRoot::Instance()) return;
    UIGenericView& hud = *GUIRoot::Hud().GenericView();
    hud.SetActive("leftRail", shown);
    hud.SetActive("cards", shown);
    hud.SetActive("placeOfCards", !shown);
}

void SlidingPanel::BeforeStart() {
    MediatedView::BeforeStart();
    GetObject().SetActive(false);
}

void SlidingPanel::Show() {
    const auto hud = GetObject().GetAbove<HUD>();
    if (hud) hud->RequestUpdateHUD();
    if (IsShown()) return;
    // The siblings go first, so their onHide comes before this panel's onShow.
    if (const SceneObject* const group = GetObject().Parent())
        for (SlidingPanel* sibling : group->GetAllBelow<SlidingPanel>())
            if (sibling != this) sibling->Hide();
    SetEnabled(true);
    GetObject().SetActive(true);
    onShow();
    if (hud) hud->OnPanelShown();
}

void SlidingPanel::Hide() {
    if (!IsShown()) return;
    // IsShown is false from here on, even where hidesItself leaves the object active until its
    // animation ends.
    SetEnabled(false);
    onHide();
    if (!hidesItself()) GetObject().SetActive(false);
}

}
