/*  The shop in which the player buys for game money: machines, decor, and the sport club's machines and supplies.  */
#pragma once

#include "game/shop/catalog/view/AbstractShopWindowViewModel.h"
#include "game/shop/catalog/view/ShopWindowOptions.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

/* Receives the shop's options through Open and offers the state of the shop as properties and
   operations with quoted names. The level properties and the update flag are public, the four
   categories are kept private. */
class ShopWindowViewModel : public AbstractShopWindowViewModel {
public:
    ShopWindowViewModel();

    Property<bool> hasInteriorUpdates{this, "HasInteriorUpdates"};
    Property<int> customizeStartLevel{this, "CustomizeStartLevel"};
    Property<int> decorUnblockLevel{this, "DecorUnblockLevel"};

    void Open(const ShopWindowOptions& options);

private:
    std::string Title() const override { return "shopHeader"; }
    /* This shop names the club whatever options it was opened with. */
    RoomType RoomToCustomize() const override { return RoomType::Club; }
    std::vector<Category> CategoryModels() const override;
    void OnShowCategories() override;
    const Shop& GetShop() const override;
    void UpdateLock(ShopCategoryViewModel& category) const override;
    void SwitchToCustomize() override;

    void OnWake() override;
    void OnEnabled() override;
    Routine KeepCardsUpToDate();
    void ShowEquipment();
    void ShowDecor();
    void ScrollToNew();
    /* Needs sportEquipment_ to hold a category already, because the value is dereferenced here;
       the same goes for sportResources_ in the next method. */
    void ShowSportEquipment() { ShowSportCategory(*sportEquipment_()); }
    void ShowSportResources() { ShowSportCategory(*sportResources_()); }
    void ShowSportCategory(const ShopCategoryViewModel& category);
    /*  Tells the player from which level on a part of the shop is open, and leads him back.  */
    static void ExplainLock(std::string part, std::string icon, int level);

    /* The quoted names differ from those of the members, so renaming a member does not change the
       name that it passes on. */
    Property<Category> equipment_{this, "EquipmentCategory"}, decor_{this, "DecorCategory"};
    Property<Category> sportEquipment_{this, "SportEquipmentCategory"}, sportResources_{this, "SportResourcesCategory"};
    /* Each operation is tied to a method without arguments. That is why the two sport categories
       have a small method each around ShowSportCategory, which needs to be told the category. */
    Operation showEquipment_{this, "ShowEquipment", &ShopWindowViewModel::ShowEquipment};
    Operation showDecor_{this, "ShowDecor", &ShopWindowViewModel::ShowDecor};
    Operation showSportEquipment_{this, "ShowSportEquipment", &ShopWindowViewModel::ShowSportEquipment};
    Operation showSportResources_{this, "ShowSportResources", &ShopWindowViewModel::ShowSportResources};
};

class ShopWindow : public WindowOf<ShopWindowViewModel, ShopWindowOptions>, public IReopenable {
    WindowType GetWindowType() const override { return WindowTypes::XShop(); }
    std::shared_ptr<const IWindowOptions> OptionsNow() const override;
    bool NeedInitDealy() const override { return true; }
    /* Options go straight to the view model; the window itself stores nothing of them here. */
    void ParseOptions(const ShopWindowOptions& options) override { viewModel->Open(options); }
    void OnCancelPressed() override;
};

}
