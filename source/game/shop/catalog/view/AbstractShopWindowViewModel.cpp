/*
 * Runs a shop window that shows either its categories or the cards of one of them. ShowCategories
 * clears the current category, which also brings back the general title; ShowCategory fills the
 * cards and resets the scrolling. ScrollTo searches the cards on show, so it must follow
 * ShowCategory. Money is read from the wallet again at each of these steps, and locks whenever a
 * category is about to be shown.
 */
#include "game/shop/catalog/view/AbstractShopWindowViewModel.h"

#include "engine/interface/Rectangle.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/player/economy/IWallet.h"
#include "game/shop/catalog/CatalogSignals.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/customize/GymCustomizeWindowOptions.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

// Gives the scroll position, from 0 to 1, that brings a card to the left edge. A row 1000 wide in
// a parent of 400 can move by 600, so a card 300 from the first gives 0.5, and one at 750 is held
// at 1. An unknown card, or a row that fits its parent, gives 0.
float ShopItemsContainer::PositionOf(size_t card) const {
    Rectangle& row = *GetObject().GetRectangle();
    // Without this the places and the width could still be those of the previous layout.
    row.LayOutNow();
    std::vector<float> places;
    for (const SceneObject* const cell : GetObject().Children())
        if (cell->IsActive()) places.push_back(cell->transform.LocalPosition().x);
    const float way = row.Size().x - row.Parent()->Size().x;
    return card < places.size() && way > 0 ? std::min(std::abs(places[card] - places[0]) / way, 1.f) : 0;
}

void AbstractShopWindowViewModel::OnEnabled() {
    itemBought->AddListener(this, &Self::OnItemBought);
    RefreshMoney();
}

void AbstractShopWindowViewModel::OnDisabled() {
    if (itemBought) itemBought->RemoveListener(this, &Self::OnItemBought);
}

void AbstractShopWindowViewModel::ShowCategories() {
    RefreshMoney();
    currentCategory.Set(nullptr);
    for (const Category& category : CategoryModels()) {
        category->hasUpdates.Set(HasNewItems(category->Type()));
        UpdateLock(*category);
    }
    OnShowCategories();
    categoriesShown.Set(true);
}

// Gives false for a category that is missing or locked, and then leaves the cards and the current
// category as they were.
bool AbstractShopWindowViewModel::ShowCategory(ShopItemType type) {
    const std::vector<Category> categories = CategoryModels();
    const auto found = std::ranges::find(categories, type, &ShopCategoryViewModel::Type);
    if (found == categories.end()) return false;
    const Category& category = *found;
    RefreshMoney();
    UpdateLock(*category);
    if (category->isLocked()) return false;

    ShopCategoryViewModel::Cards cards = category->GetItems(GetShop(), *shoppingProvider);
    // The cards get their services before currentItems publishes them.
    for (const Shared<ShopItemViewModel>& card : cards) binder->Inject(*card);
    categoriesShown.Set(false);
    currentItems.Set(std::move(cards));
    currentCategory.Set(category);
    // Comes after GetItems, which is handed the same provider and can still find the marks there.
    shoppingProvider->MarkNewItemsAsSeen(type);
    scrollPosition.Set(0);
    return true;
}

void AbstractShopWindowViewModel::ScrollTo(const std::function<bool(const ShopItemViewModel&)>& isWanted,
                                           size_t cardsBefore, size_t from) {
    for (size_t at = from; at < currentItems.Size(); ++at)
        if (isWanted(*currentItems[at])) {
            // Leaves cardsBefore cards to the left of the wanted one: with 2, card 5 puts card 3
            // at the edge. The min keeps card 1 from wrapping below zero and gives 0.
            StartRoutine(ScrollWhenLaidOut(at - std::min(at, cardsBefore)));
            return;
        }
}

Routine AbstractShopWindowViewModel::ScrollWhenLaidOut(size_t leftmostCard) {
    // The row is measured a frame after the cards have changed, when their cells can be laid out.
    co_await NextFrame();
    if (const auto row = GetObject().GetBelow<ShopItemsContainer>()) scrollPosition.Set(row->PositionOf(leftmostCard));
}

bool AbstractShopWindowViewModel::HasNewItems(ShopItemType type) const {
    return std::ranges::count(shoppingProvider->GetNew(), type, &NewItemType::category) > 0;
}

std::string AbstractShopWindowViewModel::WindowTitle() const {
    return currentCategory() ? currentCategory()->WindowTitle() : Loc::Get(Title());
}

void AbstractShopWindowViewModel::RefreshMoney() {
    coins.Set(wallet->GetAmountOf(CurrencyType::Coins));
    bucks.Set(wallet->GetAmountOf(CurrencyType::RavUrora));
}

void AbstractShopWindowViewModel::OnCoinsClicked() { GUIRoot::Instance()->ShowBank(CurrencyType::Coins, "Shop"); }
void AbstractShopWindowViewModel::OnBucksClicked() { GUIRoot::Instance()->ShowBank(CurrencyType::RavUrora, "Shop"); }

/*  From another room the way leads there first, because a room that is left takes its windows along.  */
void AbstractShopWindowViewModel::SwitchToCustomize() {
    const Handle<IRoomView> room = roomManager->GetView(RoomToCustomize());
    if (!isCustomizeAvailable() || !room) return;
    // Holds copies and handles but not the window, which may be gone when the player arrives. If
    // the transition fails or the request no longer exists, nothing opens.
    const auto paint = [request = Handle(&*windowWithOptionsRequest), type = RoomToCustomize()](bool isThere) {
        const auto options = std::make_shared<GymCustomizeWindowOptions>();
        options->room = type;
        if (isThere && request) request->Dispatch(WindowTypes::GymCustomize(), options);
    };
    // Already in the room, so painting starts at once and the other windows stay open.
    if (room->IsActivated()) return paint(/*isThere=*/true);
    GUIRoot::HideWindows(); // a window that came back on the way would push the painting aside
    room->StartTransitionToRoom(paint);
}

}
