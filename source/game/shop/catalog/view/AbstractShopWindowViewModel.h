/*  What all shop windows share. It shows either the list of its categories, or the cards of one of them in a row that
    scrolls; until it is told which, a spinner.  */
#pragma once

#include "game/gym/rooms/RoomType.h"
#include "game/shop/catalog/view/ShopCategoryViewModel.h"
#include "game/ui/windows/WindowViewModel.h"

namespace Quillfen::Liftora {

class IRoomManager;
class IWallet;
namespace Signals {
class ItemBought;
class WindowWithOptionsRequest;
}

/*  Stands on the row of cards, which are all equally wide.  */
class ShopItemsContainer : public Component {
public:
    /*  The scroll position, from 0 to 1, that comes nearest to having this card at the front edge.  */
    float PositionOf(size_t card) const;
};

class AbstractShopWindowViewModel : public WindowViewModel {
public:
    using Category = Shared<ShopCategoryViewModel>;

    Property<int> coins{this, "Coins"}, bucks{this, "Bucks"};
    Property<bool> categoriesShown{this, "CategoriesShown"};
    Property<Category> currentCategory{this, "CurrentCategory"};
    ListProperty<Shared<ShopItemViewModel>> currentItems{this, "CurrentItems"};
    Property<float> scrollPosition{this, "ScrollPosition"};
    Property<bool> scrollLocked{this, "ScrollLocked"};
    Property<bool> isCustomizeAvailable{this, "IsCustomizeAvailable"};

    void ShowCategories();
    /*  False, and nothing changes, for a category that is locked or is not one of this window's.  */
    bool ShowCategory(ShopItemType type);
    /*  Brings the first such card into view, with so many others to its left.  */
    void ScrollTo(const std::function<bool(const ShopItemViewModel&)>& isWanted, size_t cardsBefore, size_t from = 0);

protected:
    /*  The key of the window's title.  */
    virtual std::string Title() const = 0;
    virtual RoomType RoomToCustomize() const = 0;
    virtual std::vector<Category> CategoryModels() const = 0;
    virtual void OnShowCategories() = 0;
    virtual const Shop& GetShop() const = 0;
    virtual void UpdateLock(ShopCategoryViewModel&) const {}
    virtual void SwitchToCustomize();

    bool HasNewItems(ShopItemType type) const;
    void RefreshMoney();
    void OnEnabled() override;
    void OnDisabled() override;

    Inject<ShoppingProvider> shoppingProvider{this};
    Inject<IRoomManager> roomManager{this};

private:
    std::string WindowTitle() const;
    bool BackButtonEnabled() const { return currentCategory() != nullptr; }
    bool SpinnerVisible() const { return !categoriesShown() && !currentCategory(); }
    void OnItemBought(Handle<ShopItem>) { RefreshMoney(); }
    Routine ScrollWhenLaidOut(size_t leftmostCard);
    void Close() { ReadyToClose(); }
    void OnCoinsClicked();
    void OnBucksClicked();

    using Self = AbstractShopWindowViewModel;
    Computed<std::string> windowTitle_{this, "WindowTitle", &Self::WindowTitle, currentCategory};
    Computed<bool> backButtonEnabled_{this, "BackButtonEnabled", &Self::BackButtonEnabled, currentCategory};
    Computed<bool> spinnerVisible_{this, "SpinnerVisible", &Self::SpinnerVisible, categoriesShown, currentCategory};
    Operation onBackClicked_{this, "OnBackClicked", &Self::ShowCategories};
    Operation onCoinsClicked_{this, "OnCoinsClicked", &Self::OnCoinsClicked};
    Operation onBucksClicked_{this, "OnBucksClicked", &Self::OnBucksClicked};
    Operation switchToCustomize_{this, "SwitchToCustomize", &Self::SwitchToCustomize};
    Operation close_{this, "Close", &Self::Close};

    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
    Inject<Signals::ItemBought> itemBought{this};
    Inject<IWallet> wallet{this};
    Inject<Context> binder{this};
};

}
