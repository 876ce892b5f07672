/*
 * Makes the prizes of the wheel from the configuration. The provider has the factory turn each row
 * into an item, passes the list through the registered modifiers and then brings it to its fixed
 * length. A faulty row or modifier is logged and replaced by something usable, so an exception
 * from either does not reach the caller.
 */
#include "game/features/wheeloffortune/WheelItems.h"

#include "engine/container/Context.h"
#include "engine/values/Rounding.h"
#include "game/core/framework/Debug.h"
#include "game/core/util/RandomChoice.h"
#include "game/features/juicebar/ILogicJuiceBar.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/catalog/SportItems.h"

namespace Quillfen::Liftora {

WheelItem WheelItemsFactory::CreateItem(const WheelItemConfig& config) {
    try {
        // A missing reward falls through to the default without a log entry. A negative weight
        // becomes 0, the weight of an item that is never won.
        if (Shared<Reward> reward = CreateReward(config))
            return {config.type, std::move(reward), std::max(config.weight, 0)};
    } catch (const std::exception& failure) {
        // Failures are remembered by their text, so two rows with the same message are logged once
        // between them.
        if (loggedFailures_.insert(failure.what()).second)
            Debug::LogError("Error while trying to create Wheel Item: {0}, returning default", failure.what());
    }
    return WheelItem::Default();
}

// With value 100, coefficient 1.5 and level 10 the amount is 115. A dispersion of 20 gives 115 *
// 20 / 200 = 11.5, rounded down to 11, so the draw is between 104 and 126. The product is taken in
// 64 bits so that large amounts do not overflow. A spread of zero or less leaves the amount as it
// is.
int WheelItemsFactory::CalculateAmount(const WheelItemConfig& config, int level) {
    const int amount = config.value + RoundHalfEven(config.levelCoefficient * static_cast<float>(level));
    const int spread = RoundDown(static_cast<float>(int64_t{amount} * config.dispersion) / 200);
    return spread > 0 ? Random::Shared().Whole(amount - spread, amount + spread) : amount;
}

Shared<Reward> WheelItemsFactory::CreateReward(const WheelItemConfig& config) const {
    const int amount = CalculateAmount(config, playerProfile->Level());
    if (amount < 0) throw std::invalid_argument("an amount can not be negative");
    if (config.type == WheelItemType::Currency) {
        if (config.subtype == NameOf(CurrencyType::None)) throw std::invalid_argument("Currency type can not be None");
        return MakeShared<CurrencyReward>(Currency{MoneyNamed(config.subtype), amount});
    }
    const std::vector<CommodityType> resources = ResourcesOf(config.type);
    // RandomElement needs something to choose from, so an empty family ends here, and CreateItem
    // puts in the default.
    if (resources.empty()) return nullptr;
    return MakeShared<CommodityReward>(RandomElement(resources), amount, std::nullopt, /*force=*/true);
}

std::vector<CommodityType> WheelItemsFactory::ResourcesOf(WheelItemType type) const {
    using enum CommodityType::Kind;
    switch (type) {
    case WheelItemType::Juice: return juiceBar->GetAvailableJuices();
    case WheelItemType::Fruit: return juiceBar->GetAvailableFruits();
    case WheelItemType::SportResource: return AvailableSportResources();
    case WheelItemType::Expand: return {Brick, Cement, Ruler, Drill};
    case WheelItemType::Storage: return {Saw, ProductionHelmet, Ink, Hammer};
    case WheelItemType::Repair: return {Wrench};
    // Currency would end here too, but CreateReward has dealt with it before asking.
    default: throw std::invalid_argument("there is no such kind of prize");
    }
}

std::vector<CommodityType> WheelItemsFactory::AvailableSportResources() const {
    std::vector<CommodityType> resources;
    // An item whose lock has the reason Time still counts as available; any other lock keeps it
    // out.
    for (const SportResourceShopItem* item : shoppingProvider->GetDefaultShop().GetItems<SportResourceShopItem>())
        if (const Lock lock = item->GetLock(); !lock.IsLocked() || lock.reason == Lock::Reason::Time)
            resources.push_back(item->commodityType);
    return resources;
}

std::vector<WheelItem> WheelItemsProvider::GetItems() {
    std::vector<WheelItem> items = TryToModifyItems(PrepareItems());
    // Comes after the modifiers, so their result is also cut or filled to twelve: nine items get
    // three defaults, and fourteen lose the last two.
    items.resize(WheelItemsCount, WheelItem::Default());
    return items;
}

std::vector<WheelItem> WheelItemsProvider::PrepareItems() {
    std::vector<WheelItem> items;
    for (const WheelItemConfig& row : config->general.items) items.push_back(factory->CreateItem(row));
    return items;
}

std::vector<WheelItem> WheelItemsProvider::TryToModifyItems(const std::vector<WheelItem>& items) {
    try {
        // The modifiers work on a copy. If the second one throws, the changes of the first are
        // dropped as well.
        std::vector<WheelItem> modified = items;
        for (const Shared<IWheelItemsModifier>& modifier : modifiers_) {
            binder->Inject(*modifier);
            modified = modifier->Modify(std::move(modified));
        }
        return modified;
    } catch (const std::exception& failure) {
        Debug::LogError("Error while trying to modify WoF items, returning deault: {0}", failure.what());
        return items;
    }
}

}
