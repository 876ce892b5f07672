/*
 * Opens the panel for a wait and closes it again. Display hands the wait to the SkipIcon on the
 * same object, with Hide as its callback, and OnUpdate asks the caller's check whether to close
 * sooner.
 */
#include "game/player/skip/SkipPanel.h"

#include "game/player/skip/SkipIcon.h"
#include "game/ui/effects/TweenTransform.h"
#include "game/ui/hud/HUD.h"

namespace Quillfen::Liftora {

void SkipPanel::Display(ISkippable& skippable, bool animate, Check onHideCheck, Check onEnableButtonCheckCallback,
                        std::string skipName) {
    Show();
    onHideCheck_ = std::move(onHideCheck);
    SkipIcon& icon = *GetObject().Get<SkipIcon>();
    icon.SetCaption(std::move(skipName));
    icon.SetData(skippable, {this, &SkipPanel::Hide}, std::move(onEnableButtonCheckCallback));

    SceneObject& button = *GetObject().DeepChild("SkipBtn");
    const bool popsIn = animate && IsShown();
    // Set in both cases, since the same button is used again and an earlier pop-in may have left
    // another scale.
    button.transform.SetLocalScale(popsIn ? 0 : 1);
    if (popsIn) button.Get<TweenTransform>()->RunTween(0);
}

void SkipPanel::Hide() {
    if (!IsShown()) return;
    // Stops the countdown, so that it cannot call Hide again for a wait that is no longer shown.
    GetObject().Get<SkipIcon>()->CleanUp();
    onHideCheck_ = {};
    SlidingPanel::Hide();
    if (HUD* const hud = GetObject().GetAbove<HUD>()) hud->RequestUpdateHUD();
}

void SkipPanel::OnUpdate() {
    if (onHideCheck_ && onHideCheck_()) Hide();
}

}
