/*
 * Plays the opening of a backpack step by step and claims it on the player's tap. Init keeps the
 * box and starts the routine Open, which flies the picture in, swaps it for the opened one, adds
 * the rewards to the list one by one and at last sets the ready flag. BackgroundClick does nothing
 * before that flag is set, and clears it, so further taps during the way out are ignored. Without
 * a box the window is ready to close at once.
 */
#include "game/player/rewards/LootboxOpeningWindow.h"

#include "engine/interface/Fades.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/time/Waits.h"
#include "game/core/audio/Sound.h"
#include "game/core/framework/Debug.h"
#include "game/player/rewards/IRewarder.h"

namespace Quillfen::Liftora {

void LootboxOpeningWindowViewModel::Init(const LootboxOpeningWindowOptions& options) {
    lootbox_ = options.lootbox;
    if (lootbox_)
        StartRoutine(Open(options));
    else
        ReadyToClose();
}

// The options are taken by value because the routine outlives the call: after the first wait a
// reference to the caller's options could be dangling.
Routine LootboxOpeningWindowViewModel::Open(LootboxOpeningWindowOptions options) {
    constexpr double betweenRewards = 0.25, untilReady = 1.5; // seconds
    FadeIn(*back(), 0.3f);
    co_await NextFrame(); // the layout is done a frame later
    lootboxAnchor()->Get<Icon>()->SetIcon(options.closedPicture);
    FlyIn(options.view ? &options.view->Picture() : nullptr);
    co_await RealSeconds(1);
    PunchScale(*lootboxAnchor(), Vector3(0.12f, -0.12f, 0), 0.4f);
    co_await RealSeconds(0.4f);
    OnBackOpened(options.openedPicture);
    for (const Shared<Reward>& reward : lootbox_->rewards) {
        const Shared<IconWithAmountViewModel> chip = ToViewModel(*reward);
        if (!chip || reward->Amount() < 1) continue;
        rewards.Add(chip);
        Sound::Play("prize");
        co_await RealSeconds(betweenRewards);
    }
    // The time already spent on the chips is taken off, so the tap is accepted about 1.5 seconds
    // after the opening: with two chips, 1.5 - 2 * 0.25 leaves 1 second.
    co_await RealSeconds(untilReady - betweenRewards * static_cast<double>(rewards.Size()));
    isReadyToCollect_ = true;
    FadeIn(*claimText(), 0.2f);
}

void LootboxOpeningWindowViewModel::FlyIn(const SceneObject* from) {
    SceneObject& box = *lootboxAnchor();
    const Vector3 rest = box.transform.Position();
    if (from)
        box.transform.SetPosition(from->transform.PointToWorld(Vector3(from->GetRectangle()->Bounds().Middle(), 0)));
    // The box starts as wide as the picture it comes from: 100 over its own 200 gives a scale of
    // 0.5. With no such picture it grows from nothing at its resting place.
    box.transform.SetLocalScale(from ? from->GetRectangle()->Size().x / box.GetRectangle()->Size().x : 0);
    MoveTo(box, rest, 0.9f).With(Ease::InOutCubic);
    ScaleTo(box, 1, 0.9f).With(Ease::InOutBack);
}

void LootboxOpeningWindowViewModel::OnBackOpened(const std::string& picture) {
    Sound::Play("backpackOpen");
    lootboxAnchor()->Get<Icon>()->SetIcon(picture);
    FadeIn(*glow(), 0.3f);
}

void LootboxOpeningWindowViewModel::BackgroundClick() {
    if (!std::exchange(isReadyToCollect_, false)) return;
    Debug::Log("collect!");
    claimText()->SetActive(false);
    rewards.Clear();
    FadeOut(*glow(), 0.3f);
    FadeTo(*back(), 0, 0.3f);
    MoveLocalAxisTo(*lootboxAnchor(), 0, back()->GetRectangle()->Size().x, 0.6f).With(Ease::InBack).Then(this, [this] {
        ReadyToClose();
    });
    // The claim does not wait for the box to slide out; just the closing does.
    lootbox_->Claim(*rewarder);
}

}
