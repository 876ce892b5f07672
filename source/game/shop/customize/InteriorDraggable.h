/*  A paint in the strip of the painting window.  */
#pragma once

#include "game/player/economy/view/ItemPriceViewModel.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/ui/lists/UiDraggable.h"

namespace Quillfen::Liftora {

using InteriorDraggableOptions = TypedDraggableOptionsOf<Handle<InteriorShopItem>>;

/*  What a paint costs, or why it cannot be had yet.  */
class InteriorShopItemViewModel : public Object {
public:
    void Show(const InteriorShopItem& item);

private:
    Property<Shared<ItemPriceViewModel>> itemPrice{this, "ItemPrice"};
    Property<bool> isOwned{this, "IsOwned"}, isLocked{this, "IsLocked"}, showPrice{this, "ShowPrice"};
    Property<int> levelNeeded{this, "LevelNeeded"};
};

class InteriorDraggable : public TypedDraggable {
public:
    void Init(TypedDraggableOptions& options) override;

private:
    Property<Shared<InteriorShopItemViewModel>> itemViewModel{this, "ItemViewModel",
                                                              MakeShared<InteriorShopItemViewModel>()};
    Property<std::string> sprite{this, "Sprite"};
    Property<bool> isNew{this, "IsNew"};
};

}
