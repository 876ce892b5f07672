#include "game/gym/rooms/view/GymUnlockViewData.h"

#include "game/player/profile/IPlayerProfileManager.h"

namespace Quillfen::Liftora {

GymUnlockViewData::GymUnlockViewData(RoomType roomName, std::string title, std::string message, Cost cost,
                                     const IPlayerProfileManager& profile)
    : roomName(roomName)
    , title(std::move(title))
    , messageText(std::move(message))
    , showType(GymUnlockViewDataType::Resources)
    , unlockCost(std::move(cost)) {
    const ItemPrice price = unlockCost.ToItemPrice();
    if (const std::optional<ItemPrice> shortage = profile.GetPriceShortage(price))
        priceInRavUrora = (price.IsBucksOnly() ? price : *shortage).ToRavUrora();
}

GymUnlockViewData::GymUnlockViewData(RoomType roomName, std::string title, std::string message, const ISkippable& wait)
    : roomName(roomName)
    , title(std::move(title))
    , messageText(std::move(message))
    , showType(GymUnlockViewDataType::Timer)
    , skippable(&wait)
    , priceInRavUrora(PriceToSkip(wait)) {}

std::optional<int> GymUnlockViewData::PriceToSkip(const ISkippable& wait) {
    const std::optional<ItemPrice> price = wait.GetSkipMode() == SkipMode::CostOrFree ? wait.SkipCost() : std::nullopt;
    return price ? std::optional(price->AmountOf(CurrencyType::RavUrora)) : std::nullopt;
}

}
