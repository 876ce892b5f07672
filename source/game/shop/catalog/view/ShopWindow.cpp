/*
 * The window's view model builds four categories and decides which of them is open, from the
 * options it is given or from a click on a category. Each path tries ShowCategory first; if that
 * refuses, the player gets the list of categories, an explanation with the level needed, or a trip
 * to the sport club. Once a category is shown, the row is scrolled to the card that matters. While
 * the window is enabled, a routine refreshes the cards and the money. The window itself turns its
 * state back into options and handles the cancel button.
 */
#include "game/shop/catalog/view/ShopWindow.h"

#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/catalog/SportItems.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
template <class Item, class Card> Shared<ShopCategoryViewModel> Shelf(ShopItemType type, std::string titleKey) {
    return MakeShared<ShopCategoryOf<Item, Card>>(type, std::move(titleKey));
}

/*  The level from which the first of such items is sold; 0 if the shop has none.  */
template <class Item> int LowestLevelOf(const Shop& shop) {
    // Items without a price are passed over. Levels 7, 3 and 5 give 3; the empty case is caught
    // first because the minimum of an empty range is undefined.
    std::vector<int> levels;
    for (const Item* const item : shop.GetItems<Item>())
        if (const std::optional<ItemPrice> price = item->Price()) levels.push_back(price->level);
    return levels.empty() ? 0 : std::ranges::min(levels);
}

// Supplies are compared by commodity, everything else by the id of the piece. With no piece named
// in the options, no piece matches.
bool IsAskedFor(const ShopItem& item, const ShopWindowOptions& options) {
    if (const auto* const supply = dynamic_cast<const SportResourceShopItem*>(&item))
        return supply->commodityType == options.showCommodity;
    return options.showEstateType && options.showEstateType->id == item.Id();
}
}

ShopWindowViewModel::ShopWindowViewModel() {
    using enum ShopItemType;
    equipment_.Set(Shelf<EquipShopItem, EquipmentShopItemViewModel>(Equipment, "shopTabEquipment"));
    decor_.Set(Shelf<DecorShopItem, DecorShopItemViewModel>(Decor, "shopTabDecor"));
    sportEquipment_.Set(Shelf<SportEquipShopItem, SportEquipmentShopItemViewModel>(SportEquipment, "shopTabProEquip"));
    sportResources_.Set(
        Shelf<SportResourceShopItem, SportResourcesShopItemViewModel>(SportResources, "shopTabSportResources"));
}

// UpdateLock and ShowDecor rely on this level, which is worked out once, on waking.
void ShopWindowViewModel::OnWake() { decorUnblockLevel.Set(LowestLevelOf<DecorShopItem>(GetShop())); }

void ShopWindowViewModel::OnEnabled() {
    AbstractShopWindowViewModel::OnEnabled();
    StartRoutine(KeepCardsUpToDate());
}

Routine ShopWindowViewModel::KeepCardsUpToDate() {
    for (;;) {
        // The list is read anew in each pass, and the wait lies outside the loop over it, so
        // another category may replace the cards in between.
        for (const Shared<ShopItemViewModel>& card : currentItems) card->CheckForUpdate();
        RefreshMoney(); // a skip is paid without a purchase
        co_await GameSeconds(0.5f);
    }
}

void ShopWindowViewModel::Open(const ShopWindowOptions& options) {
    const bool isForSupply = options.showCommodity.IsActive();
    // A request for a supply overrides the category in the options and leaves the scroll lock as
    // it was.
    if (!isForSupply) scrollLocked.Set(options.scrollLocked);
    if (!ShowCategory(isForSupply ? ShopItemType::SportResources : options.category)) return ShowCategories();
    // The stored position is set before any search for a card, so that the search has the last
    // word.
    scrollPosition.Set(options.scrollPosition);
    // Decor opened without a particular piece, and free to scroll, goes to what is new instead.
    if (options.category == ShopItemType::Decor && !options.showEstateType && !options.scrollLocked)
        return ScrollToNew();
    ScrollTo([&](const ShopItemViewModel& card) { return IsAskedFor(*card.Item(), options); }, /*cardsBefore=*/1);
}

/*  The newest machines are the last ones before the first lock.  */
void ShopWindowViewModel::ShowEquipment() {
    // If the first locked card found has index 6, the cards 3, 4 and 5 stand to its left.
    if (ShowCategory(ShopItemType::Equipment)) ScrollTo(&ShopItemViewModel::IsLocked, /*cardsBefore=*/3, /*from=*/2);
}

void ShopWindowViewModel::ShowDecor() {
    if (!ShowCategory(ShopItemType::Decor))
        return ExplainLock(decor_()->WindowTitle(), "shelf/Decor", decorUnblockLevel());
    ScrollToNew();
}

/*  A mark has told the player that there is something new, and it is gone as soon as he looks.  */
void ShopWindowViewModel::ScrollToNew() {
    ScrollTo([](const ShopItemViewModel& card) { return card.isNew(); }, /*cardsBefore=*/1);
}

/*  From its level on, the player is offered the club.  */
void ShopWindowViewModel::ShowSportCategory(const ShopCategoryViewModel& category) {
    // A refusal here means that the club is not built, as UpdateLock locks both sport categories
    // for that. If the next expansion needs level 10, a player at 9 gets the explanation and one
    // at 10 is taken to the club.
    if (ShowCategory(category.Type())) return;
    const int level = roomManager->Get(RoomType::SportClub).GetNextExpandLevel();
    if (shoppingProvider->PlayerLevel() < level)
        return ExplainLock(category.WindowTitle(), Format("shelf/{0}", NameOf(category.Type())), level);
    roomManager->TryTransitTo(RoomType::SportClub);
}

void ShopWindowViewModel::SwitchToCustomize() {
    // The flag and the level date from the last time the categories were shown.
    if (isCustomizeAvailable()) return AbstractShopWindowViewModel::SwitchToCustomize();
    ExplainLock(Loc::Get("Shop.Customize"), "hud/juice shop", customizeStartLevel());
}

void ShopWindowViewModel::ExplainLock(std::string part, std::string icon, int level) {
    GUIRoot::View<ConfirmWnd>().OnCustom({.header = std::move(part),
                                          .text = Loc::Get("FeatureLocked.Header"),
                                          .level = level,
                                          .customIcon = std::move(icon)});
}

std::vector<ShopWindowViewModel::Category> ShopWindowViewModel::CategoryModels() const {
    return {equipment_(), decor_(), sportEquipment_(), sportResources_()};
}

const Shop& ShopWindowViewModel::GetShop() const { return shoppingProvider->GetDefaultShop(); }

void ShopWindowViewModel::OnShowCategories() {
    // Wallpaper alone decides the level, while the mark for news below counts floors as well. The
    // level must be set before the comparison that reads it.
    customizeStartLevel.Set(LowestLevelOf<WallShopItem>(GetShop()));
    isCustomizeAvailable.Set(shoppingProvider->PlayerLevel() >= customizeStartLevel());
    hasInteriorUpdates.Set(HasNewItems(ShopItemType::Floor) || HasNewItems(ShopItemType::Walls));
}

// The level itself is enough: if decor starts at 5, a player at 5 finds it open. The sport
// categories depend on the club's expansion, not on the player's level, and equipment is left
// untouched.
void ShopWindowViewModel::UpdateLock(ShopCategoryViewModel& category) const {
    const ShopItemType type = category.Type();
    if (type == ShopItemType::Decor) category.isLocked.Set(shoppingProvider->PlayerLevel() < decorUnblockLevel());
    if (type == ShopItemType::SportEquipment || type == ShopItemType::SportResources)
        category.isLocked.Set(roomManager->Get(RoomType::SportClub).ExpandLevel() < 1);
}

std::shared_ptr<ShopWindowOptions> ShopWindowOptions::At(const EstateShopItem& piece) {
    const auto options = AtMachine(&piece.Estate());
    // Set from the piece, so that decor and equipment each open in their own category.
    options->category = piece.Type();
    return options;
}

// Records the category and the scroll state, but not the piece or supply that the window was
// opened for. With no category open, the default one of the options stays.
std::shared_ptr<const IWindowOptions> ShopWindow::OptionsNow() const {
    const auto options = std::make_shared<ShopWindowOptions>();
    const Shared<ShopCategoryViewModel>& category = viewModel->currentCategory();
    if (category) options->category = category->Type();
    options->scrollLocked = viewModel->scrollLocked();
    options->scrollPosition = viewModel->scrollPosition();
    return options;
}

// Cancel goes back one step: from the cards to the categories, and from there it acts like a click
// on the background.
void ShopWindow::OnCancelPressed() {
    if (viewModel->categoriesShown())
        OnBackgroundClick();
    else
        viewModel->ShowCategories();
}

}
