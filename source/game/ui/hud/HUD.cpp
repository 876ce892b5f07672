/*
 * Collects the elements and panels below the HUD once, on waking, and from then on decides when
 * their visibility is worked out anew. A changed mode refreshes at once, while a request only
 * raises a flag that OnLateUpdate takes down, so several requests in a frame cost one pass.
 * Refresh settles the place of the cards first and then runs the custom view or the elements'
 * rule.
 */
#include "game/ui/hud/HUD.h"

#include "engine/interface/Rectangle.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/hud/HudPanels.h"
#include "game/ui/views/ScreenBox.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

void HUD::HudModeSelectStrategy::SetGlobalView(bool value) {
    if (forbidGlobalViewSwitching || value == isInGlobalView) return;
    isInGlobalView = value;
    hud_.SetHUDMode(value ? HUDMode::None : mode_);
}

// The mode is noted even in the global view. If Editing is asked for there after Club, mode_ is
// Editing and previousMode_ is Club, but the HUD stays at None until SetGlobalView(false) applies
// Editing. Asking for the same mode twice leaves previousMode_ alone.
void HUD::HudModeSelectStrategy::TryToBlatanlySetHudModeTo(HUDMode mode) {
    if (mode != mode_) previousMode_ = std::exchange(mode_, mode);
    if (!isInGlobalView) hud_.SetHUDMode(mode);
}

void HUD::HudModeSelectStrategy::SetPreviousMode(HUDMode left) {
    if (mode_ == left) TryToBlatanlySetHudModeTo(previousMode_);
}

void HUD::OnWake() {
    for (HudElement* element : GetObject().GetAllBelow<HudElement>(Among::All)) elements_.emplace_back(element);
    for (SlidingPanel* panel : GetObject().GetAllBelow<SlidingPanel>(Among::All)) panels_.emplace_back(panel);
    for (HudPanel* panel : GetObject().GetAllBelow<HudPanel>(Among::All)) panels_.emplace_back(panel);
    BindBackgroundClick("imgModalBkg");
    BindBackgroundClick("imgModalBkgTutorial");
    gameStarted->AddOnce(this, [this](bool) { hudUpdateRequested_ = true; });
    changeHudVisibility->AddListener(this, &HUD::OnVisibilityChanged);
}

void HUD::BindBackgroundClick(std::string_view alias) {
    GenericView()->SetButtonCallback(alias, this, &HUD::BackgroundClick);
}

void HUD::SetHUDMode(HUDMode mode) {
    if (std::exchange(hudMode_, mode) != mode) Refresh();
}

void HUD::RequestUpdateHUD() {
    if (game->HasStarted()) hudUpdateRequested_ = true;
}

void HUD::OnLateUpdate() {
    // The flag is taken down before the refresh, because HoldPlaceOfCards may raise it again for
    // the next frame.
    if (std::exchange(hudUpdateRequested_, false)) Refresh();
}

void HUD::Refresh() {
    HoldPlaceOfCards();
    if (customDefaultView)
        customDefaultView();
    else
        ShowAll(true);
}

/*  A guest may go on by himself, and his card with him. The panel beside it would slip away from under the player's
    finger, so it stays where it is for as long as it is shown.  */
void HUD::HoldPlaceOfCards() {
    Rectangle& cards = *GenericView()->GetGameObject("cards")->GetRectangle();
    const bool isNew = std::exchange(isPanelNew_, false);
    // With cards 300 wide, the first refresh after OnPanelShown sets 0 and asks for another, and
    // that one holds 300.
    const Vector2 held(IsSomeBottomSlidingPanelActive() && !isNew ? cards.Size().x : 0, 0);
    hudUpdateRequested_ |= isNew; // the next refresh holds the place, when the panel has been laid out
    if (cards.GetPlace().least != held) cards.EditPlace().least = held;
}

void HUD::ShowAll(bool show) {
    for (const Handle<HudElement>& element : elements_)
        if (element) Guard("[HUD] refreshing an element", [&] { element->TryShow(show); });
}

void HUD::SuspendAll(bool value) {
    for (const Handle<HudElement>& element : elements_)
        if (element) element->SetSuspended(value);
}

void HUD::OnVisibilityChanged(bool visible) {
    // Releasing has to come before showing, since IsWanted refuses a suspended element.
    SuspendAll(!visible);
    ShowAll(visible);
}

int HUD::PlayerLevel() const { return playerProfile->Level(); }

bool HUD::IsSomeBottomSlidingPanelActive() const {
    return std::ranges::any_of(
        panels_, [](const auto& panel) { return panel && panel->GetObject().IsActiveInScene() && panel->IsEnabled(); });
}

HudWindowOpener& HUD::GetWindowOpener(WindowType type) const {
    for (HudWindowOpener* opener : GetAll<HudWindowOpener>())
        if (opener->GetWindowType() == type) return *opener;
    throw std::out_of_range(Format("no button of the HUD opens {0}", type.Name()));
}

const std::vector<Area>& HUD::Covered() {
    const uint32_t looks = GetObject().GetRectangle()->Top().Looks();
    // The boxes are measured again only when the count of looks has moved. coveredAt_ starts
    // empty, so the first call measures in any case. The caller gets a reference to the member,
    // which a later call may refill.
    if (std::exchange(coveredAt_, looks) == looks) return covered_;
    covered_.clear();
    for (const Handle<HudElement>& element : elements_)
        if (element && element->GetObject().IsActiveInScene()) covered_.push_back(ScreenBoxOf(element->GetObject()));
    return covered_;
}

}
