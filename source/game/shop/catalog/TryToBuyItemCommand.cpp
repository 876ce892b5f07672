#include "game/shop/catalog/TryToBuyItemCommand.h"

#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/catalog/ShopItem.h"
#include "game/shop/catalog/view/ShopWindowOptions.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

namespace {
using EstateShop = Handle<IShopPurchaseProtocol<EstateShopItem>>;

/*  The piece was too dear. Once he has been to the bank, or has not, the player is at its shelf again.  */
void GiveUp(const EstateShop& shop) {
    if (const Handle<EstateShopItem> item = shop->ItemToBuy())
        GUIRoot::Windows().OpenAfterwards(WindowTypes::XShop(), ShopWindowOptions::At(*item));
    shop->CancelPurchase();
}

void BuyWithBucksInsteadOfCurrencies(const EstateShop& shop, IPlayerProfileManager& player) {
    const Handle<EstateShopItem> item = shop->ItemToBuy();
    const auto shortage = item ? player.GetPriceShortage(item->Price().value()) : std::nullopt;
    if (!shortage || !shortage->resources.empty() || shortage->AmountOf(CurrencyType::RavUrora) > 0)
        return GiveUp(shop);
    const auto onSuccess = [shop] {
        if (!shop->ConfirmPurchase()) GiveUp(shop);
    };
    player.BuyCurrenciesForBucks(shortage->currencies,
                                 {item->Category() + " with Conversion", item->Estate().locNameId}, onSuccess,
                                 [shop] { GiveUp(shop); });
}
}

void TryToBuyItemCommand::Execute() {
    using enum ShopItemType;
    if (const ShopItemType type = data()->Type(); type != Equipment && type != Decor && type != SportEquipment)
        throw std::logic_error(Format("Can not buy item of type {0} in this command", NameOf(type)));

    // The command is over long before the player has chosen a place, so the answer goes to the services themselves.
    const auto onPreviewFinished = [shop = EstateShop(&*estateShop), player = Handle(&*playerProfile)](bool accepted) {
        if (!accepted)
            shop->CancelPurchase();
        else if (!shop->ConfirmPurchase())
            BuyWithBucksInsteadOfCurrencies(shop, *player);
    };
    estateShop->InitPreview(data(), onPreviewFinished).Detach();
}

}
