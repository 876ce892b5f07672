/*
 * Fills the window that offers to build a room. SetData stores the request and sets the texts and
 * picture, then ShowPrice works out the button and the cost. While the window is enabled a routine
 * repeats ShowPrice every half second, and a click runs the callback that came with the request.
 */
#include "game/gym/rooms/view/UnlockWindow.h"

#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/storage/IStorage.h"

namespace Quillfen::Liftora {

void UnlockWindowViewModel::SetData(const GymUnlockViewData& data, UnlockPressed onUnlockPressed) {
    onUnlockPressed_ = std::move(onUnlockPressed);
    data_ = data;
    // Forgets the amounts of the previous request; otherwise ShowPrice could find them equal and
    // leave the default price standing.
    heldAmounts_.reset();
    priceOfUnlock.Set(ItemPriceViewModel::Default());
    title.Set(data.title);
    messageText.Set(data.messageText);
    backSprite.Set(unlockImageProvider->GetImageFor(data.roomName));
    isInWaitingMode.Set(data.showType == GymUnlockViewDataType::Timer);
    ShowPrice();
}

void UnlockWindowViewModel::ShowPrice() {
    const std::optional<int> ravUrora = data_->PriceInRavUrora(*playerProfile);
    unlockTextActive.Set(!isInWaitingMode() || !ravUrora); // the button is never blank
    buttonBucksIconActive.Set(ravUrora.has_value());
    priceTextActive.Set(ravUrora.has_value());
    priceText.Set(PrintHelper::FormatCurrencyAmount(ravUrora.value_or(0)));
    if (isInWaitingMode() && TimeSpanLeft() == TimeSpan()) messageText.Set(""); // it tells what the builders do
    if (isInWaitingMode()) return;

    const ItemPrice cost = data_->unlockCost.ToItemPrice();
    // Copying the cost gives the same currencies and resources, whose amounts are then replaced by
    // what the player has.
    ItemPrice held = cost;
    for (auto& [type, amount] : held.currencies) amount = wallet->GetAmountOf(type);
    for (auto& [kind, amount] : held.resources) amount = storage->GetCommodityCount(kind);
    // Builds a new price view model only when an amount has changed, not at every half second.
    if (heldAmounts_ == held) return;
    heldAmounts_ = held;
    priceOfUnlock.Set(MakeShared<ItemPriceViewModel>(cost, AmountFormatters::HaveAndNeed(*wallet, *storage, colors())));
}

/*  The less is left of a wait, the less its end costs. And what the player has bought in the bank comes flying only
    after this window has come back.  */
Routine UnlockWindowViewModel::KeepPriceUpToDate() {
    for (;; co_await GameSeconds(0.5f))
        if (data_) ShowPrice();
}

TimeSpan UnlockWindowViewModel::TimeSpanLeft() const {
    // Without a wait, or with an overdue one, the result is zero, which ShowPrice and TimeLeft
    // take as finished.
    const ISkippable* const wait = data_ ? data_->skippable.Get() : nullptr;
    return wait ? TimeSpan::FromSeconds(std::max(wait->TimeLeft(), 0.0f)) : TimeSpan();
}

std::string UnlockWindowViewModel::TimeLeft() const {
    return TimeSpanLeft() == TimeSpan() ? Loc::Get("idReady") : PrintHelper::GetTimeString(TimeSpanLeft());
}

Task<> UnlockWindowViewModel::OnUnlockClick() {
    // Ignores further clicks while the callback is still running.
    if (isBusy() || !onUnlockPressed_) co_return;
    isBusy.Set(true);
    try {
        co_await onUnlockPressed_(data_->roomName);
    } catch (...) { Log::Exception("[Rooms] unlocking a room", std::current_exception()); }
    isBusy.Set(false);
}

}
