/*
 * Fills a cell of the strip from its options: the item view model gets price, lock and ownership,
 * the cell itself sprite and novelty.
 */
#include "game/shop/customize/InteriorDraggable.h"

#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

void InteriorShopItemViewModel::Show(const InteriorShopItem& item) {
    const Lock lock = item.GetLock();
    // The order matters, since each flag reads the ones before. An owned paint whose lock is still
    // closed shows as owned, not locked, and without a price.
    isOwned.Set(item.AlreadyBought());
    isLocked.Set(lock.IsLocked() && !isOwned());
    showPrice.Set(!isLocked() && !isOwned());
    levelNeeded.Set(lock.needed);
    itemPrice.Set(MakeShared<ItemPriceViewModel>(item.Price().value_or(ItemPrice::Default())));
}

void InteriorDraggable::Init(TypedDraggableOptions& options) {
    const auto* const paint = dynamic_cast<InteriorDraggableOptions*>(&options);
    if (!paint)
        return Debug::LogError("{0} expected, but {1} arrived", "TypedDraggableOptions", typeid(options).name());
    itemViewModel()->Show(*paint->thing);
    sprite.Set(options.sprite);
    isNew.Set(options.isNew && !paint->thing->AlreadyBought());
    // Filling the cell counts as seeing the paint. The mark stays, because options.isNew was
    // copied when the strip was built.
    if (options.onItemSeen) options.onItemSeen();
}

}
