/*
 * Sells one unit of a sport supply from its shop card, and passes a skip of the wait on to the
 * item. Execute weeds out what can't be sold now, then TryBuy charges, stores and announces the
 * unit. A price in coins alone that the player can't pay takes a detour through bucks. The command
 * is then retained until the answer comes, and TryBuy runs from there.
 */
#include "game/features/sport/SportResourceCommands.h"

#include "engine/objects/World.h"
#include "game/core/framework/Debug.h"
#include "game/core/saves/SaveSignals.h"
#include "game/features/achievements/AchievementEvents.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/player/profile/IPlayerProfileInteractionProvider.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/storage/IStorage.h"
#include "game/shop/catalog/CatalogSignals.h"
#include "game/shop/catalog/SportItems.h"
#include "game/shop/catalog/view/ShopItemViewModels.h"
#include "game/shop/catalog/view/ShopWindowOptions.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

void TryToBuySportResourceCommand::Execute() {
    const Handle<SportResourceShopItem> item = viewModel()->Data();
    if (item->GetLock().IsLocked()) return;
    // Storage comes before the price, so a player with no room is warned and not first led into
    // buying coins.
    if (!storage->CanCollect())
        return Handle(World::FindFirst<IPlayerProfileInteractionProvider>())
            ->WarnStorageIsFull(/*showWarningFirst=*/true);

    const ItemPrice price = item->Price().value();
    // A price with anything but coins in it goes on to TryBuy even when he can't pay; SpendMoney
    // then refuses it.
    if (price.IsCoinsOnly() && !playerProfile->CanSpend(price)) return BuyWithBucksInsteadOfCurrencies(item);
    if (TryBuy(*item)) viewModel()->ShowBought();
}

bool TryToBuySportResourceCommand::TryBuy(SportResourceShopItem& item) {
    const CommodityType kind = item.commodityType;
    // A blocking tutorial skips the room check below and passes the same flag on to
    // AddCommodities. The check in Execute still comes first.
    const bool force = logicTutorial->IsAnyBlockingTutorialRunning();
    if (!force && !storage->CanAcceptCommoditiesCompletely({{kind, 1}})) {
        Debug::LogWarning("Can't add resource {0} to storage - storage is full.", kind.Id());
        return false;
    }
    if (!playerProfile->SpendMoney(item.Price().value(), {"SportResource", std::string(kind.Id())})) return false;
    if (!storage->AddCommodities(kind, 1, force, {"Shop", kind.NameWithoutSpaces(/*translationRequired=*/false)})) {
        Debug::LogError("Can't add bought resource {0} to storage", kind.Id());
        return false;
    }
    // Reached only when the unit is both paid and stored, so neither the save nor the listeners
    // see a failed purchase.
    item.OnItemBought();
    saveRequested->Dispatch(SaveType::OnThisFrame);
    BuySportResource::Send(&item);
    itemBought->Dispatch(&item);
    return true;
}

void TryToBuySportResourceCommand::BuyWithBucksInsteadOfCurrencies(Handle<SportResourceShopItem> item) {
    const auto onSuccess = [self = Handle(this), item] {
        if (!self) return;
        // The answer may come much later, so TryBuy checks the room again.
        if (self->TryBuy(*item)) {
            const auto options = std::make_shared<ShopWindowOptions>();
            options->showCommodity = item->commodityType;
            self->windowWithOptionsRequest->Dispatch(WindowTypes::XShop(), options);
        }
        self->Release();
    };
    const auto onCancel = [self = Handle(this)] {
        if (self) self->Release();
    };
    // Retained before the request, so that even an answer given at once has something to release.
    Retain();
    // Relies on Execute having found that he can't pay, since the shortage is dereferenced
    // untested.
    playerProfile->BuyCurrenciesForBucks(playerProfile->GetPriceShortage(item->Price().value())->currencies,
                                         {item->Category(), "BuyWithBucks"}, onSuccess, onCancel);
}

Task<> TryToSkipSportResourceCommand::ExecuteAsync() {
    co_await viewModel()->Data()->TrySkipAsync();
    // The card may have gone while the skip was awaited.
    if (viewModel()) viewModel()->CheckForUpdate();
}

}
