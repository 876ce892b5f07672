#include "game/gym/rooms/view/UnlockWindow.h"

#include "game/core/localization/PrintHelper.h"
#include "game/core/state/IDateTime.h"

namespace Quillfen::Liftora {

void UnlockWindowViewModel::SetData(const GymUnlockViewData& data, UnlockPressed onUnlockPressed) {
    onUnlockPressed_ = std::move(onUnlockPressed);
    room_ = data.roomName;
    wait_ = data.skippable;
    const bool isWaiting = data.showType == GymUnlockViewDataType::Timer;

    title.Set(data.title);
    messageText.Set(data.messageText);
    backSprite.Set(unlockImageProvider->GetImageFor(room_));
    isInWaitingMode.Set(isWaiting);
    priceOfUnlock.Set(isWaiting
                          ? ItemPriceViewModel::Default()
                          : MakeShared<ItemPriceViewModel>(data.unlockCost.ToItemPrice(),
                                                           AmountFormatters::HaveAndNeed(*wallet, *storage, colors())));
    ShowPrice(data.priceInRavUrora);
}

void UnlockWindowViewModel::ShowPrice(std::optional<int> ravUrora) {
    unlockTextActive.Set(!wait_ || !ravUrora); // the button is never blank
    buttonBucksIconActive.Set(ravUrora.has_value());
    priceTextActive.Set(ravUrora.has_value());
    priceText.Set(PrintHelper::FormatCurrencyAmount(ravUrora.value_or(0)));
}

/*  The less is left of a wait, the less its end costs, and once it is over, nothing.  */
Routine UnlockWindowViewModel::KeepPriceUpToDate() {
    for (;; co_await GameSeconds(0.5f))
        if (wait_) ShowPrice(GymUnlockViewData::PriceToSkip(*wait_));
}

TimeSpan UnlockWindowViewModel::TimeSpanLeft() const {
    return wait_ ? std::max(wait_->EndTime() - dateTime->UtcNow(), TimeSpan()) : TimeSpan();
}

std::string UnlockWindowViewModel::TimeLeft() const { return PrintHelper::GetTimeString(TimeSpanLeft()); }

Task<> UnlockWindowViewModel::OnUnlockClick() {
    if (isBusy() || !onUnlockPressed_) co_return;
    isBusy.Set(true);
    try {
        co_await onUnlockPressed_(room_);
    } catch (...) { Log::Exception("[Rooms] unlocking a room", std::current_exception()); }
    isBusy.Set(false);
}

}
