/*
 * Shows, places and hides the tooltip. Show makes the object active but transparent, and a routine
 * reveals it after the delay; meanwhile OnLateUpdate can already measure and place it. Each frame
 * also checks the target and hides the tooltip once that is gone. TooltipPresenter fills in the
 * texts and passes the target on.
 */
#include "game/ui/widgets/TooltipView.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/Screen.h"
#include "engine/interface/widgets/Group.h"
#include "game/ui/views/ScreenBox.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
constexpr float usualTooltipDelay = 0.5f;
constexpr float toldSeconds = 4;
}

void TooltipView::SetTitle(std::string title) {
    // Emptiness is tested before the string is moved away.
    GenericView()->SetActive("titleText", !title.empty());
    GenericView()->SetText("titleText", std::move(title));
}

void TooltipView::SetDescription(std::string description) {
    GenericView()->SetText("descriptionText", std::move(description));
}

void TooltipView::MagnetTo(SceneObject& target, bool dynamicMagnet) {
    magnetTarget_ = &target;
    dynamicMagnet_ = dynamicMagnet;
    needUpdate_ = true;
}

void TooltipView::Show(SceneObject& beside, bool dynamicMagnet) {
    GetObject().MoveLast();
    MagnetTo(beside, dynamicMagnet);
    // One that is already up keeps its opacity and its running routine, and just gets a new
    // target.
    if (GetObject().IsActive()) return;
    GetObject().GetOrAdd<Group>().opacity.Set(0);
    GetObject().SetActive(true);
    StartRoutine(Appear());
}

Routine TooltipView::Appear() {
    co_await GameSeconds(delay_ < 0 ? usualTooltipDelay : delay_);
    GetObject().Get<Group>()->opacity.Set(1);
    if (autoHideDelay <= 0) co_return;
    co_await GameSeconds(autoHideDelay);
    Hide();
}

void TooltipView::OnDisabled() {
    // Cleared with each hiding, so the next showing stays up unless it sets a time of its own.
    autoHideDelay = 0;
    dynamicMagnet_ = false;
}

void TooltipView::OnLateUpdate() {
    // A button that goes while it is held never says that it was let go.
    if (!magnetTarget_ || !magnetTarget_->IsActiveInScene()) return Hide();
    if (std::exchange(needUpdate_, false) || dynamicMagnet_) Place();
}

void TooltipView::Place() {
    Rectangle& own = *GetObject().GetRectangle();
    own.LayOutNow();
    const Area target = ScreenBoxOf(*magnetTarget_), now = ScreenBoxOf(GetObject()),
               safe = Screen::Current().SafeArea();
    const Vector2 half = (now.most - now.least) / 2.0f;

    Vector2 middle{target.Middle().x + (magnetXMargin().y - magnetXMargin().x) / 2, target.most.y + half.y};
    middle.x = std::max(middle.x, safe.least.x + screenMargin() + half.x);
    // With a safe area from 0 to 1000, a margin of 10 and a half width of 100, the middle stays
    // between 110 and 890.
    middle.x = std::min(middle.x, safe.most.x - screenMargin() - half.x);
    if (middle.y + half.y + screenMargin() > safe.most.y) middle.y = target.least.y - half.y;
    // The boxes are in screen pixels, the position is not, hence the division by the scale.
    own.SetPosition(own.Position() + (middle - now.Middle()) / Screen::Current().Scale());
}

void TooltipPresenter::Show(std::string title, std::string description, SceneObject& target) {
    ITooltipView& view = *TooltipHolder::tooltip;
    view.SetTitle(std::move(title));
    view.SetDescription(std::move(description));
    view.Show(target, /*dynamicMagnet=*/false);
}

void TooltipPresenter::Tell(std::string text, SceneObject& target) {
    TooltipView& view = GUIRoot::View<TooltipView>();
    // Hiding comes first: it resets autoHideDelay, which is set below, and lets Show start a new
    // routine even if the tooltip was up.
    view.Hide();
    view.SetDelay(0);
    view.autoHideDelay = toldSeconds;
    Show({}, std::move(text), target);
}

void TooltipPresenter::Hide() {
    if (TooltipHolder::tooltip) TooltipHolder::tooltip->Hide();
}

}
