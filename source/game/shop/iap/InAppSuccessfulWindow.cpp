/*
 * Shows the window of thanks, which may open before or after the store has answered. The view
 * model collects the answer from signals or from the options given to Open, and shows the payout
 * once it has both the options and a payout. A failure closes the window, and a slow store lets
 * the player leave it. When the window is destroyed, the payout learns whether it was closed
 * through CloseWindow.
 */
#include "game/shop/iap/InAppSuccessfulWindow.h"

#include "engine/interface/Motions.h"
#include "engine/objects/World.h"
#include "engine/time/Waits.h"
#include "game/core/audio/Sound.h"
#include "game/shop/iap/IapSignals.h"
#include "game/shop/iap/InAppItem.h"
#include "game/shop/iap/PurchasePayout.h"
#include "game/shop/iap/TestStore.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

bool IsThanksWindowPresent() { return World::FindFirst<InAppSuccessfulWindowViewModel>(); }

InAppWindowOptions::InAppWindowOptions(Shared<Payout> payout, std::function<void()> onCloseAction)
    : payout(std::move(payout))
    , onCloseAction(std::move(onCloseAction)) {}

void InAppWindowOptions::OnWindowGone() const {
    if (onCloseAction) onCloseAction();
}

/*  What is still to come keeps its room, so nothing jumps when it appears.  */
Routine InAppSuccessfulWindowAnimationView::ShowAnimation() {
    constexpr double pauseSeconds = 0.7;
    const Handle<SceneObject> later[] = {backgroundAnimator(), itemAnimator(), bottomAnimator()};
    for (const Handle<SceneObject>& part : later) part->transform.SetLocalScale(0);
    ribbonAnimator()->Get<Motions>()->Play(0);
    co_await GameSeconds(pauseSeconds);
    Sound::Play("prize");
    for (const Handle<SceneObject>& part : later) part->Get<Motions>()->Play(0);
}

/*  The store may answer before the window has appeared, so it listens from the moment at which it is made.  */
void InAppSuccessfulWindowViewModel::OnWake() {
    inAppTransactionSuccessful->AddListener(this, &InAppSuccessfulWindowViewModel::OnTransactionComplete);
    inAppTransactionFailed->AddListener(this, &InAppSuccessfulWindowViewModel::OnTransactionFailed);
}

void InAppSuccessfulWindowViewModel::Open(std::shared_ptr<const InAppWindowOptions> options) {
    options_ = std::move(options);
    // A payout given by the opener replaces one that a signal has brought since OnWake.
    if (options_->payout) payout_ = options_->payout;
    // The failure may have come before the options, when OnTransactionFailed could not yet close
    // the window.
    if (HasFailed()) return CloseWindow();
    if (payout_) return ShowPayout();
    StartRoutine(WaitForTransactionEnd());
}

/*  While the store asks the player, it is not the store that is slow.  */
Routine InAppSuccessfulWindowViewModel::WaitForTransactionEnd() {
    // At least one frame passes before the first look, so a dialog that is only just being opened
    // is noticed too.
    do co_await NextFrame();
    while (World::FindFirst<TestStoreDialog>());
    co_await RealSeconds(patience());
    isStoreSlow.Set(true);
}

void InAppSuccessfulWindowViewModel::OnTransactionComplete(Handle<InAppItem> item) {
    // The first payout stays: later successes are ignored, as are items whose payout has already
    // gone.
    if (payout_ || !item || !item->CurrentPayout()) return;
    payout_ = item->CurrentPayout();
    // Without options the window is not open yet, and Open will show the payout.
    if (options_) ShowPayout();
}

void InAppSuccessfulWindowViewModel::OnTransactionFailed(Handle<InAppItem>) {
    wasRefused_ = true;
    if (options_ && HasFailed()) CloseWindow();
}

// Once there is a payout, only its being taken back counts, so the failure of another item leaves
// the window open. Before that, any failure counts.
bool InAppSuccessfulWindowViewModel::HasFailed() const { return payout_ ? payout_->IsTakenBack() : wasRefused_; }

void InAppSuccessfulWindowViewModel::ShowPayout() {
    GetObject().Get<UIBaseView>()->NoteChange();
    payout_->hasWindow = true; // the window may be opened with another payout until now
    ItemPrice money;
    money.currencies = payout_->goods.currencies;
    currencies.Set(MakeShared<ItemPriceViewModel>(money));
    hasCurrencies.Set(!money.currencies.empty());
    // Entries are appended, so a second run would list the goods twice; OnTransactionComplete
    // avoids that by ignoring successes once a payout is held.
    for (const auto& [kind, amount] : payout_->goods.resources)
        itemViewModels.Add(MakeShared<ResourceItemViewModel>(kind, amount));
    icon.Set(payout_->icon);
    words.Set(payout_->thanks);
    doesDisableAds.Set(payout_->isRealMoney);
    isTransactionCompleted.Set(true);

    if (const auto animation = GetObject().GetBelow<InAppSuccessfulWindowAnimationView>()) animation->StartAnimation();
}

void InAppSuccessfulWindowViewModel::CloseWindow() {
    isCollected_ = true;
    // After a failure the seller is kept.
    if (!HasFailed()) GUIRoot::Windows().ForgetSeller();
    ReadyToClose();
}

void InAppSuccessfulWindowViewModel::OnDestroyed() {
    // If the window goes without CloseWindow, isCollected_ is still false and so flies is false
    // too.
    if (payout_) std::exchange(payout_, nullptr)->flies = isCollected_;
}

void InAppSuccessfulWindow::OnBackgroundClick() {
    if (viewModel->CanCloseWindow()) viewModel->CloseWindow();
}

void InAppSuccessfulWindow::OnCancelPressed() {
    // Cancel also works once the store counts as slow, while a tap on the background does not.
    if (viewModel->CanCloseWindow() || viewModel->IsStoreSlow()) viewModel->CloseWindow();
}

}
