/*
 * Carries earned coins from the preferences into the save, one payment at a time. The timer or a
 * direct report starts PayAll, which loops for as long as the payer is there and free to pay. Each
 * round resumes the payment already begun or turns one of the earnings into a new one, writes the
 * preferences, lets the payer save the coins with the payment's id, and removes the payment last.
 * The id is what the two stores share: when the save already holds it, a repeated round pays
 * nothing more.
 */
#include "game/shop/iap/OfferWallRewarder.h"

#include "engine/files/Preferences.h"
#include "engine/records/Cipher.h"
#include "engine/records/Convert.h"
#include "engine/time/Waits.h"
#include "game/core/framework/Debug.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/core/saves/SaveReceipt.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/Transaction.h"
#include "game/core/state/Game.h"
#include "game/core/util/ClampedSum.h"
#include "game/shop/iap/InAppPurchasesProcessor.h"
#include "game/shop/iap/PurchasePayout.h"
#include "game/ui/windows/PlayerActivity.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {
namespace {

using Earnings = Map<std::string, int>;

/*  The file follows with the preferences' next Write.  */
void SetEarnings(const Earnings& earnings) {
    if (earnings.IsEmpty())
        Preferences::Shared().Remove(OfferWallRewarder::preferenceKey);
    else
        Preferences::Shared().Set(OfferWallRewarder::preferenceKey, WriteJson(earnings).Write());
}

/*  They are read anew each time, because the service adds to them. What is no amount is thrown away.  */
Earnings ReadEarnings() {
    Json stored;
    try {
        // The default "{}" makes a missing preference an empty map, so having earned nothing does
        // not count as damage.
        stored = Json::Parse(Preferences::Shared().Text(OfferWallRewarder::preferenceKey, "{}"));
    } catch (const JsonError&) {}

    Earnings earnings;
    // From {"a": 5, "b": -2} only a = 5 is kept. An amount too large for an int is dropped too,
    // not cut down.
    for (const auto& [item, amount] : stored.Members())
        if (amount.IsWhole() && amount.Whole() > 0 && amount.Whole() <= std::numeric_limits<int>::max())
            earnings.Set(item, static_cast<int>(amount.Whole()));
    // A smaller count shows that something was dropped. The cleaned map is stored back, so the
    // next read finds it whole and does not warn again.
    if (!stored.IsMap() || earnings.Size() != stored.Size()) {
        Debug::LogWarning("[OfferWall] The stored rewards are damaged; those that can be read are kept");
        SetEarnings(earnings);
    }
    return earnings;
}

/*  The payment that was begun last, or else the next of the earnings, which becomes one. The file follows likewise.  */
std::optional<OfferWallPayment> NextPayment() {
    Preferences& preferences = Preferences::Shared();
    // A begun payment goes first: its amount has already left the earnings and stands nowhere else
    // in the preferences.
    if (preferences.Has(OfferWallRewarder::paymentKey)) {
        OfferWallPayment begun;
        try {
            ReadJson(Json::Parse(preferences.Text(OfferWallRewarder::paymentKey)), begun);
        } catch (const std::exception& error) {
            Debug::LogWarning("[OfferWall] A payment is damaged and dropped: {0}", error.what());
        }
        if (begun.coins > 0 && !begun.id.empty()) return begun; // a save without any payment has no id
        preferences.Remove(OfferWallRewarder::paymentKey);
    }
    Earnings earnings = ReadEarnings();
    if (earnings.IsEmpty()) return std::nullopt;
    const auto [item, coins] = *earnings.begin();
    // Twelve random bytes give an id of 24 hex digits. It is made only here, so each retry of this
    // payment carries the same one.
    const OfferWallPayment payment{ToHex(Cipher::RandomBytes(12)), coins};
    earnings.Remove(std::string(item));
    SetEarnings(earnings);
    preferences.Set(OfferWallRewarder::paymentKey, WriteJson(payment).Write());
    return payment;
}

}

void OfferWallPayment::Describe(RecordType& record) {
    record.Field("id", &OfferWallPayment::id);
    record.Field("coins", &OfferWallPayment::coins);
}

bool OfferWallPayer::CanPay() const {
    return game->HasStarted() && game->IsInMainMode() && !game->IsReadOnly() && playerActivity->IsFreeForWindow();
}

Task<bool> OfferWallPayer::Pay(OfferWallPayment payment) {
    // The ids match when an earlier call has put these coins into the save but the preference was
    // not yet removed. Then only the wait for the disk is left.
    if (purchasesProcessor->OfferWallPayment() != payment.id) {
        const Owned<OfferWallItem> item = binder->Create<OfferWallItem>(std::vector<Currency>{Coins(payment.coins)});
        const Shared<Payout> payout = purchasePayout->Promise(*item);
        // The promised goods and the id change with no wait between them, so that the save
        // requested below holds both.
        const std::string before = std::exchange(purchasesProcessor->OfferWallPayment(), payment.id);
        const auto transaction = std::make_shared<Transaction>();
        transactionalSaveRequested->Dispatch(transaction);
        if (!co_await transaction->Wait()) {
            // The old id must come back along with the goods. Otherwise the next try would find
            // its own id and take the coins for paid.
            purchasesProcessor->OfferWallPayment() = before;
            purchasePayout->TakeBack(*payout);
            co_return false;
        }
        windowWithOptionsRequest->Dispatch(WindowTypes::OfferWallReward(),
                                           std::make_shared<OfferWallRewardWindowOptions>(payout));
    }
    // Both ways lead through here, because a matching id in memory does not yet prove that it is
    // on the disk.
    co_await saveReceipt->Written();
    co_return true;
}

void OfferWallRewarder::OnInjected() { coroutiner->StartCoroutine(CheckAgainAndAgain()); }

Routine OfferWallRewarder::CheckAgainAndAgain() {
    constexpr double intervalSeconds = 30;
    const Preferences& preferences = Preferences::Shared();
    for (;;) {
        co_await GameSeconds(intervalSeconds);
        // The second key counts alone as well: the last of the earnings may have become a payment
        // that was not finished.
        if (preferences.Has(preferenceKey) || preferences.Has(paymentKey)) // an idle game allocates nothing
            HandlePendingRewards();
    }
}

void OfferWallRewarder::RewardHandler(const std::string& item, int currentRewardAmount) {
    Earnings earnings = ReadEarnings();
    // With 30 earned and -30 reported the sum is 0, and the entry goes, since ReadEarnings accepts
    // only amounts above zero.
    if (earnings.Set(item, ClampedSum(earnings.Get(item, 0), currentRewardAmount)) <= 0) earnings.Remove(item);
    SetEarnings(earnings);
    Preferences::Shared().Write();
    HandlePendingRewards();
}

void OfferWallRewarder::HandlePendingRewards() {
    // Two loops at once could take up the same payment. A loop that still runs reads the earnings
    // anew in each round, so it also finds what was just added.
    if (!paying_ || paying_->IsDone()) paying_ = PayAll();
}

Task<> OfferWallRewarder::PayAll() {
    // Asked before each payment, because the player's situation can change while the last one is
    // being saved.
    while (payer && payer->CanPay() && !(rewardingIsNotAllowedPredicate && rewardingIsNotAllowedPredicate())) {
        const std::optional<OfferWallPayment> payment = NextPayment();
        // It must be on the disk first: what still stands there among the earnings would be paid again.
        if (!payment || !Preferences::Shared().Write()) co_return;
        const Task<bool> paid = payer->Pay(*payment);
        try {
            if (!co_await paid) co_return;
        } catch (const GoneError&) {
            // Only the loss of the awaited payment itself ends the loop quietly; any other
            // GoneError goes on.
            if (!paid.WasDropped()) throw;
            co_return; // the next gym looks whether its save has the coins
        }
        Preferences::Shared().Remove(paymentKey);
        Preferences::Shared().Write();
    }
}

}
