/*
 * Shows the result of a race and pays its prize. Opening the backpack and clicking the background
 * both lead to XPRewardCollector, which pays on the first call only. With a lootbox the window
 * closes itself after the claim; without one the click closes it.
 */
#include "game/features/career/race/MiniGameResultWindow.h"

#include "game/player/rewards/IRewarder.h"

namespace Quillfen::Liftora {

void MiniGameResultRecord::Describe(RecordType& record) {
    record.Field("Place", &MiniGameResultRecord::place);
    record.Field("Name", &MiniGameResultRecord::name);
    record.Field("IsMy", &MiniGameResultRecord::isMy);
}

void MiniGameResultViewModel::InitWith(const MiniGameWindowOptions& options) {
    if (options.careerist) careerist()->UpdateViewWith(*options.careerist, *personaManager);
    results.Set(options.results);
    xpReward.Set(Format("+{0}", options.xpReward));
    noLootbox.Set(!options.lootbox);
}

void MiniGameResultWindow::ParseOptions(const MiniGameWindowOptions& options) {
    viewModel->InitWith(options);
    if (!options.lootbox) return;
    // Opening the backpack directly must pay the experience too, without a click on the
    // background.
    lootboxView()->beforeOpeningAction = {this, &MiniGameResultWindow::XPRewardCollector};
    lootboxView()->InitWith(options.lootbox);
    lootboxView()->SetIsReadyToCollect(true);
}

/*  The backpack opens in a window over this one; once that has gone, nothing is left to do here.  */
void MiniGameResultWindow::OnUpdate() {
    const Shared<Lootbox>& lootbox = lootboxView()->GetLootbox();
    if (lootbox && lootbox->Claimed() && !lootboxView()->IsOpening()) Close();
}

void MiniGameResultWindow::OnBackgroundClick() {
    XPRewardCollector();
    const Shared<Lootbox>& lootbox = Options()->lootbox;
    // An unclaimed backpack is collected first and the window stays; OnUpdate closes it later.
    if (lootbox && !lootbox->Claimed()) return lootboxView()->TryCollect();
    Close();
}

void MiniGameResultWindow::Close() {
    viewModel->FireMiniGameCompleteWithoutRewards();
    viewModel->ReadyToClose();
}

void MiniGameResultWindow::XPRewardCollector() {
    // The flag is set before the talent is checked, so a first call without a talent pays nothing
    // and also uses up the payment.
    if (std::exchange(hasPaid_, true) || !Options()->careerist) return;
    Options()->careerist->Exp().AddExp(Options()->xpReward);
    viewModel->RefreshCareerist();
    // He may leave before he has opened it, and the race is settled now.
    if (Options()->lootbox) Options()->lootbox->Promise(*rewarder);
    // Runs last, because the callback marks the race as paid and the prize must have been given by
    // then.
    if (Options()->afterCollectRewardAction) Options()->afterCollectRewardAction();
}

}
