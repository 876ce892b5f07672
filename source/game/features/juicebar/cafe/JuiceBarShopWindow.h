/*  The café's shop has no categories: it only leads to the brush.  */
#pragma once

#include "game/features/juicebar/cafe/JuiceBarInstaller.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/catalog/view/AbstractShopWindowViewModel.h"
#include "game/shop/catalog/view/ShopWindowOptions.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

/* With no categories to choose from, showing them amounts to switching customization on. The brush
   then works on the café's room, not on the club's. */
class JuiceBarShopWindowViewModel : public AbstractShopWindowViewModel {
    std::string Title() const override { return "shopJuiceBar"; }
    RoomType RoomToCustomize() const override { return RoomType::JuiceCafe; }
    std::vector<Category> CategoryModels() const override { return {}; }
    void OnShowCategories() override { isCustomizeAvailable.Set(true); }
    /* The shop is the one that JuiceBarInstaller registers, so this window needs the add-on to be
       installed. */
    const Shop& GetShop() const override { return *Found(shoppingProvider->Get<JuiceBarShop>()); }
};

class JuiceBarShopWindow : public WindowOf<JuiceBarShopWindowViewModel, ShopWindowOptions> {
    WindowType GetWindowType() const override { return WindowTypes::JuiceBarShopWindowType(); }
    /* The options are ignored; opening the window goes straight to ShowCategories, as there is no
       category that they could select. */
    void ParseOptions(const ShopWindowOptions&) override { viewModel->ShowCategories(); }
};

}
