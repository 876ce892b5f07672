#include "game/shop/iap/OfferWallRewarder.h"

#include "engine/files/Preferences.h"
#include "engine/time/Waits.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/Transaction.h"
#include "game/core/state/Game.h"
#include "game/core/util/ClampedSum.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/shop/iap/PurchasePayout.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {
namespace {

using Earnings = Map<std::string, int>;

void WriteEarnings(const Earnings& earnings) {
    Preferences& preferences = Preferences::Shared();
    if (earnings.IsEmpty())
        preferences.Remove(OfferWallRewarder::preferenceKey);
    else
        preferences.Set(OfferWallRewarder::preferenceKey, WriteJson(earnings).Write());
    preferences.Write();
}

/*  Anew each time, because the service adds to it. What is no amount is thrown away.  */
Earnings ReadEarnings() {
    Json stored;
    try {
        stored = Json::Parse(Preferences::Shared().Text(OfferWallRewarder::preferenceKey, "{}"));
    } catch (const JsonError&) {}

    Earnings earnings;
    for (const auto& [item, amount] : stored.Members())
        if (amount.IsWhole() && amount.Whole() > 0 && amount.Whole() <= std::numeric_limits<int>::max())
            earnings.Set(item, static_cast<int>(amount.Whole()));
    if (!stored.IsMap() || earnings.Size() != stored.Size()) {
        Log::Warning("[OfferWall] The stored rewards are damaged; those that can be read are kept");
        WriteEarnings(earnings);
    }
    return earnings;
}

void AddEarnings(const std::string& item, int amount) {
    Earnings earnings = ReadEarnings();
    if (earnings.Set(item, ClampedSum(earnings.Get(item, 0), amount)) <= 0) earnings.Remove(item);
    WriteEarnings(earnings);
}

}

Task<bool> OfferWallPayer::TryPay(int coins) {
    if (!game->HasStarted() || !game->IsInMainMode() || game->IsReadOnly()) co_return false;
    const WindowManager& windows = GUIRoot::Windows();
    if (windows.TopWindow() || windows.IsOpening() || windows.states.inEditMode ||
        logicTutorial->IsAnyBlockingTutorialRunning())
        co_return false;

    const Owned<OfferWallItem> item = binder->Create<OfferWallItem>(std::vector<Currency>{Coins(coins)});
    const Shared<Payout> payout = purchasePayout->Promise(*item);
    const auto transaction = std::make_shared<Transaction>();
    transactionalSaveRequested->Dispatch(transaction);
    if (!co_await transaction->Wait()) {
        purchasePayout->TakeBack(*payout);
        co_return false;
    }
    windowWithOptionsRequest->Dispatch(WindowTypes::OfferWallReward(),
                                       std::make_shared<OfferWallRewardWindowOptions>(payout));
    co_return true;
}

void OfferWallRewarder::OnInjected() { coroutiner->StartCoroutine(CheckAgainAndAgain()); }

Routine OfferWallRewarder::CheckAgainAndAgain() {
    constexpr double intervalSeconds = 30;
    const Preferences& preferences = Preferences::Shared();
    for (;;) {
        co_await GameSeconds(intervalSeconds);
        if (preferences.Has(preferenceKey)) HandlePendingRewards().Detach(); // an idle game allocates nothing
    }
}

void OfferWallRewarder::RewardHandler(const std::string& item, int currentRewardAmount) {
    AddEarnings(item, currentRewardAmount);
    HandlePendingRewards().Detach();
}

Task<> OfferWallRewarder::HandlePendingRewards() {
    const Earnings earnings = ReadEarnings();
    for (const auto& [item, amount] : earnings) {
        if (!payer || (rewardingIsNotAllowedPredicate && rewardingIsNotAllowedPredicate())) co_return;
        if (co_await payer->TryPay(amount)) AddEarnings(item, -amount);
    }
}

}
