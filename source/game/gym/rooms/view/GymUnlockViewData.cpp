/*
 * Holds what the unlock window shows and works out its price in gems. Each of the two constructors
 * fixes showType and fills only the member that belongs to it, a cost or a wait, and
 * PriceInRavUrora branches on that type.
 */
#include "game/gym/rooms/view/GymUnlockViewData.h"

#include "game/player/profile/IPlayerProfileManager.h"

namespace Quillfen::Liftora {

GymUnlockViewData::GymUnlockViewData(RoomType roomName, std::string title, std::string message, Cost cost)
    : roomName(roomName)
    , title(std::move(title))
    , messageText(std::move(message))
    , showType(GymUnlockViewDataType::Resources)
    , unlockCost(std::move(cost)) {}

// The wait is kept as a handle and not copied, so the price follows its current state each time it
// is asked for. unlockCost stays at its default here.
GymUnlockViewData::GymUnlockViewData(RoomType roomName, std::string title, std::string message, const ISkippable& wait)
    : roomName(roomName)
    , title(std::move(title))
    , messageText(std::move(message))
    , showType(GymUnlockViewDataType::Timer)
    , skippable(&wait) {}

std::optional<int> GymUnlockViewData::PriceInRavUrora(const IPlayerProfileManager& profile) const {
    if (showType == GymUnlockViewDataType::Timer) {
        // The handle is tested first, as the wait may be gone by the time the window asks. Any
        // skip mode other than CostOrFree gives no price.
        const bool isForSale = skippable && skippable->GetSkipMode() == SkipMode::CostOrFree;
        const std::optional<ItemPrice> price = isForSale ? skippable->SkipCost() : std::nullopt;
        return price ? std::optional(price->AmountOf(CurrencyType::RavUrora)) : std::nullopt;
    }
    const ItemPrice price = unlockCost.ToItemPrice();
    const std::optional<ItemPrice> shortage = profile.GetPriceShortage(price);
    if (!shortage) return std::nullopt;
    // With resources in the price only the missing part is converted. Without them the whole price
    // counts: for 500 coins with 200 in hand, 500 are converted and not 300.
    return (price.resources.empty() ? price : *shortage).ToRavUrora();
}

}
